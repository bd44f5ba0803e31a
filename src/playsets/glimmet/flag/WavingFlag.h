#pragma once

#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/Lookup.h"

namespace Glimmet::Spots::Flag {

struct FlagSettings {
  static void Declare(Engine::ClassBuilder& c);
  float Amplitude = 0, Wavelength = 1;
  // Cycles a step.
  float Velocity = 0;
};

// Lets the mesh on its object or below wave, through its material: materials/flag.yaml. One with another
// material is left alone. A WavingFlagDriver steps it.
class WavingFlag final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void Init(FlagSettings raised, FlagSettings lowered);
  // From lowered, 0, to raised, 1.
  void SetProgress(float t);
  // One step.
  void UpdateWave();

  void OnStart() override { ApplyProperties(); }

 private:
  void ApplyProperties();

  Engine::InChildren<Engine::MeshRenderer> m_Renderer{this};
  // They move and size the mesh before it is bent.
  float m_XOffset = 0, m_Scale = 1;
  FlagSettings m_RaisedSettings, m_LoweredSettings, m_CurrentSettings;
  float m_Phase = 0;
};

}  // namespace Glimmet::Spots::Flag
