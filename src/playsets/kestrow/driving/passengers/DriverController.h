#pragma once

#include <array>
#include <initializer_list>

#include "playsets/kestrow/common/helpers/MeshAnimatorPool.h"
#include "playsets/kestrow/driving/passengers/DriverState.h"
#include "playsets/kestrow/driving/passengers/Passenger.h"

namespace Kestrow::Driving {

class VehicleWheel;

// Who drives: a state machine in which each state shows an animation, and the end of an animation may lead
// on. The driver leans with the ride, and at the destination jumps out and greets. A finger can take hold
// only while the scene is getting in.
//
// Its animators are the children of its multiplexer, named as in templates/kestrow/driving/driver.yaml.
class DriverController final : public Passenger {
 public:
  using ArrivalEvent = Engine::Event<DriverController&>;

  static void Declare(Engine::ClassBuilder& c);
  DriverController() : Passenger({"StandIdle", "Drop Ground", "Drop", 0.5f, 15}) {}

  // Has landed at the destination, and begins to greet.
  ArrivalEvent OnArrivedAtDestination;

  DriverState GetState() const { return m_State; }
  // These two do nothing unless the driver is seated.
  // Jumps out, towards a place for its origin. The listener is added to OnArrivedAtDestination.
  void Arrival(Engine::Vector3 targetPosition, ArrivalEvent::Listener onArrived = nullptr);
  // Gets a cupcake in the face, also a second one.
  void DoCupcake();

  // ---- For scenes that want more of it; its own steps leave these alone ----

  // In every frame. It pulses while it has been standing idle on the road for a second.
  void UpdatePulse();
  void TriggerPulse() { m_Effects.TriggerPulse(); }
  void StopPulse() { m_Effects.StopPulse(); }
  // Adds the bounce, the pulse and the squash ahead of their first use, at rest.
  void InitScaleBehaviours() { m_Effects.Reset(); }
  void StopScaleBehaviours() { m_Effects.Reset(); }
  // Forgets how fast it was, as after a jump to another place.
  void ClearAverageVelocity();
  // The phases of an animation's family, in its direction; null for one that it does not have.
  KippoMesh::MeshAnimator* GetInAnimator(const KippoMesh::MeshAnimator& animator) const;
  KippoMesh::MeshAnimator* GetLoopAnimator(const KippoMesh::MeshAnimator& animator) const;
  KippoMesh::MeshAnimator* GetOutAnimator(const KippoMesh::MeshAnimator& animator) const;

  void OnEnable() override;
  void OnStart() override;
  void OnFixedStep() override;
  void OnLateFrame() override;
  void OnPause(bool isPaused) override;
  void OnDragCancelled2D(Physics::RigidbodyDrag2D&) override { Settle(); }

 private:
  void Enter(Stage stage) override;
  bool IsDroppingToVehicle() const override { return m_State == DriverState::VehicleDrop; }
  Engine::Component* GetAnchor(const VehicleController& vehicle) const override;
  void OnConnected(VehicleController& vehicle) override;
  void OnDisconnected(VehicleController& vehicle) override;
  void OnTouchedRoad() override;
  void OnWheelLanded(VehicleWheel&, const Engine::Collision& collision);

  void SetState(DriverState state);
  void ShowState(DriverState oldState);
  void Play(std::string_view name) { m_Mux->Play(m_Mux->GetAnimator(name), 0); }
  // Another phase of an animation's family, or null.
  KippoMesh::MeshAnimator* FindPhase(std::string_view name, std::string_view phase) const;
  // False when there is no such phase.
  bool PlayPhase(std::string_view name, std::string_view phase);
  // The name of the next one from a shuffle bag, which is made lazily.
  std::string_view Draw(Engine::Ref<MeshAnimatorPool>& pool, std::initializer_list<std::string_view> names);
  // The name of the animation that is shown.
  std::string_view GetShown() const;
  void OnMeshAnimatorStop(KippoMesh::MeshAnimator& animator);
  void OnMeshAnimatorJump(KippoMesh::MeshAnimator& animator);

  // Counts how long it has been idle in that state, and says whether that is too long.
  bool HasIdled(DriverState state, std::string_view animation, float& elapsed, float seconds) const;
  void UpdateJump();
  void UpdateLean();
  void UpdateSpeedStates();
  void UpdateVehicleTimeout();
  void UpdateArrival();

  DriverState m_State = DriverState::Unknown;
  Engine::Ref<MeshAnimatorPool> m_StandTimeoutPool, m_CrashPool, m_JumpPool, m_VehicleTimeoutPool,
      m_GreetingPool;
  // A moving average over the last physics steps, newest last.
  std::array<Engine::Vector2, 6> m_Velocities;
  Engine::Vector2 m_AverageVelocity;
  // The lean, in degrees: backwards when it is positive.
  float m_ThetaCurrent = 0, m_ThetaTarget = 0;
  // Seconds standing, in the air, sitting, and since warp speed.
  float m_StandElapsed = 0, m_JumpElapsed = 0, m_VehicleElapsed = 0, m_WarpElapsed = 0;
};

}  // namespace Kestrow::Driving
