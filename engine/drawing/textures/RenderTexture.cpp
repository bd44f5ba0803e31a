/*
 * Keeps the size and sample count of a texture to draw into, and raises the version whenever one
 * is set, by which TextureMemory knows to make a new target.
 */
#include "engine/drawing/textures/RenderTexture.h"

#include <stdexcept>

#include "engine/core/Fields.h"
#include "engine/drawing/DrawingSystem.h"

namespace Engine {

void RenderTexture::Declare(ClassBuilder& c) {
  c.Field("Width", &RenderTexture::m_Width);
  c.Field("Height", &RenderTexture::m_Height);
}

void RenderTexture::SetSize(int width, int height) {
  if (width < 0 || height < 0) throw std::invalid_argument("A texture's size cannot be negative.");
  m_Width = width;
  m_Height = height;
  m_Pixels.clear();
  ++m_Version;
}

void RenderTexture::SetSamples(int samples) {
  m_Samples = samples;
  // The size stays, but the version has to rise for the new count to count.
  SetSize(m_Width, m_Height);
}

void RenderTexture::ReadPixels() { m_Pixels = DrawingSystem::Get().ReadPixels(*this); }

}  // namespace Engine

ENGINE_CLASS(Engine::RenderTexture)
