/*
 * Adds a sideways force to the moveable's velocity for targets near the edge of the screen. A step
 * sums the responses of the targets, scales the sum by the strength and trims it against the
 * margin ahead. The anchors are kept between steps: a target that comes nearer to the middle takes
 * its anchor along, and RecalculateAnchors sets them afresh.
 */
#include "playset/scene/panning/PanTargetTracker.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "utils/math/Easing.h"

using namespace Engine;

namespace KippoPlayset::Panning {

namespace {

// Eases from 0 to 1 while the way grows from 0 to the width; without a width it is a step.
float FadeIn(float way, float width) {
  // Tested first, so that a width of 0 never reaches the division: a way above 0 then gives 1.
  if (way <= 0) return 0;
  return way >= width ? 1 : KippoEasing::Sine::EaseInOut(0, 1, way / width);
}

}  // namespace

void PanTargetTracker::Declare(ClassBuilder& c) {
  c.Field("Bounds", &PanTargetTracker::m_Bounds);
  c.Field("Camera", &PanTargetTracker::m_Camera);
  c.Field("Damper", &PanTargetTracker::m_Damper);
  c.Field("Moveable", &PanTargetTracker::m_Moveable);
  c.Field("Strength", &PanTargetTracker::m_Strength);
  c.Field("SafeArea", &PanTargetTracker::m_SafeArea);
  c.Field("ResponseFade", &PanTargetTracker::m_ResponseFade);
}

void PanTargetTracker::Add(Core::Moveable* target) {
  if (!target ||
      std::ranges::any_of(m_Targets, [&](const Target& other) { return other.Moveable == target; }))
    return;
  m_Targets.push_back({target, GetOffset(*target)});
}

void PanTargetTracker::Remove(Core::Moveable* target) {
  // Entries whose moveable is gone are swept out along with the one asked for.
  std::erase_if(m_Targets, [&](const Target& other) { return !other.Moveable || other.Moveable == target; });
}

void PanTargetTracker::RecalculateAnchors() {
  for (Target& target : m_Targets)
    if (target.Moveable) target.Anchor = GetOffset(*target.Moveable);
}

float PanTargetTracker::GetOffset(const Core::Moveable& target) const {
  return target.GetPosition().X - GetTransform().GetPosition().X;
}

void PanTargetTracker::ApplyTrackingForce() {
  float bleed = m_Bounds->GetBleed(m_Moveable->GetPosition()).X, sum = 0;
  for (Target& target : m_Targets) {
    float response = target.Moveable ? CalculateTrackingResponse(target) : 0;
    // Past an end nothing pulls farther out.
    if (bleed * response <= 0) sum += response;
  }
  Vector2 force(sum * m_Strength, 0);
  // Judged before the clamp, so it stays true even when the clamp takes the whole force away.
  m_IsPulling = !force.IsNearZero();
  if (m_IsPulling) m_Moveable->SetVelocity(m_Moveable->GetVelocity() + ClampTrackingForce(force));
}

float PanTargetTracker::CalculateTrackingResponse(Target& target) const {
  float offset = GetOffset(*target.Moveable);
  if (std::abs(offset) < std::abs(target.Anchor)) target.Anchor = offset;
  // With the edge at 10, the safe area up to 6 and a fade of 1, an offset of 8 anchored at 7.5 is
  // halfway through both fades: the response is -0.5 * 0.5 = -0.25.
  float edge = m_Camera->GetAspect() * m_Camera->GetSize(), safe = m_SafeArea * edge;
  // The scene moves against the view.
  return -Sign(offset) * FadeIn(std::abs(offset) - safe, edge - safe) *
         FadeIn(std::abs(offset - target.Anchor), m_ResponseFade);
}

Vector2 PanTargetTracker::ClampTrackingForce(Vector2 force) const {
  float damping = m_Damper->GetDamping();
  // A glide without friction has no end to aim at.
  if (damping == 0) return force;
  // The glide is taken to cover speed / damping in all. Speed 0.1, force 0.01 and damping 0.1 give
  // 1.1; with room for only 1.05 the force becomes 0.005, which aims at the end itself.
  Vector2 velocity = m_Moveable->GetVelocity(), travel = (velocity + force) / damping;
  Vector2 room =
      (travel.X < 0 ? m_Bounds->GetMarginLeft() : m_Bounds->GetMarginRight()) - m_Moveable->GetPosition();
  if (room.LengthSquared() >= travel.LengthSquared()) return force;
  // As the correction is at most twice the force, it can turn 0.01 into -0.01 but brake no harder.
  return force + (room * damping - velocity - force).ClampedToLength(2 * force.Length());
}

}  // namespace KippoPlayset::Panning

ENGINE_CLASS(KippoPlayset::Panning::PanTargetTracker)
