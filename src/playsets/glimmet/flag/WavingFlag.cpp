/*
 * Blends the wave between two settings, advances its phase and hands both to the material. Init
 * must come before SetProgress, which blends what Init stored. SetProgress alone changes nothing
 * on screen: the values go out with the next UpdateWave.
 */
#include "playsets/glimmet/flag/WavingFlag.h"

#include <cmath>

#include "engine/core/Fields.h"

using namespace Engine;

namespace Glimmet::Spots::Flag {

void FlagSettings::Declare(ClassBuilder& c) {
  c.Field("Amplitude", &FlagSettings::Amplitude);
  c.Field("Wavelength", &FlagSettings::Wavelength);
  c.Field("Velocity", &FlagSettings::Velocity);
}

void WavingFlag::Declare(ClassBuilder& c) {
  c.Field("Renderer", &WavingFlag::m_Renderer);
  c.Field("XOffset", &WavingFlag::m_XOffset);
  c.Field("Scale", &WavingFlag::m_Scale);
}

void WavingFlag::Init(FlagSettings raised, FlagSettings lowered) {
  // A flag whose progress is not set stays raised.
  m_CurrentSettings = m_RaisedSettings = raised;
  m_LoweredSettings = lowered;
}

void WavingFlag::SetProgress(float t) {
  // Amplitudes of 0.2 lowered and 1 raised give 0.4 at a t of 0.25.
  m_CurrentSettings = {Lerp(m_LoweredSettings.Amplitude, m_RaisedSettings.Amplitude, t),
                       Lerp(m_LoweredSettings.Wavelength, m_RaisedSettings.Wavelength, t),
                       Lerp(m_LoweredSettings.Velocity, m_RaisedSettings.Velocity, t)};
}

// The phase is summed up step by step, so a change of velocity does not make the wave jump. A
// phase of 0.95 and a velocity of 0.1 give 0.05.
void WavingFlag::UpdateWave() {
  // Wrapped, so that it is as smooth after hours as at first.
  m_Phase = std::fmod(m_Phase + m_CurrentSettings.Velocity, 1.0f);
  ApplyProperties();
}

void WavingFlag::ApplyProperties() {
  if (!m_Renderer) return;
  const std::pair<std::string_view, float> values[] = {{"_Amplitude", m_CurrentSettings.Amplitude},
                                                       {"_Wavelength", m_CurrentSettings.Wavelength},
                                                       {"_Phase", m_Phase},
                                                       {"_XOffset", m_XOffset},
                                                       {"_Scale", m_Scale}};
  // Checks all names before writing, so another material does not get a part of the values.
  for (const auto& [name, value] : values)
    if (!m_Renderer->HasProperty(name)) return;
  for (const auto& [name, value] : values) m_Renderer->GetOverrides().SetFloat(name, value);
}

}  // namespace Glimmet::Spots::Flag

ENGINE_CLASS(Glimmet::Spots::Flag::WavingFlag)
