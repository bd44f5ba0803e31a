/*
 * Turns a text into quads of letters. Build lays the text out, lets Fonts draw the letters at a
 * size in pixels that suits the camera, and moves the quads to their place in the rectangle. The
 * setters mark the mesh as stale when a value really changes, and GetDrawnMesh does so when the
 * letters need another size in pixels.
 */
#include "engine/ui/Label.h"

#include <utility>

#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"
#include "engine/text/Fonts.h"
#include "engine/ui/Canvas.h"

namespace Engine {

void Label::Declare(ClassBuilder& c) {
  Graphic::Declare(c);
  c.Field("Text", &Label::m_Text);
  c.Field("Size", &Label::m_Size);
  c.Field("Style", &Label::m_Style);
  c.Field("Alignment", &Label::m_Alignment);
  c.Field("VerticalAlignment", &Label::m_VerticalAlignment);
  c.Field("IsWrapped", &Label::m_IsWrapped);
  c.Field("IsShrinking", &Label::m_IsShrinking);
}

template <class T>
void Label::Set(T& member, T value) {
  if (member == value) return;
  member = std::move(value);
  Invalidate();
}
void Label::SetText(std::string text) { Set(m_Text, std::move(text)); }
void Label::SetSize(float size) { Set(m_Size, size); }
void Label::SetStyle(FontStyle style) { Set(m_Style, style); }
void Label::SetAlignment(TextAlignment alignment) { Set(m_Alignment, alignment); }
void Label::SetVerticalAlignment(VerticalAlignment alignment) { Set(m_VerticalAlignment, alignment); }
void Label::SetShrinking(bool isShrinking) { Set(m_IsShrinking, isShrinking); }

TextLayout Label::Arrange(const Rect& rect) const {
  // A width of 0 stands for lines without a limit.
  TextStyle style{m_Size, m_Style, m_Alignment, m_IsWrapped ? rect.Width : 0};
  TextLayout layout(m_Text, style);
  auto fits = [&] {
    const Rect& bounds = layout.GetBounds();
    return bounds.Width <= rect.Width && bounds.Height <= rect.Height && !layout.HasBrokenWord();
  };
  // Each step takes off 5 percent and lays the text out again. From 48 it goes to 45.6, then
  // 43.32. The limit is tested before a step, so a text that never fits ends a little below a
  // quarter, at about 11.4 after 28 steps.
  while (m_IsShrinking && !fits() && style.Size > m_Size / 4) {
    style.Size *= 0.95f;
    layout = TextLayout(m_Text, style);
  }
  return layout;
}

int Label::GetEmPixels() const {
  const Canvas* canvas = Canvas::Find(GetSceneObject());
  // Outside of a canvas the main camera decides how large the letters appear.
  const Camera* camera = canvas ? &canvas->GetCamera() : Camera::GetMain();
  return Fonts::GetEmPixels(m_Layout, GetTransform(), camera, m_EmPixels);
}

const Mesh* Label::GetDrawnMesh() const {
  // Moving or scaling the label, or its camera, can change the size in pixels while the rectangle
  // stays the same, which Graphic::Update would not notice.
  if (GetEmPixels() != m_EmPixels) const_cast<Label*>(this)->Invalidate();
  return Graphic::GetDrawnMesh();
}

void Label::Build(const Rect& rect, VertexList& vertices) {
  // The layout has to be stored first, because GetEmPixels reads m_Layout.
  m_Layout = Arrange(rect);
  m_EmPixels = GetEmPixels();
  std::vector<GlyphQuad> quads;
  SetMaterial(&Fonts::Get().Draw(m_Layout, m_EmPixels, quads));

  const Rect& bounds = m_Layout.GetBounds();
  float x = m_Alignment == TextAlignment::Left    ? rect.X
            : m_Alignment == TextAlignment::Right ? rect.Right()
                                                  : rect.Center().X;
  // Sideways the layout already has the alignment from its style, so x is just the edge or middle
  // of the rectangle. Vertically the bounds are taken off: with the rectangle's top at 50 and the
  // text's at 10, y is 40, and the text's top lands on 50.
  float y = m_VerticalAlignment == VerticalAlignment::Top      ? rect.Top() - bounds.Top()
            : m_VerticalAlignment == VerticalAlignment::Bottom ? rect.Y - bounds.Y
                                                               : rect.Center().Y - bounds.Center().Y;
  for (const GlyphQuad& quad : quads) {
    const Rect& area = quad.Area;
    vertices.AddRect({area.X + x, area.Y + y, area.Width, area.Height}, GetColor(), quad.Texture);
  }
}

}  // namespace Engine

ENGINE_CLASS(Engine::Label)
