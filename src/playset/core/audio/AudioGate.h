#pragma once

#include "engine/core/PerWorld.h"

namespace KippoPlayset::Audio {

// The one switch that AudioOnEnable, SocketAudio, the MusicManager and the town's citizens obey: while it is
// shut they start no sound. The scene's controller opens it after its first step, so that a scene is built up
// in silence, and shuts it when it goes.
class AudioGate {
 public:
  static bool IsOpen() { return s_IsOpen.Get(); }
  static void SetOpen(bool isOpen) { s_IsOpen = isOpen; }

 private:
  inline static Engine::PerWorld<bool> s_IsOpen{false};
};

}  // namespace KippoPlayset::Audio
