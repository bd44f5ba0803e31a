#pragma once

#include "engine/scene/Component.h"

namespace Engine {

// The ear of the scene. There is one, and its volume applies to all sounds.
class AudioListener final : public Component {
 public:
  // 0 to 1, shared by all sounds.
  static float GetVolume();
  static void SetVolume(float volume);
  // A second one, 0 to 1, which leaves out what outlives its scene.
  static void SetSceneVolume(float volume);
};

}  // namespace Engine
