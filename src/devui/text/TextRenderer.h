#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/drawing/MeshRenderer.h"
#include "engine/text/GlyphAtlas.h"

namespace KippoDebug {

// Draws short debug texts into the scene, each for one frame, in a font of the operating system. A text
// starts at its position, on the baseline, and a line is one unit high. Letters that the font lacks leave no
// gap.
class TextRenderer final : public Engine::Referable {
 public:
  // It stands for the system's font of fixed width, and for every font that is missing.
  static constexpr std::string_view DefaultFontName = "Courier";

  // The name is that of the font's file without ".ttf"; the size is in pixels.
  explicit TextRenderer(int fontSize, std::string_view fontName = DefaultFontName);
  ~TextRenderer() override;

  void Draw(std::string_view text, Engine::Vector3 position, Engine::Color color, float size);
  void Draw(std::string_view text, const Engine::Matrix4& transform, Engine::Color color);

 private:
  // A glyph's quad around the pen.
  struct CharMesh {
    Engine::Rect Area, Texture;
    float Advance;
  };
  struct Message {
    std::u32string Text;
    Engine::Matrix4 Transform;
    Engine::Color Color;
  };
  // False when the font's texture is full.
  bool AddCharacters(const Message& message);
  // Starts a larger texture, with the glyphs of this frame's texts, and draws those again.
  void RebuildTexture();
  void DrawMessage(const Message& message);
  void ShowMesh();
  void ClearMesh();
  Engine::FrameTask ClearAtEndOfFrame();

  std::unique_ptr<Engine::Font> m_Font;
  int m_FontSize;
  Engine::AssetHandle<Engine::GlyphAtlas> m_Atlas;
  // None for a letter that the font lacks.
  std::map<char32_t, std::optional<CharMesh>> m_CharMeshMap;
  // This frame's texts, and all their quads in one mesh.
  std::vector<Message> m_WaitingToDraw;
  std::vector<Engine::Vector3> m_Positions;
  std::vector<Engine::Color32> m_Colors;
  std::vector<Engine::Vector2> m_Coordinates;
  std::vector<uint32_t> m_Indices;
  Engine::Ref<Engine::MeshRenderer> m_Renderer;
};

}  // namespace KippoDebug
