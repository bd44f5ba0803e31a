/*
 * Chooses a scale by the length of the device's short side in inches and sets it on the object. An
 * Align on the same object is applied last, so that it works with the new size.
 */
#include "layout/Scale.h"

#include "engine/core/Fields.h"
#include "engine/device/Device.h"
#include "engine/scene/Transform.h"
#include "layout/Align.h"
#include "layout/ScreenUtility.h"

using namespace Engine;

namespace KippoLayout {

void Scale::Declare(ClassBuilder& c) {
  LayoutComponent::Declare(c);
  c.Field("Factors", &Scale::m_Factors);
  c.Field("HalfScaleInPhonePortrait", &Scale::m_HalfScaleInPhonePortrait);
}

Vector2 Scale::GetDeviceSizeInInches() {
  Vector2 size = ScreenUtility::GetSize();
  // The long side goes first however the device is held, so Y is the short side that GetDevice
  // compares.
  return Vector2(std::max(size.X, size.Y), std::min(size.X, size.Y)) / Screen::GetDotsPerInch();
}

ScaleDevice Scale::GetDevice() {
  // The limit is 1080 / 401, about 2.69 inches. A short side of 640 pixels at 326 dots per inch is
  // about 1.96: a phone.
  return GetDeviceSizeInInches().Y <= GetPhoneSizeInInches().Y ? ScaleDevice::Phone : ScaleDevice::Tablet;
}

float Scale::GetFactor() const {
  // The enum's value is the index: 1 for phones, 2 for tablets. Entry 0 must still be there for
  // the count to be 3, though GetDevice does not return Unknown.
  return m_Factors.size() == 3 ? m_Factors[static_cast<size_t>(GetDevice())] : 1;
}

void Scale::Apply() {
  float factor = GetFactor();
  bool isUpright = Screen::GetOrientation() == ScreenOrientation::Portrait ||
                   Screen::GetOrientation() == ScreenOrientation::PortraitUpsideDown;
  if (m_HalfScaleInPhonePortrait && isUpright && GetDevice() == ScaleDevice::Phone) factor *= 0.5f;
  // Replaces the scale instead of multiplying it, so repeated calls do not add up.
  GetTransform().SetLocalScale(Vector3::One() * factor);
  if (Align* align = GetComponent<Align>()) align->Apply();
}

}  // namespace KippoLayout

ENGINE_CLASS(KippoLayout::Scale)
