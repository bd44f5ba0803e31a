#pragma once

#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/Lookup.h"
#include "playset/core/spots/ISpotDriver.h"

namespace KippoPlayset::Spots::Water {

// Lets waves run through the first picture on its object or below, which needs materials/water.yaml or one
// with the same three properties; else nothing is shown.
class PondWave final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // One step.
  void UpdateWave();
  void OnStart() override { ApplyProperties(); }

 private:
  void ApplyProperties();

  Engine::InChildren<Engine::MeshRenderer> m_Renderer{this};
  float m_Amplitude = 0.05f, m_Wavelength = 2;
  // In cycles, and in cycles per step.
  float m_Phase = 0, m_Velocity = 0.005f;
};

// Base of the spot drivers that step the PondWaves on their object and below.
class WaterDriver : public Engine::Component, public virtual ISpotDriver {
 public:
  void OnEnable() override;
  void UpdateDriver() override;

 private:
  Engine::AllInChildren<PondWave> m_Waves{this};
};

// For water without sockets.
class PondWaveDriver final : public WaterDriver {};

}  // namespace KippoPlayset::Spots::Water
