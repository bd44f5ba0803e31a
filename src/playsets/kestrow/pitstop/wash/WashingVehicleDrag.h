#pragma once

#include "engine/physics/RigidBody.h"
#include "playsets/kestrow/common/physics/RigidbodyDrag2D.h"
#include "playsets/kestrow/driving/audio/VehicleAudio.h"

namespace Kestrow::PitStop::Wash {

class WashSceneController;

// Lets a finger tug the vehicle about within the wash's drag bounds, and turns it back when it tips over. A
// tap honks, also on a wheel and on mud that sticks out beyond the body.
class WashingVehicleDrag final : public Physics::RigidbodyDrag2D,
                                 public virtual Physics::IRigidbodyDragLimitOffsetFromCenterOfMass2D,
                                 public virtual Physics::IRigidbodyDragLimitTouchPosition2D,
                                 public virtual Physics::IRigidbodyDragObserver2D {
 public:
  static void Declare(Engine::ClassBuilder& c);
  WashingVehicleDrag() { SetPriority(1); }

  // It acts in the next physics step.
  void ApplyMovementForce(Engine::Vector2 movementDelta, Engine::Vector2 position);

  void OnStart() override;
  void OnFixedStep() override;

  Engine::Vector2 LimitOffsetFromCenterOfMass(RigidbodyDrag2D&, Engine::Vector2 offset) override;
  Engine::Vector3 LimitTouchPosition(RigidbodyDrag2D&, Engine::Vector3 touchPosition) override;
  // The driving vehicle on the same object does not hear of this drag.
  void OnDragBegan2D(RigidbodyDrag2D&) override {}
  void OnDragMoved2D(RigidbodyDrag2D&) override {}
  void OnDragEnded2D(RigidbodyDrag2D&) override;
  void OnDragCancelled2D(RigidbodyDrag2D&) override {}

 private:
  Engine::FrameTask StopBodiesAsync();

  // The longest pull in a physics step, and the longest lever arm.
  float m_MaxDistance = 0.25f;
  Engine::OnSelf<Engine::RigidBody> m_Body{this};
  Engine::InChildren<Driving::VehicleAudio> m_Audio{this};
  Engine::InParents<WashSceneController> m_Scene{this};
};

}  // namespace Kestrow::PitStop::Wash
