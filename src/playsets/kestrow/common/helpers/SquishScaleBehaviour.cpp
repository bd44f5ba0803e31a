/*
 * Runs a damped spring on the object's height and derives the width from it. Trigger sets the
 * squashed height and enables the component, OnFrame steps the spring, and Stop restores the rest
 * scale. Each change of scale goes through ApplyLocalScale, which also moves the object.
 */
#include "playsets/kestrow/common/helpers/SquishScaleBehaviour.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Kestrow {

void SquishScaleBehaviour::Declare(ClassBuilder& c) {
  c.Field("AmplitudeInPercent", &SquishScaleBehaviour::AmplitudeInPercent);
  c.Field("Damping", &SquishScaleBehaviour::Damping);
  c.Field("DurationInFrames", &SquishScaleBehaviour::DurationInFrames);
  c.Field("Strength", &SquishScaleBehaviour::Strength);
  c.Field("LocalBottom", &SquishScaleBehaviour::LocalBottom);
  c.Method("Trigger", &SquishScaleBehaviour::Trigger);
}

void SquishScaleBehaviour::Trigger() {
  Init();
  // A new trigger starts from the rest height, but keeps the speed that the spring still has.
  ApplyHeight(GetInitialScale().Y * (1 - AmplitudeInPercent / 100));
  m_FrameCount = 0;
  SetEnabled(true);
}

void SquishScaleBehaviour::Stop() {
  Init();
  ApplyLocalScale(GetInitialScale());
  m_HeightVelocity = 0;
  m_FrameCount = 0;
  SetEnabled(false);
}

void SquishScaleBehaviour::OnFrame() {
  Init();
  float height = GetTransform().GetLocalScale().Y;
  // With the defaults and a rest height of 1, the first frame goes from 0.7 at speed 0 to speed
  // 0.045 and height 0.745.
  m_HeightVelocity = m_HeightVelocity * Clamp01(1 - Damping) + Strength * (GetInitialScale().Y - height);
  ApplyHeight(height + m_HeightVelocity);
  if (++m_FrameCount == DurationInFrames) Stop();
}

void SquishScaleBehaviour::ApplyHeight(float height) {
  Vector3 rest = GetInitialScale();
  // A rest size of 1 by 1 at height 0.8 becomes 1.25 wide. Height 0 keeps the rest width, to avoid
  // the division.
  ApplyLocalScale({height == 0 ? rest.X : rest.X * rest.Y / height, height, rest.Z});
}

void SquishScaleBehaviour::ApplyLocalScale(Vector3 scale) {
  Transform& transform = GetTransform();
  // Needs the old scale, so it comes before the new one is set. With LocalBottom.Y at -1,
  // shrinking from 1 to 0.8 lowers the object by 0.2.
  float drop = (scale.Y - transform.GetLocalScale().Y) * LocalBottom.Y;
  transform.SetLocalScale(scale);
  if (drop != 0) transform.SetPosition(transform.GetPosition() - Vector3(0, drop));
}

}  // namespace Kestrow

ENGINE_CLASS(Kestrow::SquishScaleBehaviour)
