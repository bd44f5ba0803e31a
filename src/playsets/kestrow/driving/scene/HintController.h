#pragma once

#include "engine/core/Fields.h"
#include "engine/scene/Lookup.h"

namespace Kestrow::Driving {

class DrivingController;

enum class HintState { Unknown = 0, Off = 1, Appear = 2, On = 3, Disappear = 4 };

// Fades the HintButtonControllers below it, which show where to hold a finger. Either way it waits a second
// and then takes a second. A child who drives during the first wait never sees them.
class HintController final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  HintState GetState() const { return m_State; }
  // From 0, hidden, to 1.
  float GetRatio() const { return m_Ratio; }
  void TurnOn();
  void TurnOff();

  void OnStart() override { SetState(HintState::Off); }

 private:
  void SetState(HintState state);
  Engine::FrameTask Fade(float target, HintState endState);

  Engine::InParents<DrivingController> m_Scene{this};
  HintState m_State = HintState::Unknown;
  float m_Ratio = 0;
};

}  // namespace Kestrow::Driving

template <>
struct Engine::EnumNames<Kestrow::Driving::HintState> {
  using E = Kestrow::Driving::HintState;
  static constexpr std::pair<std::string_view, E> Values[] = {{"Unknown", E::Unknown},
                                                              {"Off", E::Off},
                                                              {"Appear", E::Appear},
                                                              {"On", E::On},
                                                              {"Disappear", E::Disappear}};
};
