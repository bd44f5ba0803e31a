#include "playset/utils/UtilityExtensions.h"

#include <optional>

#include "engine/drawing/Renderer.h"

using namespace Engine;

namespace KippoPlayset::Utils {

namespace UtilityExtensions {

Bounds CalculateRendererBounds(const SceneObject& object) {
  std::optional<Bounds> all;
  for (const Engine::Renderer* renderer : object.GetComponentsInChildren<Engine::Renderer>()) {
    Bounds box = renderer->GetBounds();
    if (box.Extents == Vector3()) box.Center = renderer->GetTransform().GetPosition();
    if (!all) all = box;
    all->Encapsulate(box);
  }
  return all.value_or(Bounds{object.GetTransform().GetPosition(), {}});
}

bool Intersects2D(const Bounds& a, const Bounds& b) {
  return a.Intersects({{b.Center.XY(), a.Center.Z}, b.Extents});
}

bool Contains2D(const Bounds& box, Vector2 point) { return box.Contains({point, box.Center.Z}); }

bool Contains2D(const Bounds& box, const Bounds& other) {
  return Contains2D(box, other.Min().XY()) && Contains2D(box, other.Max().XY());
}

bool ClipSegment(const Bounds& box, Vector2& p0, Vector2& p1) {
  // Each pair of edges narrows the range of the segment's parameter.
  Vector2 way = p1 - p0;
  float enter = 0, leave = 1;
  auto narrow = [&](float start, float step, float min, float max) {
    if (step == 0) return min <= start && start <= max;
    float a = (min - start) / step, b = (max - start) / step;
    enter = std::max(enter, std::min(a, b));
    leave = std::min(leave, std::max(a, b));
    return enter <= leave;
  };
  if (!narrow(p0.X, way.X, box.Min().X, box.Max().X) || !narrow(p0.Y, way.Y, box.Min().Y, box.Max().Y))
    return false;
  p1 = p0 + way * leave;
  p0 += way * enter;
  return true;
}

Vector2 RotateAroundZ(Vector2 point, Vector2 pivot, float degrees) {
  return pivot + (Quaternion::FromAxis({0, 0, 1}, degrees) * Vector3(point - pivot)).XY();
}

void MatchBounds(Transform& target, Transform& source) {
  Quaternion turn = source.GetRotation();
  source.SetRotation({});
  Vector3 wanted = CalculateRendererBounds(source.GetSceneObject()).Size();
  source.SetRotation(turn);

  target.SetLocalScale(Vector3::One());
  target.SetRotation({});
  Vector3 size = CalculateRendererBounds(target.GetSceneObject()).Size();
  target.SetLocalScale(Vector2(size.X > 0 ? wanted.X / size.X : 1, size.Y > 0 ? wanted.Y / size.Y : 1));

  Vector3 middle = CalculateRendererBounds(target.GetSceneObject()).Center;
  target.RotateAround(middle, {0, 0, 1}, source.GetAngle());
  target.SetPosition(target.GetPosition() + CalculateRendererBounds(source.GetSceneObject()).Center - middle);
}

float Area(const Engine::Mesh& mesh, const Matrix4& placement) {
  if (!mesh.IsDrawable()) return 0;
  auto corner = [&](size_t i) { return placement.Point(mesh.GetPositions()[mesh.GetIndices()[i]]); };
  float area = 0;
  for (size_t i = 0; i + 2 < mesh.GetIndices().size(); i += 3)
    area += Vector3::Cross(corner(i + 1) - corner(i), corner(i + 2) - corner(i)).Length() / 2;
  return area;
}

}  // namespace UtilityExtensions

}  // namespace KippoPlayset::Utils
