/*
 * Finds out whether something drawn after an object covers it at a point of the screen. The
 * constructor fills the drawing system's render queue for the camera and remembers where the
 * object's last entry ends. IsOccluded then asks the entries behind that index, first by their box
 * and then triangle by triangle. The index belongs to that shared queue, so it means nothing once
 * the queue is filled anew.
 */
#include "engine/drawing/Occlusion.h"

#include <algorithm>
#include <optional>

#include "engine/drawing/Camera.h"
#include "engine/drawing/DrawingSystem.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Paint.h"
#include "engine/scene/Transform.h"

namespace Engine {
namespace {

constexpr float MinOpacity = 0.5f;

// The point lies on the same side of all three edges. Either winding will do, and points on an
// edge count as inside.
bool IsInTriangle(Vector2 point, Vector2 a, Vector2 b, Vector2 c) {
  auto side = [&](Vector2 from, Vector2 to) {
    const Vector2 edge = to - from, way = point - from;
    return Vector2::Cross(edge, way);
  };
  const float ab = side(a, b), bc = side(b, c), ca = side(c, a);
  return (ab >= 0 && bc >= 0 && ca >= 0) || (ab <= 0 && bc <= 0 && ca <= 0);
}

// The point in the space that the matrix leads from. None if that is scaled flat.
std::optional<Vector2> ToLocal(const Matrix4& matrix, Vector2 point) {
  // The point is x * right + y * up from the origin of the matrix, solved with cross products.
  // With right (2, 0), up (0, 4) and way (1, 2), the area is 8 and both results are 4 / 8 = 0.5.
  const Vector2 right = matrix.Vector({1, 0, 0}).XY(), up = matrix.Vector({0, 1, 0}).XY();
  const Vector2 way = point - matrix.Translation().XY();
  const float area = Vector2::Cross(right, up);
  if (area == 0) return {};
  return Vector2(Vector2::Cross(way, up), Vector2::Cross(right, way)) / area;
}

// How much light a mesh without pieces lets through at a point of its own space, from 0 to 1.
float GetClearness(const Mesh& mesh, Vector2 point, float opacity) {
  // The centre's depth is put in, so that only x and y decide.
  if (!mesh.GetBounds().Contains({point, mesh.GetBounds().Center.Z})) return 1;
  const auto& positions = mesh.GetPositions();
  const auto& colors = mesh.GetColors();
  const auto& indices = mesh.GetIndices();
  auto vertex = [&](size_t i) { return positions[indices[i]].XY(); };
  float clearness = 1;
  // Each triangle over the point takes its share: two with an alpha of 0.5 let 0.25 through. The
  // alpha is that of the first corner, not interpolated.
  for (size_t i = 0; i + 2 < indices.size(); i += 3)
    if (IsInTriangle(point, vertex(i), vertex(i + 1), vertex(i + 2)))
      clearness *= 1 - opacity * (colors.empty() ? 1 : Color(colors[indices[i]]).A);
  return clearness;
}

float GetOpacity(const Mesh& mesh, const Matrix4& placement, Vector2 scenePoint) {
  const std::optional<Vector2> point = ToLocal(placement, scenePoint);
  if (!point) return 0;
  if (mesh.GetPieces().empty()) return 1 - GetClearness(mesh, *point, 1);
  // Pieces multiply like triangles do; one that is scaled flat covers nothing and is left out.
  float clearness = 1;
  for (const Mesh::Piece& piece : mesh.GetPieces())
    if (const std::optional<Vector2> inner = ToLocal(piece.GetMatrix(), *point))
      clearness *= GetClearness(*piece.Shape, *inner, piece.Opacity);
  return 1 - clearness;
}

float GetOpacity(const Renderer& renderer, Vector2 point) {
  const Mesh* mesh = renderer.GetDrawnMesh();
  // An ordinary mesh must be drawable here, because GetClearness looks up positions by index
  // unchecked.
  return mesh && mesh->IsDrawable() ? GetOpacity(*mesh, renderer.GetTransform().GetMatrix(), point) : 0;
}

bool IsHiding(const Renderer& renderer, Vector2 point) {
  const Paint paint(renderer);
  const Color* tint = paint.FindColor("Color");
  const float opacity = (tint ? tint->A : 1) * paint.GetOpacity();
  // The mesh can only lower the opacity, so a renderer below the limit is done before its
  // triangles are searched.
  if (paint.GetShader() != "VertexColor" || opacity < MinOpacity) return false;
  // One mask in the chain without any opacity at the point is enough to show nothing there.
  for (const Renderer* mask = renderer.GetMask(); mask; mask = mask->GetMask())
    if (GetOpacity(*mask, point) == 0) return false;
  // For example, a tint of 0.8 and a renderer's 0.9 make 0.72; over a mesh of 0.6 that is 0.43,
  // which hides nothing.
  return opacity * GetOpacity(renderer, point) >= MinOpacity;
}

}  // namespace

Occlusion::Occlusion(const SceneObject& object, const Camera& camera) : m_Camera(camera) {
  DrawingSystem& drawing = DrawingSystem::Get();
  for (DrawingSystem::RendererItem& item : drawing.m_RendererItems) drawing.Refresh(item);
  drawing.FillRenderQueue(camera);
  // The last match wins: with entries 1 and 3 of five, m_InFront is 4 and only entry 4 is asked.
  // It stays 0 when nothing matches, and then all are asked.
  for (size_t i = 0; i < drawing.m_RenderQueue.size(); ++i)
    if (const SceneObject* shown = drawing.m_RenderQueue[i].Item->Object;
        shown == &object || shown->IsBelow(object))
      m_InFront = i + 1;
}

bool Occlusion::IsOccluded(Vector2 screenPoint) const {
  const auto& queue = DrawingSystem::Get().m_RenderQueue;
  // Each picture is asked where the line of sight meets its plane.
  const Ray sight = m_Camera.ScreenToRay(screenPoint);
  return std::any_of(queue.begin() + static_cast<ptrdiff_t>(m_InFront), queue.end(), [&](const auto& entry) {
    const Bounds& box = entry.Item->Box;
    // From z = -10 with a direction of z = 1, a box centred at z = 5 is met after 15 steps. The
    // direction's z must not be 0.
    const Vector2 point =
        (sight.Origin + sight.Direction * ((box.Center.Z - sight.Origin.Z) / sight.Direction.Z)).XY();
    return box.Contains({point, box.Center.Z}) && IsHiding(*entry.Item->Renderer, point);
  });
}

}  // namespace Engine
