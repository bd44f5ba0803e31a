/*
 * Holds the data of an animation and puts it onto objects. The animator takes a pose from each
 * track when it enters a state, and then hands it back to Apply with the time and the share of the
 * blend. Blending always starts from that pose and not from the last frame, so a call does not
 * build on the one before.
 */
#include "engine/animation/KeyframeState.h"

#include "engine/drawing/Renderer.h"
#include "engine/scene/Transform.h"

namespace Engine {

void KeyframeTrack::Declare(ClassBuilder& c) {
  c.Field("Target", &KeyframeTrack::Target);
  c.Field("X", &KeyframeTrack::X);
  c.Field("Y", &KeyframeTrack::Y);
  c.Field("Angle", &KeyframeTrack::Angle);
  c.Field("Scale", &KeyframeTrack::Scale);
  c.Field("ScaleX", &KeyframeTrack::ScaleX);
  c.Field("ScaleY", &KeyframeTrack::ScaleY);
  c.Field("Active", &KeyframeTrack::Active);
  c.Field("Color", &KeyframeTrack::Color);
}

void KeyframeEvent::Declare(ClassBuilder& c) {
  c.Field("Time", &KeyframeEvent::Time);
  c.Field("Calls", &KeyframeEvent::Calls);
}

void KeyframeTransition::Declare(ClassBuilder& c) {
  c.Field("To", &KeyframeTransition::To);
  c.Field("If", &KeyframeTransition::If);
  c.Field("Unless", &KeyframeTransition::Unless);
  c.Field("AtEnd", &KeyframeTransition::AtEnd);
}

void KeyframeState::Declare(ClassBuilder& c) {
  c.Field("Name", &KeyframeState::Name);
  c.Field("Duration", &KeyframeState::Duration);
  c.Field("Loop", &KeyframeState::Loop);
  c.Field("Blend", &KeyframeState::Blend);
  c.Field("SpeedParameter", &KeyframeState::SpeedParameter);
  c.Field("TimeParameter", &KeyframeState::TimeParameter);
  c.Field("Tracks", &KeyframeState::Tracks);
  c.Field("Events", &KeyframeState::Events);
  c.Field("Transitions", &KeyframeState::Transitions);
}

KeyframePose KeyframeTrack::GetPose() const {
  // Apply returns early without a target too, so this empty pose is not used while the target is
  // missing.
  if (!Target) return {};
  const Transform& transform = Target->GetTransform();
  return {transform.GetLocalPosition(), transform.GetLocalScale(), transform.GetLocalAngle()};
}

void KeyframeTrack::Apply(float time, const KeyframePose& from, float share) const {
  SceneObject* target = Target.Get();
  if (!target) return;
  auto move = [&](const Curve& curve, float start, float& value) {
    if (!curve.GetKeys().empty()) value = Lerp(start, curve.Evaluate(time), share);
  };
  Transform& transform = target->GetTransform();
  Vector3 position = transform.GetLocalPosition(), scale = transform.GetLocalScale();
  move(X, from.Position.X, position.X);
  move(Y, from.Position.Y, position.Y);
  // The curve for one side comes second and wins over Scale: with a Scale of 2 and a ScaleX of 3,
  // the full share gives 3 across and 2 upwards.
  for (const Curve* curve : {&Scale, &ScaleX}) move(*curve, from.Scale.X, scale.X);
  for (const Curve* curve : {&Scale, &ScaleY}) move(*curve, from.Scale.Y, scale.Y);
  // The setters are called only for a real change.
  if (position != transform.GetLocalPosition()) transform.SetLocalPosition(position);
  if (scale != transform.GetLocalScale()) transform.SetLocalScale(scale);
  if (!Angle.GetKeys().empty()) {
    // The short way round, as seen from the first key, so that it does not change sides while it blends.
    float first = Angle.GetKeys().front().Value;
    // With a first key of 350 and a pose at 10, the start becomes 370, so it turns back by 20
    // degrees and not forward by 340.
    transform.SetLocalAngle(Lerp(first + DeltaAngle(first, from.Angle), Angle.Evaluate(time), share));
  }
  if (!Color.GetKeys().empty())
    target->VisitComponentsInChildren<Renderer>(true, [color = Color.Evaluate(time)](Renderer& renderer) {
      renderer.GetOverrides().SetColor("Color", color);
      // False lets the visit go on to the next renderer.
      return false;
    });
  if (const std::vector<CurveKey>& keys = Active.GetKeys(); !keys.empty()) {
    // The search begins at the second key, so there is a key before the result even when the time
    // is ahead of the first one. At exactly the time of a key, that key already holds.
    auto next = std::upper_bound(keys.begin() + 1, keys.end(), time,
                                 [](float now, const CurveKey& key) { return now < key.Time; });
    // This comes last, because switching an object can run callbacks, and by then the rest of the
    // track is in place.
    target->SetActive(next[-1].Value != 0);
  }
}

float KeyframeState::GetLength() const {
  // A given Duration wins even if keys or events lie beyond it.
  if (Duration > 0) return Duration;
  float length = 0;
  auto reach = [&](const auto& keys) {
    // Looks at the last key only, which relies on keys in order of time.
    if (!keys.empty()) length = std::max(length, keys.back().Time);
  };
  for (const KeyframeTrack& track : Tracks) {
    for (const Curve* curve :
         {&track.X, &track.Y, &track.Angle, &track.Scale, &track.ScaleX, &track.ScaleY, &track.Active})
      reach(curve->GetKeys());
    reach(track.Color.GetKeys());
  }
  for (const KeyframeEvent& event : Events) length = std::max(length, event.Time);
  // 0 when all lies at time 0 or there is nothing at all. The animator then finds the state at its
  // end in its first Advance, and does not loop it.
  return length;
}

}  // namespace Engine
