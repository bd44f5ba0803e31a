#pragma once

#include <string>

#include "engine/core/Fields.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Renderer.h"

namespace Engine {

enum class TextAlignment { Left, Center, Right };
template <>
struct EnumNames<TextAlignment> {
  static constexpr std::pair<std::string_view, TextAlignment> Values[] = {
      {"Left", TextAlignment::Left}, {"Center", TextAlignment::Center}, {"Right", TextAlignment::Right}};
};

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
  Color GetColor() const { return m_Color; }
  void SetColor(Color color);
  TextAlignment GetAlignment() const { return m_Alignment; }
  void SetAlignment(TextAlignment alignment);
  // Lines are broken at this width; 0 for never.
  float GetWidth() const { return m_Width; }
  void SetWidth(float width);

  Bounds GetBounds() const override;
  const Mesh* GetDrawnMesh() const override;

 private:
  std::string m_Text;
  float m_Size = 1;
  Color m_Color;
  TextAlignment m_Alignment = TextAlignment::Center;
  float m_Width = 0;
  mutable AssetHandle<Mesh> m_Mesh;
  mutable bool m_IsStale = true;
};

}  // namespace Engine
