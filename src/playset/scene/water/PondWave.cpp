/*
 * Moves each wave on by a fixed part of a cycle per step and passes its values to the renderer. A
 * WaterDriver registers with the spot manager when it is enabled, and its update steps the waves.
 */
#include "playset/scene/water/PondWave.h"

#include "engine/core/Fields.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace KippoPlayset::Spots::Water {

void PondWave::Declare(ClassBuilder& c) {
  c.Field("Amplitude", &PondWave::m_Amplitude);
  c.Field("Wavelength", &PondWave::m_Wavelength);
  c.Field("Phase", &PondWave::m_Phase);
  c.Field("Velocity", &PondWave::m_Velocity);
}

void PondWave::UpdateWave() {
  // Wraps at a full cycle, 0.998 + 0.005 becoming 0.003, so the phase stays small and keeps its
  // precision.
  m_Phase = std::fmod(m_Phase + m_Velocity, 1.0f);
  ApplyProperties();
}

void PondWave::ApplyProperties() {
  const std::pair<std::string_view, float> values[] = {
      {"_Amplitude", m_Amplitude}, {"_Wavelength", m_Wavelength}, {"_Phase", m_Phase}};
  // Checks the three properties before setting one, so that a material is not left half set.
  for (auto [name, value] : values)
    if (!m_Renderer || !m_Renderer->HasProperty(name)) return;
  for (auto [name, value] : values) m_Renderer->GetOverrides().SetFloat(name, value);
}

void WaterDriver::OnEnable() { RegisterWith(SpotManager::GetInstance()); }

void WaterDriver::UpdateDriver() {
  for (PondWave& wave : m_Waves) wave.UpdateWave();
}

}  // namespace KippoPlayset::Spots::Water

ENGINE_CLASS(KippoPlayset::Spots::Water::PondWave)
ENGINE_CLASS(KippoPlayset::Spots::Water::PondWaveDriver)
