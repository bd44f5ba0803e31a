/*
 * Turns texts into textured quads that live for one frame. Draw queues a text, adds its new
 * letters to a glyph atlas and appends its quads to one mesh shared by all texts; when the atlas
 * is full, everything queued is laid out again in a fresh one. The first text of a frame starts a
 * task that empties queue and mesh at the frame's end. Atlas and letter map stay, so later frames
 * reuse the glyphs.
 */
#include "devui/text/TextRenderer.h"

#include "engine/assets/AssetStore.h"
#include "engine/core/Format.h"
#include "engine/text/FontFiles.h"
#include "engine/text/Utf8.h"

using namespace Engine;

namespace KippoDebug {
namespace {

// The height of a line, in ems.
constexpr float LineHeight = 1.17f;
constexpr int FirstAtlasSize = 256, LastAtlasSize = 4096;

}  // namespace

TextRenderer::TextRenderer(int fontSize, std::string_view fontName)
    : m_Font(Font::Open(FindFontFile(Format("{0}.ttf", fontName), "fonts"))),
      m_FontSize(std::max(fontSize, 1)) {
  // If this font is missing too, m_Font stays null and Draw does nothing.
  if (!m_Font) m_Font = Font::Open(FindFontFile("DejaVuSansMono.ttf", "fonts"));
  m_Atlas = &AssetStore::Get().Create<GlyphAtlas>("Debug Letters");
  m_Atlas->SetSize(FirstAtlasSize);
  Material& material = AssetStore::Get().Create<Material>("Debug Letters");
  material.SetShader("Textured");
  material.GetProperties().SetTexture("Texture", m_Atlas.Get());

  SceneObject& object = SceneObject::Create("TextRenderer");
  // The renderer may outlive the scene in which it was made, so its object must as well.
  object.KeepAcrossScenes();
  m_Renderer = &object.AddComponent<MeshRenderer>();
  m_Renderer->SetMaterial(&material);
  m_Renderer->SetMesh(&AssetStore::Get().Create<Mesh>("Debug Texts"));
}

TextRenderer::~TextRenderer() {
  if (m_Renderer) Destroy(&m_Renderer->GetSceneObject());
}

void TextRenderer::Draw(std::string_view text, Vector3 position, Color color, float size) {
  Draw(text, Matrix4::Placement(position, {}, Vector3::One() * size), color);
}

void TextRenderer::Draw(std::string_view text, const Matrix4& transform, Color color) {
  if (!m_Font || !m_Renderer) return;
  // An empty queue marks the first text of the frame, so this test must come before the push, and
  // one task clears for all.
  if (m_WaitingToDraw.empty()) m_Renderer->StartTask(ClearAtEndOfFrame());
  m_WaitingToDraw.push_back({DecodeUtf8(text), transform, color});
  if (AddCharacters(m_WaitingToDraw.back()))
    DrawMessage(m_WaitingToDraw.back());
  else
    RebuildTexture();
  ShowMesh();
}

bool TextRenderer::AddCharacters(const Message& message) {
  // Converts pixels to lines: at 36 pixels a line is 42.12 pixels, so a glyph 21 pixels wide
  // becomes about half a unit.
  const float scale = 1 / (LineHeight * static_cast<float>(m_FontSize));
  for (size_t i = 0; i < message.Text.size(); ++i) {
    const char32_t letter = message.Text[i];
    if (m_CharMeshMap.contains(letter)) continue;
    std::vector<PlacedGlyph> glyphs;
    // Each letter is shaped alone, so its result does not depend on its neighbours and can be kept
    // under the letter.
    if (m_Font->Has(letter)) m_Font->Shape(message.Text, i, i + 1, glyphs);
    if (glyphs.empty()) {
      // The empty entry keeps the font from being asked for this letter again.
      m_CharMeshMap[letter] = std::nullopt;
      continue;
    }
    const AtlasGlyph* drawn = m_Atlas->Add(letter, m_Font->Draw(glyphs[0].Glyph, m_FontSize));
    if (!drawn) return false;
    const Rect& pixels = drawn->Pixels;
    m_CharMeshMap[letter] =
        CharMesh{{pixels.X * scale, pixels.Y * scale, pixels.Width * scale, pixels.Height * scale},
                 drawn->Texture,
                 glyphs[0].Advance / LineHeight};
  }
  return true;
}

void TextRenderer::RebuildTexture() {
  bool fits = false;
  do {
    m_Atlas->SetSize(std::min(m_Atlas->GetWidth() * 2, LastAtlasSize));
    // The stored texture areas belong to the atlas as it was before, so they must go with it.
    m_CharMeshMap.clear();
    // If even the largest atlas is too small, this stops at the first text that fails. Letters not
    // reached have no entry, and DrawMessage skips them.
    fits =
        std::ranges::all_of(m_WaitingToDraw, [&](const Message& message) { return AddCharacters(message); });
  } while (!fits && m_Atlas->GetWidth() < LastAtlasSize);
  // Quads already in the mesh point at old places in the atlas, so all texts are drawn anew,
  // including the one that caused the rebuild.
  ClearMesh();
  for (const Message& message : m_WaitingToDraw) DrawMessage(message);
}

void TextRenderer::DrawMessage(const Message& message) {
  float pen = 0;
  for (char32_t letter : message.Text) {
    auto found = m_CharMeshMap.find(letter);
    if (found == m_CharMeshMap.end() || !found->second) continue;
    const auto& [area, texture, advance] = *found->second;
    // Must run before the corners are added, because the count of positions is the first corner's
    // index: the second quad gets 4, 5, 6, 4, 6, 7.
    for (uint32_t corner : {0, 1, 2, 0, 2, 3})
      m_Indices.push_back(static_cast<uint32_t>(m_Positions.size()) + corner);
    for (Vector2 corner : {Vector2(0, 1), Vector2(1, 1), Vector2(1, 0), Vector2(0, 0)}) {
      m_Positions.push_back(message.Transform.Point(Vector2(pen + area.X, area.Y) + corner * area.Size()));
      m_Coordinates.push_back(Vector2(texture.X, texture.Y) + corner * texture.Size());
      m_Colors.emplace_back(message.Color);
    }
    pen += advance;
  }
}

void TextRenderer::ShowMesh() {
  m_Renderer->GetMesh()->Assign(m_Positions, m_Colors, m_Coordinates, m_Indices);
}

void TextRenderer::ClearMesh() {
  m_Positions.clear();
  m_Colors.clear();
  m_Coordinates.clear();
  m_Indices.clear();
}

FrameTask TextRenderer::ClearAtEndOfFrame() {
  co_await EndOfFrame();
  // The empty queue lets the next Draw start a new clearing task.
  m_WaitingToDraw.clear();
  ClearMesh();
  ShowMesh();
}

}  // namespace KippoDebug
