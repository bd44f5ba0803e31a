/*
 * Geometry helpers that keep no state of their own. The box functions gather bounds from renderers
 * or animation frames, in the scene or in the space of a chosen transform. Line clipping sorts the
 * ends of a segment by the sides of the box they lie beyond, and cuts them at its edges until they
 * are inside. The rest places transforms by their parent or by measured boxes, orders children,
 * sets layers and adds up the areas of triangles.
 */
#include "playset/utils/UtilityExtensions.h"

#include <stdexcept>

#include "mesh/MeshAnimator.h"
#include "mesh/MeshAnimatorMultiplexer.h"
#include "mesh/animations/MeshAnimation.h"

using namespace Engine;

namespace KippoPlayset::Utils {

namespace UtilityExtensions {

namespace {

// Can only enlarge the box, so the caller has to start it at a real place. Without an animation it
// stays as it is.
void EncapsulateFrames(Bounds& box, const KippoMesh::MeshAnimator& animator) {
  const KippoMesh::MeshAnimation* animation = animator.GetAnimation();
  if (!animation) return;
  for (const KippoMesh::MeshAnimationFrame& frame : animation->GetFrames())
    for (const AssetHandle<Engine::Mesh>& mesh : frame.Meshes)
      if (mesh) box.Encapsulate(mesh->GetBounds().Transformed(animator.GetTransform().GetMatrix()));
}

}  // namespace

// ---- Boxes ----

Bounds CalculateLocalMeshBounds2D(const SceneObject& object, const Transform* relativeTo) {
  const Transform& space = relativeTo ? *relativeTo : object.GetTransform();
  std::optional<Bounds> all;
  object.VisitComponentsInChildren<MeshRenderer>(false, [&](const MeshRenderer& renderer) {
    Bounds box = CalcLocalMeshBounds2D(renderer, &space);
    // Starts with the first box rather than an empty one, which would draw the origin into the
    // result.
    if (!all) all = box;
    all->Encapsulate(box);
    // Lets the visit go on to the next renderer.
    return false;
  });
  return all.value_or(Bounds{space.PointFromScene(object.GetTransform().GetPosition()), {}});
}

Bounds CalcLocalMeshBounds2D(const MeshRenderer& renderer, const Transform* relativeTo) {
  const Transform& own = renderer.GetTransform();
  const Transform& space = relativeTo ? *relativeTo : own;
  const Engine::Mesh* mesh = renderer.GetMesh();
  if (!mesh) return {space.PointFromScene(own.GetPosition()), {}};
  // Flattened before it is transformed, so the depth of the mesh does not widen the box when the
  // object is tilted. The matrices apply from right to left: from the mesh to the scene, then into
  // the chosen space.
  return FlattenBounds(mesh->GetBounds(), mesh->GetBounds().Center.Z)
      .Transformed(space.GetInverseMatrix() * own.GetMatrix());
}

Bounds CalcFullBounds(const KippoMesh::MeshAnimator& animator) {
  Bounds box{animator.GetTransform().GetPosition(), {}};
  EncapsulateFrames(box, animator);
  return box;
}

Bounds CalcFullBounds(KippoMesh::MeshAnimatorMultiplexer& multiplexer) {
  Bounds box{multiplexer.GetTransform().GetPosition(), {}};
  for (const Ref<KippoMesh::MeshAnimator>& animator : multiplexer.GetAnimators())
    if (animator) EncapsulateFrames(box, *animator);
  return box;
}

Bounds BoundsAtZ(const Camera& camera, float z) {
  // Measured along z alone, which fits a camera that looks along z: from -10 to a z of 0 it is 10.
  float distance = z - camera.GetTransform().GetPosition().Z;
  Bounds box{camera.ViewportToScene({0, 0, distance}), {}};
  box.Encapsulate(camera.ViewportToScene({1, 1, distance}));
  return box;
}

Bounds FlattenBounds(const Bounds& box, float z) { return {{box.Center.XY(), z}, box.Extents.XY()}; }

bool Intersects2D(const Bounds& a, const Bounds& b) {
  // Moves b to the middle depth of a, so the z ranges overlap whatever they were.
  return a.Intersects({{b.Center.XY(), a.Center.Z}, b.Extents});
}

bool Contains2D(const Bounds& box, Vector2 point) { return box.Contains({point, box.Center.Z}); }

bool Contains2D(const Bounds& box, const Bounds& other) {
  // Two opposite corners are enough, since both boxes lie along the axes.
  return Contains2D(box, other.Min().XY()) && Contains2D(box, other.Max().XY());
}

// ---- Line clipping ----

// The algorithm of Cohen and Sutherland.
bool ClipSegment(const Bounds& box, Vector2& p0, Vector2& p1) {
  // Works on copies, so the caller's points stay unchanged when nothing is left of the segment.
  Vector2 ends[] = {p0, p1};
  OutCode codes[] = {ComputeOutCode(p0, box), ComputeOutCode(p1, box)};
  for (int end = 0; end < 2; ++end) {
    for (int cuts = 0;; ++cuts) {
      // A shared flag means that both ends lie beyond the same side. It is tested again after a
      // cut, which may reveal a miss: with a box from -1 to 1, the segment from (-3, 0) to (0, 3)
      // is Left and Top, and the cut at x = -1 gives (-1, 2), which is Top as well.
      if (HasFlag(codes[0], codes[1])) return false;
      // One cut for each axis is all that it takes. Where the segment only grazes a corner, rounding may
      // leave the end just outside after that.
      if (codes[end] == Inside || cuts == 2) break;
      ends[end] = CalculateIntersection(box, codes[end], ends[0], ends[1]);
      codes[end] = ComputeOutCode(ends[end], box);
    }
    // Counts the end as done even if rounding left it just outside, so its leftover flag cannot
    // reject the segment while the other end is cut.
    codes[end] = Inside;
  }
  p0 = ends[0];
  p1 = ends[1];
  return true;
}

bool ClipLine2D(const Bounds& box, Vector3& p0, Vector3& p1) {
  Vector2 a = p0.XY(), b = p1.XY();
  if (!ClipSegment(box, a, b)) return false;
  p0 = {a, p0.Z};
  p1 = {b, p1.Z};
  return true;
}

OutCode ComputeOutCode(Vector2 point, const Bounds& box) {
  Vector3 min = box.Min(), max = box.Max();
  // One flag at most for each axis: left of the box and above it gives 1 + 8 = 9. A point on an
  // edge is inside.
  int code = point.X < min.X ? Left : point.X > max.X ? Right : Inside;
  code |= point.Y < min.Y ? Bottom : point.Y > max.Y ? Top : Inside;
  return static_cast<OutCode>(code);
}

Vector2 CalculateIntersection(const Bounds& box, OutCode clipTo, Vector2 p0, Vector2 p1) {
  Vector2 way = p1 - p0;
  // Divides by the height of the segment, so the ends must differ in y, and in x for the other
  // one. In ClipSegment they do, since one end is beyond the edge and the other is not.
  auto atHeight = [&](float y) { return Vector2(p0.X + way.X / way.Y * (y - p0.Y), y); };
  auto atWidth = [&](float x) { return Vector2(x, p0.Y + way.Y / way.X * (x - p0.X)); };
  if (HasFlag(clipTo, Top)) return atHeight(box.Max().Y);
  if (HasFlag(clipTo, Bottom)) return atHeight(box.Min().Y);
  if (HasFlag(clipTo, Right)) return atWidth(box.Max().X);
  if (HasFlag(clipTo, Left)) return atWidth(box.Min().X);
  throw std::out_of_range("clipTo = Inside");
}

// ---- Turning and placing ----

Vector3 RotateAround(Vector3 point, Vector3 pivot, const Quaternion& rotation) {
  return pivot + rotation * (point - pivot);
}

Vector3 RotateAroundZ(Vector3 point, Vector3 pivot, float degrees) {
  return RotateAround(point, pivot, Quaternion::FromAxis({0, 0, 1}, degrees));
}

Vector2 RotateAroundZ(Vector2 point, Vector2 pivot, float degrees) {
  return RotateAroundZ(Vector3(point), Vector3(pivot), degrees).XY();
}

Transform& AffixTo(Transform& transform, Transform* parent) {
  SceneObject& object = transform.GetSceneObject();
  object.SetParent(parent ? &parent->GetSceneObject() : nullptr);
  // Without a parent the local values are those in the scene, and clearing them would throw the
  // object to the origin.
  if (object.GetParent()) {
    transform.SetLocalPosition({});
    transform.SetLocalScale(Vector3::One());
    transform.SetLocalAngles({});
  }
  return transform;
}

void MatchBounds(Transform& target, Transform& source) {
  Quaternion turn = source.GetRotation();
  // Measured without its turn, because a box along the axes changes with it: 2 by 1 turned by 90
  // degrees would measure 1 by 2.
  source.SetRotation({});
  Vector3 wanted = CalculateRendererBounds(source.GetSceneObject()).Size();
  source.SetRotation(turn);

  // From scale 1 the ratio of the sizes is the scale itself: 4 wanted over 2 measured gives 2. A
  // side without extent keeps 1, which avoids a division by 0.
  target.SetLocalScale(Vector3::One());
  target.SetRotation({});
  Vector3 size = CalculateRendererBounds(target.GetSceneObject()).Size();
  target.SetLocalScale(Vector2(size.X > 0 ? wanted.X / size.X : 1, size.Y > 0 ? wanted.Y / size.Y : 1));

  // Measured anew, since scaling shifts the middle unless it is at the object's origin. Turning
  // about that point leaves it in place, so the last move is just the way to the middle of the
  // source, which has its turn back by now.
  Vector3 middle = CalculateRendererBounds(target.GetSceneObject()).Center;
  target.RotateAround(middle, {0, 0, 1}, source.GetAngle());
  target.SetPosition(target.GetPosition() + CalculateRendererBounds(source.GetSceneObject()).Center - middle);
}

void SortChildren(Transform& transform) {
  const SceneObject& parent = transform.GetSceneObject();
  std::vector<SceneObject*> children;
  // Collected first, because setting an index changes the order that is being read.
  for (size_t i = 0; i < parent.GetChildCount(); ++i) children.push_back(&parent.GetChild(i));
  std::ranges::stable_sort(children, {}, [](const SceneObject* child) { return child->GetName(); });
  // In rising order, so the children already placed stay in front.
  for (size_t i = 0; i < children.size(); ++i) children[i]->SetSiblingIndex(i);
}

void SetLayer(SceneObject& object, int layer, bool recursive) {
  object.SetLayer(layer);
  if (!recursive) return;
  for (size_t i = 0; i < object.GetChildCount(); ++i) SetLayer(object.GetChild(i), layer, true);
}

// ---- Renderers and meshes ----

MeshRenderer& AddDefaultRenderer(SceneObject& object, Engine::Mesh& primitive) {
  MeshRenderer& renderer = object.GetOrAddComponent<MeshRenderer>();
  if (!renderer.GetMesh()) renderer.SetMesh(&primitive);
  return renderer;
}

float Area(const Engine::Mesh& mesh, const Matrix4& placement) {
  if (!mesh.IsDrawable()) return 0;
  // Placed before it is measured, so scale counts: twice the width and height make four times the
  // area.
  auto vertex = [&](size_t i) { return placement.Point(mesh.GetPositions()[mesh.GetIndices()[i]]); };
  float area = 0;
  // Skips an incomplete last triangle. Adding to i, rather than subtracting from the unsigned
  // size, keeps an empty list from wrapping round.
  for (size_t i = 0; i + 2 < mesh.GetIndices().size(); i += 3)
    area += TriangleArea(vertex(i), vertex(i + 1), vertex(i + 2));
  return area;
}

float Area(const MeshRenderer& renderer) {
  return renderer.GetMesh() ? Area(*renderer.GetMesh(), renderer.GetTransform().GetMatrix()) : 0;
}

// The cross product is as long as the parallelogram is large: sides of 3 and 4 at a right angle
// give 12 / 2 = 6. The order of the corners does not matter.
float TriangleArea(Vector3 a, Vector3 b, Vector3 c) { return Vector3::Cross(b - a, c - a).Length() / 2; }

}  // namespace UtilityExtensions

}  // namespace KippoPlayset::Utils
