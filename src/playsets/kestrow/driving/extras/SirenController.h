#pragma once

#include "engine/scene/Lookup.h"
#include "mesh/MeshAnimator.h"
#include "playsets/kestrow/driving/vehicle/VehicleMotor.h"

namespace Kestrow::Driving {

// A rotating light that is on while the motor above it is. Its beams are the effect, a square drawn with
// materials/beacon.yaml; they turn once in each loop of the mesh animator at or below it.
class SirenController final : public Engine::Component {
 public:
  enum class SirenControllerState { Off = 0, TurningOn = 1, On = 2, TurningOff = 3 };

  static void Declare(Engine::ClassBuilder& c);
  SirenControllerState GetState() const { return m_State; }
  // It fades in or out, until the motor says something else.
  void TurnOn();
  void TurnOff() { BeginFade(SirenControllerState::TurningOff); }

  void OnEnable() override;
  void OnFrame() override;

 private:
  void OnVehicleMotorStateDidChange();
  void BeginFade(SirenControllerState state);
  void UpdateFade();

  Engine::InParents<VehicleMotor> m_Motor{this};
  Engine::InChildren<KippoMesh::MeshAnimator> m_Animator{this};
  Engine::Ref<Engine::Renderer> m_Effect;
  SirenControllerState m_State = SirenControllerState::Off;
  float m_Scale = 0, m_InitialScale = 0, m_Elapsed = 0;
};

}  // namespace Kestrow::Driving

template <>
struct Engine::EnumNames<Kestrow::Driving::SirenController::SirenControllerState> {
  using State = Kestrow::Driving::SirenController::SirenControllerState;
  static constexpr std::pair<std::string_view, State> Values[] = {{"Off", State::Off},
                                                                  {"TurningOn", State::TurningOn},
                                                                  {"On", State::On},
                                                                  {"TurningOff", State::TurningOff}};
};
