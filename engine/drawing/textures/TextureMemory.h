#pragma once

#include <cstdint>
#include <memory>
#include <unordered_map>

#include "engine/drawing/textures/RenderTarget.h"
#include "engine/drawing/textures/RenderTexture.h"

namespace Engine {

// The textures as the graphics card has them: brought there when they are first drawn, and again after they
// changed.
class TextureMemory {
 public:
  TextureMemory();
  ~TextureMemory();
  TextureMemory(const TextureMemory&) = delete;
  TextureMemory& operator=(const TextureMemory&) = delete;

  // The card's name of the texture. One that is missing or empty is white.
  uint32_t Find(const Texture* texture);
  // What cameras draw into. Null when the texture has no size, or one that the card cannot hold.
  RenderTarget* FindTarget(const RenderTexture& texture);
  // Lets go of the textures that are gone.
  void ReleaseUnused();

 private:
  struct Copy {
    uint32_t Name = 0;
    uint32_t Version = 0;
    std::unique_ptr<RenderTarget> Target;
  };
  void Upload(uint32_t name, const Texture& texture);

  std::unordered_map<Ref<const Texture>, Copy> m_Copies;
  uint32_t m_White = 0;
  // Of the last upload. New memory for each would take longer than all else (page faults).
  std::vector<Color32> m_Pixels;
};

}  // namespace Engine
