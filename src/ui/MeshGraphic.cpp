/*
 * Turns a mesh into canvas vertices, scaled and aligned to the graphic's rectangle. A setter that
 * changes a value calls RebuildMesh, which empties the two cached lists and invalidates the
 * graphic; the next Build finds them empty, has FillCaches place the mesh and copies the result
 * out. As long as both lists have content, Build doesn't look at the rectangle or the colour
 * again.
 */
#include "ui/MeshGraphic.h"

using namespace Engine;

namespace KippoUI {

void MeshGraphic::Declare(ClassBuilder& c) {
  Graphic::Declare(c);
  c.Field("Mesh", &MeshGraphic::m_Mesh);
  c.Field("PixelsPerUnit", &MeshGraphic::m_PixelsPerUnit);
  c.Field("ColorMode", &MeshGraphic::m_ColorMode);
  c.Field("AlignMode", &MeshGraphic::m_AlignMode);
  c.Field("ScaleMode", &MeshGraphic::m_ScaleMode);
  c.Field("LayoutPriority", &MeshGraphic::m_LayoutPriority);
}

// Put clears the lists but keeps their memory for the next borrower. The vertex list goes to the
// same pool that ShapeGraphic and ShapeOutline borrow from.
MeshGraphic::~MeshGraphic() {
  ListPool<uint32_t>::Put(m_CachedIndices);
  ListPool<UIVertex>::Put(m_CachedVertices);
}

void MeshGraphic::SetMesh(Mesh* mesh) {
  if (GetMesh() == mesh) return;
  m_Mesh = mesh;
  RebuildMesh();
}
void MeshGraphic::SetPixelsPerUnit(int pixelsPerUnit) {
  if (std::exchange(m_PixelsPerUnit, pixelsPerUnit) != pixelsPerUnit) RebuildMesh();
}
void MeshGraphic::SetColorMode(MeshGraphicColorMode mode) {
  if (std::exchange(m_ColorMode, mode) != mode) RebuildMesh();
}
void MeshGraphic::SetAlignMode(MeshGraphicAlignMode mode) {
  if (std::exchange(m_AlignMode, mode) != mode) RebuildMesh();
}
void MeshGraphic::SetScaleMode(MeshGraphicScaleMode mode) {
  if (std::exchange(m_ScaleMode, mode) != mode) RebuildMesh();
}

void MeshGraphic::RebuildMesh() {
  m_CachedIndices->clear();
  m_CachedVertices->clear();
  Invalidate();
}

LayoutSize MeshGraphic::GetLayoutSize(LayoutAxis axis) const {
  Vector3 box = m_Mesh ? m_Mesh->GetBounds().Size() : Vector3();
  float length = axis == LayoutAxis::Horizontal ? box.X : box.Y;
  // Without a mesh, or with a box that is flat along this axis, the result is -1 instead of a
  // size. A box 2 units wide at 100 pixels per unit prefers 200.
  float preferred = length > 0 ? length * static_cast<float>(m_PixelsPerUnit) : -1;
  return {m_ScaleMode == MeshGraphicScaleMode::None ? preferred : -1, preferred, 1};
}

void MeshGraphic::Build(const Rect& rect, VertexList& vertices) {
  const Mesh* mesh = GetMesh();
  if (!mesh || !mesh->IsDrawable()) return;
  if (m_CachedIndices->empty() || m_CachedVertices->empty()) FillCaches(rect, *mesh);
  vertices.Vertices = *m_CachedVertices;
  vertices.Indices = *m_CachedIndices;
}

void MeshGraphic::FillCaches(const Rect& rect, const Mesh& mesh) {
  const Bounds& box = mesh.GetBounds();
  // The sum is infinite or NaN as soon as one of its parts is, so one test covers both axes. The
  // caches then stay empty and the next Build tries again.
  Vector2 scale = GetScale(rect, box.Size().XY());
  // A box without width or height cannot be made to fill anything.
  if (!std::isfinite(scale.X + scale.Y)) return;
  // Centre and size are scaled first, so that GetOffset works in canvas units throughout.
  Vector2 offset = GetOffset(rect, box.Center.XY() * scale, box.Size().XY() * scale);
  const auto& positions = mesh.GetPositions();
  const auto& colors = mesh.GetColors();
  const auto& coordinates = mesh.GetTextureCoordinates();
  Color32 ownColor = GetColor();
  for (size_t i = 0; i < positions.size(); ++i) {
    UIVertex& vertex = m_CachedVertices->emplace_back();
    vertex.Position = positions[i].XY() * scale + offset;
    if (m_ColorMode != MeshGraphicColorMode::VertexColor)
      vertex.Color = ownColor;
    else if (i < colors.size())
      vertex.Color = colors[i];
    // Meshes may have fewer colours or texture coordinates than positions; the vertices beyond
    // their end keep the defaults of UIVertex.
    if (i < coordinates.size()) vertex.TextureCoordinate = coordinates[i];
  }
  *m_CachedIndices = mesh.GetIndices();
}

Vector2 MeshGraphic::GetScale(const Rect& rect, Vector2 size) const {
  auto natural = static_cast<float>(m_PixelsPerUnit);
  // The factors that make the box exactly as wide and as high as the rectangle. For a box of 2 x 2
  // in 200 x 100 they are 100 and 50: AspectFill takes 100 and overflows in height, AspectFit
  // takes 50 and leaves room at the sides.
  float x = rect.Width / size.X, y = rect.Height / size.Y;
  switch (m_ScaleMode) {
    case MeshGraphicScaleMode::None:
      return {natural, natural};
    case MeshGraphicScaleMode::AspectFill:
      return {std::max(x, y), std::max(x, y)};
    case MeshGraphicScaleMode::AspectFit:
      return {std::min(x, y), std::min(x, y)};
    case MeshGraphicScaleMode::Fill:
      return {x, y};
    case MeshGraphicScaleMode::FillHorizontal:
      return {x, natural};
    case MeshGraphicScaleMode::FillVertical:
      return {natural, y};
  }
  return {1, 1};
}

Vector2 MeshGraphic::GetOffset(const Rect& rect, Vector2 center, Vector2 size) const {
  if (m_AlignMode == MeshGraphicAlignMode::None) return rect.Center();
  // The modes run through three rows of three, from the upper left.
  int index = static_cast<int>(m_AlignMode) - 1;
  // Each part is -1, 0 or 1, with y pointing up: UpperLeft has index 0 and gives (-1, 1),
  // LowerCenter has index 7 and gives (0, -1). A value outside the enum is centred.
  Vector2 side = index >= 0 && index < 9
                     ? Vector2(static_cast<float>(index % 3 - 1), static_cast<float>(1 - index / 3))
                     : Vector2();
  // Centres the box, then moves it by half of the spare room. A box 100 wide in a rectangle of 200
  // moves by 50, so that the edges meet; one that is too large has negative room and still lines
  // up.
  return rect.Center() - center + side * (rect.Size() - size) / 2;
}

}  // namespace KippoUI

ENGINE_CLASS(KippoUI::MeshGraphic)
