#include "engine/ui/Graphic.h"

#include <algorithm>
#include <utility>

#include "engine/assets/AssetStore.h"
#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace Engine {

void Graphic::Declare(ClassBuilder& c) {
  Renderer::Declare(c);
  c.Field("Color", &Graphic::m_Color);
  c.Field("IsTouchTarget", &Graphic::m_IsTouchTarget);
}

void Graphic::SetColor(Color color) {
  if (m_Color == color) return;
  m_Color = color;
  Invalidate();
}

RectTransform& Graphic::GetRectTransform() const { return RectTransform::Of(GetSceneObject()); }

bool Graphic::Contains(Vector3 point, float margin) const {
  const Transform& transform = GetTransform();
  Rect rect = GetRectTransform().GetRect();
  float more = std::min(rect.Width, rect.Height) * margin;
  rect = {rect.X - more, rect.Y - more, rect.Width + 2 * more, rect.Height + 2 * more};
  return rect.Contains(transform.PointFromScene({point.XY(), transform.GetPosition().Z}).XY());
}

void Graphic::OnPresenceChanged(bool isPresent) {
  if (isPresent) GetRectTransform();
  Renderer::OnPresenceChanged(isPresent);
}

const Camera* Graphic::GetOnlyCamera() const {
  const Canvas* canvas = Canvas::Find(GetSceneObject());
  return canvas && !canvas->GetTargetCamera() ? &canvas->GetCamera() : nullptr;
}

void Graphic::Update() {
  Rect rect = GetRectTransform().GetRect();
  if (!m_IsStale && rect == m_BuiltRect) return;
  m_IsStale = false;
  m_BuiltRect = rect;
  VertexList list;
  Build(rect, list);
  std::vector<Vector3> positions;
  std::vector<Color32> colors;
  std::vector<Vector2> coordinates;
  positions.reserve(list.Vertices.size());
  colors.reserve(list.Vertices.size());
  coordinates.reserve(list.Vertices.size());
  for (const UIVertex& vertex : list.Vertices) {
    positions.push_back(vertex.Position);
    colors.push_back(vertex.Color);
    coordinates.push_back(vertex.TextureCoordinate);
  }
  if (!m_BuiltMesh) m_BuiltMesh = &AssetStore::Get().Create<Mesh>("Graphic");
  m_BuiltMesh->SetPositions(std::move(positions));
  m_BuiltMesh->SetColors(std::move(colors));
  m_BuiltMesh->SetTextureCoordinates(std::move(coordinates));
  m_BuiltMesh->SetIndices(std::move(list.Indices));
}

const Mesh* Graphic::GetDrawnMesh() const {
  // Building is no change that anybody could notice.
  const_cast<Graphic*>(this)->Update();
  return m_BuiltMesh->GetIndices().empty() ? nullptr : m_BuiltMesh.Get();
}

Bounds Graphic::GetBounds() const {
  const Mesh* mesh = GetDrawnMesh();
  return mesh ? mesh->GetBounds().Moved(GetTransform().GetMatrix())
              : Bounds{GetTransform().GetPosition(), {}};
}

}  // namespace Engine
