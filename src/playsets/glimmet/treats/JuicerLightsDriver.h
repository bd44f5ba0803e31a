#pragma once

#include "playset/scene/effects/MaterialColorer.h"
#include "playset/scene/toggles/Toggle.h"
#include "playsets/glimmet/audio/OneShotAudio.h"

namespace Glimmet::Spots::FrozenTreatMachine {

// The treat machine's row of lamps. Each is a Toggle between dark and lit, with a MaterialColorer.
class JuicerLightsDriver final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The seconds in which all lamps come on.
  void SetJuiceTime(float seconds) { m_JuiceTime = seconds; }
  // Lights the next lamp when its time has come; the first one at once.
  void UpdateLights(Engine::Color color);
  // Switches off those that are lit.
  void ResetLights();

 private:
  Engine::AllInChildren<KippoPlayset::Toggles::Toggle> m_LightToggles{this};
  Engine::AllInChildren<KippoPlayset::Effects::Color::MaterialColorer, Engine::WithInactive> m_Colorers{this};
  Engine::OnSelf<Audio::OneShotAudio> m_ToggleSound{this};

  float m_JuiceTime = 0, m_TimeToggledLight = 0;
  size_t m_CurrentLightIndex = 0;
};

}  // namespace Glimmet::Spots::FrozenTreatMachine
