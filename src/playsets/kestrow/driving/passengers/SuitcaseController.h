#pragma once

#include "engine/core/Fields.h"
#include "playsets/kestrow/driving/passengers/Passenger.h"

namespace Kestrow::Driving {

enum class SuitcaseState {
  Unknown = 0,
  StandDrag = 1,
  // Let go in the air; it stays so after it has landed.
  StandDrop = 2,
  StandIdle = 3,
  VehicleDrop = 4,
  VehicleIdle = 5
};

// The suitcase of the driving scene. It pulses while the driver waits for it. Aboard it shrinks away, and
// cannot be taken out again.
class SuitcaseController final : public Passenger {
 public:
  static void Declare(Engine::ClassBuilder& c);
  SuitcaseController() : Passenger({"Idle", "On Ground", "In Trunk", 0.75f, 25}) {}

  SuitcaseState GetState() const { return m_State; }
  bool IsStanding() const {
    return m_State >= SuitcaseState::StandDrag && m_State <= SuitcaseState::StandIdle;
  }

  void OnRestoreSavedTrip() override;
  void OnStart() override;
  void OnFixedStep() override;
  void OnLateFrame() override;
  void OnDragCancelled2D(Physics::RigidbodyDrag2D&) override {}

 private:
  void Enter(Stage stage) override;
  bool IsDroppingToVehicle() const override { return m_State == SuitcaseState::VehicleDrop; }
  Engine::Component* GetAnchor(const VehicleController& vehicle) const override;
  void OnConnected(VehicleController&) override;
  void OnDisconnected(VehicleController&) override { StopTask(m_Shrinking); }
  void OnTouchedRoad() override;
  Engine::FrameTask Shrink();

  SuitcaseState m_State = SuitcaseState::Unknown;
  Engine::TaskHandle m_Shrinking;
};

}  // namespace Kestrow::Driving

template <>
struct Engine::EnumNames<Kestrow::Driving::SuitcaseState> {
  using E = Kestrow::Driving::SuitcaseState;
  static constexpr std::pair<std::string_view, E> Values[] = {
      {"Unknown", E::Unknown},     {"StandDrag", E::StandDrag},     {"StandDrop", E::StandDrop},
      {"StandIdle", E::StandIdle}, {"VehicleDrop", E::VehicleDrop}, {"VehicleIdle", E::VehicleIdle}};
};
