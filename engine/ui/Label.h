#pragma once

#include <string>

#include "engine/text/TextLayout.h"
#include "engine/ui/Graphic.h"

namespace Engine {

enum class VerticalAlignment { Top, Middle, Bottom };
template <>
struct EnumNames<VerticalAlignment> {
  static constexpr std::pair<std::string_view, VerticalAlignment> Values[] = {
      {"Top", VerticalAlignment::Top},
      {"Middle", VerticalAlignment::Middle},
      {"Bottom", VerticalAlignment::Bottom}};
};

// A text in a canvas. What does not fit into its rectangle stands out of it, unless the text shrinks.
class Label final : public Graphic {
 public:
  static void Declare(ClassBuilder& c);

  const std::string& GetText() const { return m_Text; }
  void SetText(std::string text);
  // The height of a line in units of the canvas.
  float GetSize() const { return m_Size; }
  void SetSize(float size);
  FontStyle GetStyle() const { return m_Style; }
  void SetStyle(FontStyle style);
  void SetAlignment(TextAlignment alignment);
  void SetVerticalAlignment(VerticalAlignment alignment);
  // Makes the text smaller where its size is too large for the rectangle.
  void SetShrinking(bool isShrinking);

  const Mesh* GetDrawnMesh() const override;

 protected:
  void Build(const Rect& rect, VertexList& vertices) override;

 private:
  template <class T>
  void Set(T& member, T value);
  TextLayout Arrange(const Rect& rect) const;
  int GetEmPixels() const;

  std::string m_Text;
  float m_Size = 48;
  FontStyle m_Style = FontStyle::Bold;
  TextAlignment m_Alignment = TextAlignment::Center;
  VerticalAlignment m_VerticalAlignment = VerticalAlignment::Middle;
  bool m_IsWrapped = true;
  bool m_IsShrinking = false;
  TextLayout m_Layout;
  // The size that the letters are drawn at.
  int m_EmPixels = 0;
};

}  // namespace Engine
