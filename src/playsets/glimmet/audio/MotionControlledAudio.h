#pragma once

#include "playset/core/audio/ControlledAudio.h"

namespace Glimmet::Audio {

// Base of the sounds of things that move or turn, which drop to their least volume when they are disabled.
class MutedControlledAudio : public KippoPlayset::Audio::ControlledAudio {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnDisable() override;

 private:
  bool m_MuteOnDisable = true;
};

class MotionControlledAudio final : public MutedControlledAudio {};

}  // namespace Glimmet::Audio
