#pragma once

#include <string>
#include <vector>

#include "engine/core/Curve.h"
#include "engine/core/Gradient.h"
#include "engine/scene/BoundEvent.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

// An object's own placement, from which a track blends in.
struct KeyframePose {
  Vector3 Position, Scale;
  float Angle = 0;
};

// What one object does over the seconds of a state. What has no keys is left alone.
struct KeyframeTrack {
  static void Declare(ClassBuilder& c);
  KeyframePose GetPose() const;
  // The share goes from 0, for the pose, to 1, for the keys alone. Active and Color do not blend.
  void Apply(float time, const KeyframePose& from, float share) const;

  Ref<SceneObject> Target;
  // Its own placement. Scale is for both sides.
  Curve X, Y, Angle, Scale, ScaleX, ScaleY;
  // 1 for on and 0 for off, from each key to the next.
  Curve Active;
  // Tints all renderers on it and below it.
  Gradient Color;
};

// Methods to call when a state passes a time.
struct KeyframeEvent {
  static void Declare(ClassBuilder& c);
  float Time = 0;
  BoundEvent Calls;
};

// A way out of a state. It is taken when all that it names holds.
struct KeyframeTransition {
  static void Declare(ClassBuilder& c);
  std::string To;
  // A bool that is on or a trigger that is set, which it uses up; and a bool that is off.
  std::string If, Unless;
  // The state has come to its end, or its loop has just come round.
  bool AtEnd = false;
};

// One animation of a KeyframeAnimator.
struct KeyframeState {
  static void Declare(ClassBuilder& c);
  float GetLength() const;

  std::string Name;
  // Seconds; 0 for up to its last key or event.
  float Duration = 0;
  bool Loop = false;
  // Seconds in which its objects glide from where they are to its keys.
  float Blend = 0;
  // A float of the animator that multiplies its speed; or one that sets its time, from 0 to 1.
  std::string SpeedParameter, TimeParameter;
  std::vector<KeyframeTrack> Tracks;
  std::vector<KeyframeEvent> Events;
  // The first one that holds is taken.
  std::vector<KeyframeTransition> Transitions;
};

}  // namespace Engine
