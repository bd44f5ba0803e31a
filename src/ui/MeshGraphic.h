#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/ILayoutElement.h"
#include "ui/ListPool.h"

namespace KippoUI {

enum class MeshGraphicColorMode {
  // All of it in the graphic's colour.
  Color = 0,
  // In the mesh's own colours; white where it has none.
  VertexColor = 1,
};

// Which edges of the mesh's box lie on those of the rectangle. With None, the mesh's origin lies in the
// middle.
enum class MeshGraphicAlignMode {
  None = 0,
  UpperLeft = 1,
  UpperCenter = 2,
  UpperRight = 3,
  MiddleLeft = 4,
  MiddleCenter = 5,
  MiddleRight = 6,
  LowerLeft = 7,
  LowerCenter = 8,
  LowerRight = 9
};

// How the mesh's box is fitted to the rectangle. Along an axis that is not fitted, it has its natural size.
enum class MeshGraphicScaleMode {
  None = 0,
  AspectFill = 1,
  AspectFit = 2,
  Fill = 3,
  FillHorizontal = 4,
  FillVertical = 5
};

// Shows a mesh in a canvas:
//
//   KippoUI.MeshGraphic: {Mesh: pictures/ui/close-button.svg, ColorMode: VertexColor, PixelsPerUnit: 100}
//
// It keeps the vertices that it has placed until one of its own settings changes. After a change of its
// colour or of its rectangle, call RebuildMesh.
class MeshGraphic final : public Engine::Graphic, public virtual Engine::ILayoutElement {
 public:
  static void Declare(Engine::ClassBuilder& c);
  ~MeshGraphic() override;

  Engine::Mesh* GetMesh() const { return m_Mesh.Get(); }
  void SetMesh(Engine::Mesh* mesh);
  // Its natural size: units of the canvas for each unit of the mesh. It is 0 until it is set.
  int GetPixelsPerUnit() const { return m_PixelsPerUnit; }
  void SetPixelsPerUnit(int pixelsPerUnit);
  MeshGraphicColorMode GetColorMode() const { return m_ColorMode; }
  void SetColorMode(MeshGraphicColorMode mode);
  MeshGraphicAlignMode GetAlignMode() const { return m_AlignMode; }
  void SetAlignMode(MeshGraphicAlignMode mode);
  MeshGraphicScaleMode GetScaleMode() const { return m_ScaleMode; }
  void SetScaleMode(MeshGraphicScaleMode mode);

  // Has the mesh placed anew for the next picture.
  void RebuildMesh();

  // It prefers its natural size, and needs it if it is not scaled.
  Engine::LayoutSize GetLayoutSize(Engine::LayoutAxis axis) const override;
  int GetLayoutPriority() const override { return m_LayoutPriority; }

 protected:
  void Build(const Engine::Rect& rect, Engine::VertexList& vertices) override;

 private:
  Engine::Vector2 GetScale(const Engine::Rect& rect, Engine::Vector2 size) const;
  Engine::Vector2 GetOffset(const Engine::Rect& rect, Engine::Vector2 center, Engine::Vector2 size) const;
  void FillCaches(const Engine::Rect& rect, const Engine::Mesh& mesh);

  Engine::AssetHandle<Engine::Mesh> m_Mesh;
  int m_PixelsPerUnit = 0;
  MeshGraphicColorMode m_ColorMode = MeshGraphicColorMode::Color;
  MeshGraphicAlignMode m_AlignMode = MeshGraphicAlignMode::None;
  MeshGraphicScaleMode m_ScaleMode = MeshGraphicScaleMode::None;
  ListPool<uint32_t>::List m_CachedIndices = ListPool<uint32_t>::Get();
  ListPool<Engine::UIVertex>::List m_CachedVertices = ListPool<Engine::UIVertex>::Get();
  int m_LayoutPriority = 0;
};

}  // namespace KippoUI

template <>
struct Engine::EnumNames<KippoUI::MeshGraphicColorMode> {
  using Mode = KippoUI::MeshGraphicColorMode;
  static constexpr std::pair<std::string_view, Mode> Values[] = {{"Color", Mode::Color},
                                                                 {"VertexColor", Mode::VertexColor}};
};
template <>
struct Engine::EnumNames<KippoUI::MeshGraphicAlignMode> {
  using Mode = KippoUI::MeshGraphicAlignMode;
  static constexpr std::pair<std::string_view, Mode> Values[] = {{"None", Mode::None},
                                                                 {"UpperLeft", Mode::UpperLeft},
                                                                 {"UpperCenter", Mode::UpperCenter},
                                                                 {"UpperRight", Mode::UpperRight},
                                                                 {"MiddleLeft", Mode::MiddleLeft},
                                                                 {"MiddleCenter", Mode::MiddleCenter},
                                                                 {"MiddleRight", Mode::MiddleRight},
                                                                 {"LowerLeft", Mode::LowerLeft},
                                                                 {"LowerCenter", Mode::LowerCenter},
                                                                 {"LowerRight", Mode::LowerRight}};
};
template <>
struct Engine::EnumNames<KippoUI::MeshGraphicScaleMode> {
  using Mode = KippoUI::MeshGraphicScaleMode;
  static constexpr std::pair<std::string_view, Mode> Values[] = {
      {"None", Mode::None}, {"AspectFill", Mode::AspectFill},         {"AspectFit", Mode::AspectFit},
      {"Fill", Mode::Fill}, {"FillHorizontal", Mode::FillHorizontal}, {"FillVertical", Mode::FillVertical}};
};
