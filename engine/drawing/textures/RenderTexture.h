#pragma once

#include "engine/drawing/textures/Texture.h"

namespace Engine {

// A texture to draw into: for cameras, or as the ActiveTarget. At first it is clear.
class RenderTexture final : public Texture {
 public:
  static void Declare(ClassBuilder& c);

  // Both setters drop what was drawn.
  void SetSize(int width, int height);
  // How many samples a pixel make edges smooth, as far as the graphics card has them; at first as many as the
  // screen has. With 1 a small stroke into a large texture costs next to nothing.
  int GetSamples() const { return m_Samples; }
  void SetSamples(int samples);
  // Copies what was drawn last from the graphics card to GetPixels, which stays empty when there is none.
  void ReadPixels();

 private:
  using Texture::ReadData;
  using Texture::SetPixels;

  int m_Samples = 4;
};

}  // namespace Engine
