#pragma once

#include <map>
#include <memory>

#include "engine/drawing/textures/Texture.h"

struct ImFont;
struct ImFontAtlas;

namespace Engine {

// The fonts of the developer's GUI: a cache of glyph atlases, one for each size in use, so that letters are
// sharp at every scale.
class GuiFonts {
 public:
  GuiFonts();
  ~GuiFonts();

  // For lines of that many pixels; larger ones are magnified. It lasts until the next pass.
  ImFont& Find(int pixels, bool isBold);
  // Between two passes: forgets unused sizes when there are many.
  void ReleaseUnused();

  // Makes the texture that the atlas's triangles name.
  static std::unique_ptr<Texture> MakeTexture(ImFontAtlas& atlas);

 private:
  struct Face {
    std::unique_ptr<ImFontAtlas> Atlas;
    std::unique_ptr<Texture> Picture;
    bool IsUsed = false;
  };
  std::map<std::pair<int, bool>, Face> m_Faces;
};

}  // namespace Engine
