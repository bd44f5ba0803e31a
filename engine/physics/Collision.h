#pragma once

#include <span>

#include "engine/core/Math.h"

namespace Engine {

class Collider;

struct ContactPoint {
  Vector2 Point;
  // It points from the other collider into the own one.
  Vector2 Normal;
};

// Two solid colliders that touch, as one of them sees it. It holds only during the call.
struct Collision {
  Collider& Own;
  Collider& Other;
  // The own body's velocity less the other's, before the step slowed them: y is negative for a landing.
  Vector2 RelativeVelocity;
  // None when it has ended.
  std::span<const ContactPoint> Contacts;
};

// For components on the object of a collider or of its body. For each pair of colliders, of which one must
// belong to a dynamic body, they hear one beginning, that it lasts after every physics step from the first
// on, also in sleep, and one end. They may switch, move and destroy whatever they like.
//
// Switching a collider off or destroying it ends its collisions at once. An end is also told to components
// that are off, so that none believes for ever that it touches something.
class ICollisionObserver {
 public:
  virtual ~ICollisionObserver() = default;
  virtual void OnCollisionBegan(const Collision&) {}
  virtual void OnCollisionLasts(const Collision&) {}
  virtual void OnCollisionEnded(const Collision&) {}
};

// The same for a pair in which one collider is a trigger. Both sides hear of it.
class IOverlapObserver {
 public:
  virtual ~IOverlapObserver() = default;
  virtual void OnOverlapBegan(Collider& /*other*/) {}
  virtual void OnOverlapLasts(Collider& /*other*/) {}
  virtual void OnOverlapEnded(Collider& /*other*/) {}
};

}  // namespace Engine
