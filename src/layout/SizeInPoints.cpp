/*
 * Scales an object until its bounds have a wanted height in points, then applies the anchors
 * below, whose positions depend on the new size. Init fills in missing heights from the object as
 * it stands, and ApplyScale picks the one for this device. Both convert by proportion: the
 * object's height relates to the artboard's visible height as its points do to the screen's.
 */
#include "layout/SizeInPoints.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "layout/Anchor.h"
#include "layout/ScreenUtility.h"

using namespace Engine;

namespace KippoLayout {
namespace {

constexpr float DefaultPhoneToPadRatio = 1.584f;
constexpr float DefaultPhoneToPadScale = 0.66f;
constexpr float DefaultPhoneToAndroidRatio = 2.14f;

// With the default rounding mode, halves go to the even neighbor: 2.5 becomes 2.
int Round(float value) { return static_cast<int>(std::nearbyint(value)); }

}  // namespace

void SizeInPoints::Declare(ClassBuilder& c) {
  ArtboardElement::Declare(c);
  c.Field("HeightInPointsPhone", &SizeInPoints::m_HeightInPointsPhone);
  c.Field("HeightInPointsPad", &SizeInPoints::m_HeightInPointsPad);
  c.Field("HeightInPointsKindle", &SizeInPoints::m_HeightInPointsKindle);
  c.Field("IsDeviceSpecific", &SizeInPoints::m_IsDeviceSpecific);
  c.Field("Initialized", &SizeInPoints::m_Initialized);
}

float SizeInPoints::GetHeightInPoints() const {
  return std::max(1.0f, ScreenUtility::GetHeightInPoints() * GetHeight() / GetArtboardHeight());
}

void SizeInPoints::SetHeightInPoints(float height) {
  float heightLocal = GetHeightLocal();
  // Without a height there is nothing to divide by. Written this way, the test also stops NaN.
  if (!(heightLocal > 0)) return;
  // The local height leaves out the object's own scale, so repeating the call gives the same
  // result. For 32 points, with 640 units on 320 points and a local height of 100, the scale is 32
  // * 640 / (320 * 100) = 0.64.
  float scale =
      std::max(1.0f, height) * GetArtboardHeight() / (ScreenUtility::GetHeightInPoints() * heightLocal);
  GetTransform().SetLocalScale(Vector3::One() * scale);
}

void SizeInPoints::Apply() {
  Init();
  if (m_Initialized) ApplyScale();
  for (Anchor* anchor : GetComponentsInChildren<Anchor>()) anchor->Apply();
}

void SizeInPoints::Init() {
  // Runs once, but an object that has no height yet is tried again at the next Apply.
  if (m_Initialized || !(GetHeight() > 0)) return;
  bool isPhone = ScreenUtility::IsPhone();
  // Must come before the measurement below, which depends on this scale.
  GetTransform().SetLocalScale(Vector3::One() * (isPhone ? 1 : DefaultPhoneToPadScale));
  float height = GetHeightInPoints();
  // A measured height of 100 on a phone gives 100, 158 and 214 for phone, pad and Kindle. On other
  // devices it counts as the pad's and gives 63, 100 and 135.
  m_HeightInPointsPhone = Round(isPhone ? height : height / DefaultPhoneToPadRatio);
  m_HeightInPointsPad = Round(isPhone ? height * DefaultPhoneToPadRatio : height);
  m_HeightInPointsKindle = Round(static_cast<float>(m_HeightInPointsPhone) * DefaultPhoneToAndroidRatio);
  m_Initialized = true;
}

void SizeInPoints::ApplyScale() {
  m_HeightInPointsPhone = std::max(m_HeightInPointsPhone, 1);
  m_HeightInPointsPad = std::max(m_HeightInPointsPad, 1);
  int height = m_HeightInPointsPhone;
  if (m_IsDeviceSpecific && !ScreenUtility::IsPhone())
    height = ScreenUtility::IsKindle() ? m_HeightInPointsKindle : m_HeightInPointsPad;
  SetHeightInPoints(static_cast<float>(height));
}

}  // namespace KippoLayout

ENGINE_CLASS(KippoLayout::SizeInPoints)
