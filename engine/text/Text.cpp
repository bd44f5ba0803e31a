/*
 * Turns a string and its style into a mesh with one rectangle per glyph, and does so only on
 * demand. GetLayout breaks the text into lines at the first request; GetDrawnMesh has the glyphs
 * drawn again when their size in pixels changes. A setter that changes a value drops both results.
 */
#include "engine/text/Text.h"

#include <utility>

#include "engine/assets/AssetStore.h"
#include "engine/drawing/Camera.h"
#include "engine/scene/Transform.h"
#include "engine/text/Fonts.h"

namespace Engine {

void Text::Declare(ClassBuilder& c) {
  Renderer::Declare(c);
  c.Field("Text", &Text::m_Text);
  c.Field("Size", &Text::m_Size);
  c.Field("Style", &Text::m_Style);
  c.Field("Color", &Text::m_Color);
  c.Field("Alignment", &Text::m_Alignment);
  c.Field("Width", &Text::m_Width);
}

// With m_EmPixels at 0, GetDrawnMesh draws anew once it gets another size. Even a new color needs
// this, as it is stored in the mesh's vertices.
template <class T>
void Text::Set(T& member, T value) {
  if (member == value) return;
  member = std::move(value);
  m_HasLayout = false;
  m_EmPixels = 0;
}
void Text::SetText(std::string text) { Set(m_Text, std::move(text)); }
void Text::SetSize(float size) { Set(m_Size, size); }
void Text::SetStyle(FontStyle style) { Set(m_Style, style); }
void Text::SetColor(Color color) { Set(m_Color, color); }
void Text::SetAlignment(TextAlignment alignment) { Set(m_Alignment, alignment); }

const TextLayout& Text::GetLayout() const {
  // The flag is set last, so a layout that throws is tried again next time.
  if (!m_HasLayout) m_Layout = TextLayout(m_Text, {m_Size, m_Style, m_Alignment, m_Width});
  m_HasLayout = true;
  return m_Layout;
}

Bounds Text::GetBounds() const {
  const Rect& rect = GetLayout().GetBounds();
  return Bounds::FromMinMax({rect.X, rect.Y}, {rect.Right(), rect.Top()})
      .Transformed(GetTransform().GetMatrix());
}

// Null for a text without glyphs, such as an empty one or one of spaces only, because the layout
// drops spaces at line ends.
const Mesh* Text::GetDrawnMesh() const {
  if (GetLayout().GetGlyphs().empty()) return nullptr;
  int emPixels = Fonts::GetEmPixels(GetLayout(), GetTransform(), Camera::GetMain(), m_EmPixels);
  // Drawing the letters is no change that anybody could notice.
  if (emPixels != m_EmPixels) const_cast<Text*>(this)->Draw(emPixels);
  return m_Mesh.Get();
}

void Text::Draw(int emPixels) {
  m_EmPixels = emPixels;
  std::vector<GlyphQuad> quads;
  SetMaterial(&Fonts::Get().Draw(GetLayout(), emPixels, quads));
  std::vector<Vector3> positions;
  std::vector<Vector2> coordinates;
  std::vector<uint32_t> indices;
  for (const GlyphQuad& quad : quads) {
    auto first = static_cast<uint32_t>(positions.size());
    auto addCorners = [](auto& corners, const Rect& rect) {
      corners.insert(
          corners.end(),
          {{rect.X, rect.Y}, {rect.X, rect.Top()}, {rect.Right(), rect.Top()}, {rect.Right(), rect.Y}});
    };
    addCorners(positions, quad.Area);
    addCorners(coordinates, quad.Texture);
    // Two triangles share the diagonal from corner 0 to corner 2. The second rectangle starts at 4
    // and gets 4, 5, 6, 6, 7, 4.
    for (uint32_t corner : {0, 1, 2, 2, 3, 0}) indices.push_back(first + corner);
  }
  if (!m_Mesh) m_Mesh = &AssetStore::Get().Create<Mesh>("Text");
  // The colors come first because they need the number of positions, which are moved away on the
  // next line.
  m_Mesh->SetColors(std::vector<Color32>(positions.size(), m_Color));
  m_Mesh->SetPositions(std::move(positions));
  m_Mesh->SetTextureCoordinates(std::move(coordinates));
  m_Mesh->SetIndices(std::move(indices));
}

}  // namespace Engine

ENGINE_CLASS(Engine::Text)
