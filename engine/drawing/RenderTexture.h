#pragma once

#include "engine/drawing/Texture.h"

namespace Engine {

// A texture that cameras draw into, with as many samples a pixel as the screen. At first it is clear.
class RenderTexture final : public Texture {
 public:
  static void Declare(ClassBuilder& c);

  // Drops what was drawn.
  void SetSize(int width, int height);
  // Copies what was drawn last from the graphics card to GetPixels, which stays empty when there is none.
  void ReadPixels();

 private:
  using Texture::ReadData;
  using Texture::SetPixels;
};

}  // namespace Engine
