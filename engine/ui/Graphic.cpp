/*
 * Builds and keeps the mesh of something shown in a canvas, and decides where it can be pressed.
 * The mesh is made only when asked for: GetDrawnMesh calls Update, which returns early unless
 * Invalidate was called or the rectangle has changed. Otherwise the derived class fills a vertex
 * list through Build, the mesh effects on the object change it, and the result is copied into the
 * mesh.
 */
#include "engine/ui/Graphic.h"

#include <algorithm>
#include <vector>

#include "engine/assets/AssetStore.h"
#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/GraphicRaycaster.h"
#include "engine/ui/Mask.h"
#include "engine/ui/MeshEffect.h"
#include "engine/ui/RectTransform.h"

namespace Engine {

void Graphic::Declare(ClassBuilder& c) {
  Renderer::Declare(c);
  c.Field("Color", &Graphic::m_Color);
  c.Field("IsTouchTarget", &Graphic::m_IsTouchTarget);
}

void Graphic::SetColor(Color color) {
  // Derived classes write the colour into the vertices, so a new one costs a rebuild, and an equal
  // one is dropped.
  if (m_Color == color) return;
  m_Color = color;
  Invalidate();
}

RectTransform& Graphic::GetRectTransform() const { return RectTransform::Of(GetSceneObject()); }

bool Graphic::Contains(Vector3 point, float margin) const {
  const Transform& transform = GetTransform();
  // Nothing is left of it to press.
  if (Vector3 scale = transform.GetScale(); scale.X == 0 || scale.Y == 0) return false;
  Rect rect = GetRectTransform().GetRect();
  // With a margin of 0.25, a rectangle of 200 x 80 grows by 20 on each side, to 240 x 120.
  float more = std::min(rect.Width, rect.Height) * margin;
  rect = {rect.X - more, rect.Y - more, rect.Width + 2 * more, rect.Height + 2 * more};
  // The point gets the graphic's own Z, so only its X and Y count. In the object's own space the
  // rectangle is upright even if the object is turned.
  return rect.Contains(transform.PointFromScene({point.XY(), transform.GetPosition().Z}).XY());
}

bool Graphic::TakesPress(Vector3 point) const {
  if (!IsEnabled() || !m_IsTouchTarget) return false;
  // Each mask is asked for the mask above it in turn, so a point must lie in all of the nested
  // rectangles.
  for (const Graphic* graphic = this; graphic; graphic = graphic->GetMask())
    if (!graphic->Contains(point)) return false;
  return GraphicRaycaster::Reaches(GetSceneObject());
}

void Graphic::OnPresenceChanged(bool isPresent) {
  if (isPresent) GetRectTransform();
  Renderer::OnPresenceChanged(isPresent);
}

const Camera* Graphic::GetOnlyCamera() const {
  const Canvas* canvas = Canvas::Find(GetSceneObject());
  // Null outside of a canvas, and for a canvas with a target camera, which shows other things as
  // well.
  return canvas && !canvas->GetTargetCamera() ? &canvas->GetCamera() : nullptr;
}

float Graphic::GetOpacity() const {
  const Mask* mask = GetComponent<Mask>();
  // A mask can hide its own graphic, which then has no opacity whatever the groups say. TakesPress
  // does not look at opacity, so the graphic can still be pressed.
  if (mask && mask->IsEnabled() && !mask->IsGraphicShown()) return 0;
  return CanvasGroup::GetAlphaOf(GetSceneObject());
}

const Graphic* Graphic::GetMask() const { return Mask::FindGraphicAbove(GetSceneObject()); }

void Graphic::Update() {
  Rect rect = GetRectTransform().GetRect();
  if (!m_IsStale && rect == m_BuiltRect) return;
  // Cleared before Build, so that an Invalidate during the building is kept for the next picture.
  m_IsStale = false;
  m_BuiltRect = rect;
  // Shared by all graphics, so that one that changes in every frame allocates nothing.
  static VertexList list;
  static std::vector<Vector3> positions;
  static std::vector<Color32> colors;
  static std::vector<Vector2> coordinates;
  // The shared lists still hold what the last graphic left in them.
  list.Clear();
  Build(rect, list);
  // Effects run in the order of the components, each on what the one before it made of the list.
  for (const auto& component : GetSceneObject().GetComponentList())
    if (auto* effect = Cast<MeshEffect>(component.get());
        effect && effect->IsEnabled() && !effect->IsBeingDestroyed())
      effect->Modify(rect, list);
  positions.clear();
  colors.clear();
  coordinates.clear();
  for (const UIVertex& vertex : list.Vertices) {
    positions.push_back(vertex.Position);
    colors.push_back(vertex.Color);
    coordinates.push_back(vertex.TextureCoordinate);
  }
  // The mesh is made once and then filled again, even with nothing. The first Update always gets
  // here because m_IsStale starts as true, and GetDrawnMesh relies on that when it uses
  // m_BuiltMesh without a test.
  if (!m_BuiltMesh) m_BuiltMesh = &AssetStore::Get().Create<Mesh>("Graphic");
  m_BuiltMesh->Assign(positions, colors, coordinates, list.Indices);
}

const Mesh* Graphic::GetDrawnMesh() const {
  // Building is no change that anybody could notice.
  const_cast<Graphic*>(this)->Update();
  return m_BuiltMesh->GetIndices().empty() ? nullptr : m_BuiltMesh.Get();
}

Bounds Graphic::GetBounds() const {
  const Mesh* mesh = GetDrawnMesh();
  // With nothing to draw, the bounds shrink to a point at the object's position.
  return mesh ? mesh->GetBounds().Transformed(GetTransform().GetMatrix())
              : Bounds{GetTransform().GetPosition(), {}};
}

}  // namespace Engine
