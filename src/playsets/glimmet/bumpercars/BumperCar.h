#pragma once

#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/motion/Moveable.h"
#include "playset/core/snapping/SnappingForce.h"
#include "playset/core/sockets/Socket.h"
#include "playset/scene/periodic/PeriodicStretchDriver.h"
#include "playsets/glimmet/bumpercars/BoltEmitter.h"
#include "playsets/glimmet/bumpercars/MotionControlledAudio.h"

namespace Glimmet::Spots::BumperCars {

// A car on a rail between two stops, from which it bounces. While its engine runs it hums, wobbles and now
// and then throws sparks. A BumperCarsDriver steps it.
class BumperCar final : public Engine::Component {
 public:
  // The squared speed above which it counts as moving.
  static constexpr float MIN_VELOCITY_BOLT = 0.001f;

  static void Declare(Engine::ClassBuilder& c);

  KippoPlayset::Sockets::Socket* GetSocket() const { return m_Socket.Get(); }
  Engine::Vector2 GetPosition() const { return m_Moveable->GetPosition(); }
  float GetVelocity() const { return m_Moveable->GetLocalVelocity().X; }
  bool IsGrabbed() const { return m_Grabbable && m_Grabbable->IsGrabbed(); }

  void EnableEngine();
  void DisableEngine();
  // In its next step it goes at least so far; to the left below 0.
  void TriggerCollision(float overlap) { m_CollisionOverlap = overlap; }
  // Moves it at once, as far as its stops allow. That counts as a part of this step's way.
  void Shift(float way);
  void TriggerBolt();
  // One step.
  void UpdateCar();

  void OnEnable() override;

 private:
  void OnForceAt(Engine::Vector2 force, Engine::Vector2) {
    m_Moveable->SetLocalVelocity({GetVelocity() + force.X, 0});
  }
  bool DrawSparks(float speed) const;

  Engine::InChildren<KippoPlayset::Sockets::Socket> m_Socket{this};
  Engine::OnSelf<KippoPlayset::Core::Moveable> m_Moveable{this};
  Engine::OnSelf<KippoPlayset::Core::Grabbable> m_Grabbable{this};
  Engine::OnSelf<KippoPlayset::Sockets::SnappingForce> m_SnappingForce{this};
  Engine::InChildren<KippoPlayset::Spots::PeriodicMotion::StretchMotion> m_PeriodicStretchDriver{this};
  Engine::InChildren<MotionControlledAudio> m_MotionControlledAudio{this};
  Engine::Ref<BoltEmitter> m_BoltEmitter;
  // For each step.
  float m_IdleBoltProbability = 0, m_GrabbedBoltProbability = 0, m_MovingBoltProbability = 0;
  // Of its local x.
  float m_Left = 0, m_Right = 0;
  // Shares: of the speed that goes in a step, and of the way to the finger that it covers.
  float m_Friction = 0, m_DragStiffness = 0;

  float m_CollisionOverlap = 0;
  bool m_IsEngineEnabled = false;
};

}  // namespace Glimmet::Spots::BumperCars
