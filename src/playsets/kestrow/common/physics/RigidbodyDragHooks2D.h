#pragma once

#include "engine/core/Math.h"

// What a component on the object of a RigidbodyDrag2D, or a subclass of it, can do to the drag. Of each
// interface only one is asked: the drag itself, else the first component.
namespace Kestrow::Physics {

class RigidbodyDrag2D;

class IRigidbodyDragLimitTouchPosition2D {
 public:
  virtual ~IRigidbodyDragLimitTouchPosition2D() = default;
  // The point of the scene to pull towards, in place of the finger's.
  virtual Engine::Vector3 LimitTouchPosition(RigidbodyDrag2D& drag, Engine::Vector3 touchPosition) = 0;
};

class IRigidbodyDragLimitOffsetFromCenterOfMass2D {
 public:
  virtual ~IRigidbodyDragLimitOffsetFromCenterOfMass2D() = default;
  // The lever arm of the pull, in the scene.
  virtual Engine::Vector2 LimitOffsetFromCenterOfMass(RigidbodyDrag2D& drag,
                                                      Engine::Vector2 offsetFromCenterOfMass) = 0;
};

class IRigidbodyDragMass2D {
 public:
  virtual ~IRigidbodyDragMass2D() = default;
  // The mass to pull, in place of the body's.
  virtual float GetDragMass2D() = 0;
};

// During all four calls the drag still holds its touch.
class IRigidbodyDragObserver2D {
 public:
  virtual ~IRigidbodyDragObserver2D() = default;
  virtual void OnDragBegan2D(RigidbodyDrag2D& drag) = 0;
  virtual void OnDragMoved2D(RigidbodyDrag2D& drag) = 0;
  virtual void OnDragEnded2D(RigidbodyDrag2D& drag) = 0;
  virtual void OnDragCancelled2D(RigidbodyDrag2D& drag) = 0;
};

}  // namespace Kestrow::Physics
