/*
 * Gives its settings to the flags below and steps them. Each step reads the panel first, so that
 * the wave moves on with the values just blended.
 */
#include "playsets/glimmet/flag/WavingFlagDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace Glimmet::Spots::Flag {

void WavingFlagDriver::Declare(ClassBuilder& c) {
  c.Field("SlidingPanel", &WavingFlagDriver::m_SlidingPanel);
  c.Field("RaisedSettings", &WavingFlagDriver::m_RaisedSettings);
  c.Field("LoweredSettings", &WavingFlagDriver::m_LoweredSettings);
  c.Field("Waves", &WavingFlagDriver::m_Waves);
}

void WavingFlagDriver::OnEnable() {
  RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance());
  // Init puts a flag back to raised, so FollowPanel must come after it, or a lowered flag would
  // start with the wrong wave.
  for (WavingFlag& flag : m_Waves) flag.Init(m_RaisedSettings, m_LoweredSettings);
  FollowPanel();
}

void WavingFlagDriver::FollowPanel() {
  if (!m_SlidingPanel) return;
  for (WavingFlag& flag : m_Waves) flag.SetProgress(m_SlidingPanel->GetProgress());
}

void WavingFlagDriver::UpdateDriver() {
  FollowPanel();
  for (WavingFlag& flag : m_Waves) flag.UpdateWave();
}

}  // namespace Glimmet::Spots::Flag

ENGINE_CLASS(Glimmet::Spots::Flag::WavingFlagDriver)
