#pragma once

#include "playset/core/audio/ControlledAudio.h"

namespace Glimmet::Spots::BumperCars {

// The hum of a car, which can be switched off.
class MotionControlledAudio final : public KippoPlayset::Audio::ControlledAudio {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void Mute();
  void Unmute() { m_IsMuted = false; }

  void OnFrame() override;

 private:
  bool m_IsMuted = false;
};

}  // namespace Glimmet::Spots::BumperCars
