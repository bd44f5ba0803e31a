#pragma once

#include <string>

#include "engine/core/Fields.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Renderer.h"
#include "engine/text/TextLayout.h"

namespace Engine {

// Shows a text in the scene in the app's rounded font, with the letters of all the app's languages. The
// origin is the middle of its first line's height and, after its alignment, the left end, the middle or the
// right end.
class Text final : public Renderer {
 public:
  static void Declare(ClassBuilder& c);

  const std::string& GetText() const { return m_Text; }
  void SetText(std::string text);
  // The height of a line in scene units.
  float GetSize() const { return m_Size; }
  void SetSize(float size);
  FontStyle GetStyle() const { return m_Style; }
  void SetStyle(FontStyle style);
  Color GetColor() const { return m_Color; }
  void SetColor(Color color);
  void SetAlignment(TextAlignment alignment);

  Bounds GetBounds() const override;
  const Mesh* GetDrawnMesh() const override;

 private:
  template <class T>
  void Set(T& member, T value);
  const TextLayout& GetLayout() const;
  void Draw(int emPixels);

  std::string m_Text;
  float m_Size = 1;
  FontStyle m_Style = FontStyle::Bold;
  Color m_Color;
  TextAlignment m_Alignment = TextAlignment::Center;
  // Lines are broken at this width; 0 for never.
  float m_Width = 0;
  // Both are made when they are needed.
  mutable TextLayout m_Layout;
  mutable bool m_HasLayout = false;
  AssetHandle<Mesh> m_Mesh;
  // The size that the letters are drawn at; 0 when the mesh is out of date.
  int m_EmPixels = 0;
};

}  // namespace Engine
