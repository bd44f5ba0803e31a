#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Fields.h"
#include "engine/scene/Lookup.h"
#include "touch/ISingleTouchObserver.h"

namespace Kestrow::Driving {

class VehicleController;

enum class VehicleMotorState {
  // The wheels keep what they were last told.
  Off = 0,
  // The wheels hold on level road, and roll down a hill.
  Neutral = 1,
  Gas = 2,
  Brake = 3
};

// Turns fingers into gas and brake. It takes every touch that nobody else wanted: one on the right half of
// the screen drives right, one on the left half drives left, and one against a fast motion brakes. Of several
// fingers the newest drives. When that one slides onto the vehicle, it is handed over to the vehicle's drag.
// A finger that brakes on the left holds the vehicle; one on the right drives on once the rolling back is
// over.
//
// It only holds a state and an input, which the wheels follow. It starts a second after it was enabled.
class VehicleMotor final : public Engine::Component, public virtual KippoTouch::ISingleTouchObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // With the old and the new state.
  using StateEvent = Engine::Event<VehicleMotor&, VehicleMotorState, VehicleMotorState>;
  StateEvent OnVehicleMotorStateWillChange, OnVehicleMotorStateDidChange;

  VehicleMotorState GetState() const { return m_State; }
  // From -1 (left) to 1.
  float GetInput() const { return m_Input; }
  // What a finger's place on the screen stands for: 0 in the middle, and without a finger.
  static float GetInput(const KippoTouch::Touch* touch);
  // The driving finger was handed over to the vehicle's drag.
  bool IsDragging() const { return m_IsDragging; }
  // Switching it off cancels the fingers that it holds.
  void SetTouchEnabled(bool isEnabled);

  void Gas(float input) { Drive(VehicleMotorState::Gas, input); }
  void Brake(float input) { Drive(VehicleMotorState::Brake, input); }
  void Neutral() { Drive(VehicleMotorState::Neutral, 0); }
  void TurnOff() { Drive(VehicleMotorState::Off, 0); }
  // After so many seconds, if it is still off.
  void TurnOn(float delay);

  void OnEnable() override;
  void OnDisable() override;
  bool OnTouchBegan(KippoTouch::Touch& touch) override;
  void OnTouchMoved(KippoTouch::Touch& touch) override;
  void OnTouchEnded(KippoTouch::Touch& touch) override;
  void OnTouchCancelled(KippoTouch::Touch& touch) override;

 private:
  void SetState(VehicleMotorState state);
  void Drive(VehicleMotorState state, float input);
  Engine::FrameTask TurnOnAsync(float delay);
  bool IsDriving(const KippoTouch::Touch& touch) const {
    return !m_Touches.empty() && m_Touches.back() == &touch;
  }
  void StartDriving(const KippoTouch::Touch& touch);
  void Forget(const KippoTouch::Touch& touch);
  void CancelTouches();

  Engine::OnSelf<VehicleController> m_Vehicle{this};
  VehicleMotorState m_State = VehicleMotorState::Off;
  float m_Input = 0;
  // The half of the screen that the driving finger was last in. The dead zone in the middle leaves it alone.
  int m_Side = 0;
  bool m_TouchEnabled = true, m_IsDragging = false;
  // Oldest first.
  std::vector<KippoTouch::TouchRef> m_Touches;
};

}  // namespace Kestrow::Driving

template <>
struct Engine::EnumNames<Kestrow::Driving::VehicleMotorState> {
  using State = Kestrow::Driving::VehicleMotorState;
  static constexpr std::pair<std::string_view, State> Values[] = {
      {"Off", State::Off}, {"Neutral", State::Neutral}, {"Gas", State::Gas}, {"Brake", State::Brake}};
};
