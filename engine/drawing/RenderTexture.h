#pragma once

#include "engine/drawing/Texture.h"

namespace Engine {

// A texture that cameras draw into, with as many samples a pixel as the screen.
class RenderTexture final : public Texture {
 public:
  // Drops what was drawn.
  void SetSize(int width, int height);
  // Copies what was drawn last from the graphics card to GetPixels.
  void ReadPixels();
};

}  // namespace Engine
