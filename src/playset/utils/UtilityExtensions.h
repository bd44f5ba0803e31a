#pragma once

#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "utils/components/RendererExtensions.h"

namespace KippoMesh {
class MeshAnimator;
class MeshAnimatorMultiplexer;
}  // namespace KippoMesh

namespace KippoPlayset::Utils {

// Flat geometry for playsets. What looks at an object takes in its active descendants as well.
namespace UtilityExtensions {

// ---- Boxes ----

// The box in the scene around all renderers of that kind; without any, the object's own place.
template <class T = Engine::Renderer>
Engine::Bounds CalculateRendererBounds(const Engine::SceneObject& object) {
  return KippoUtils::RendererExtensions::GetBounds<T>(object);
}
// The flat box around all meshes, in the space of another object or, without one, in the object's own. It
// does not change when both move together. A renderer without a mesh is the point where it is.
Engine::Bounds CalculateLocalMeshBounds2D(const Engine::SceneObject& object,
                                          const Engine::Transform* relativeTo = nullptr);
Engine::Bounds CalcLocalMeshBounds2D(const Engine::MeshRenderer& renderer,
                                     const Engine::Transform* relativeTo = nullptr);
// The box in the scene that holds the animator's place and every frame of its animation, not only the one
// that is shown.
Engine::Bounds CalcFullBounds(const KippoMesh::MeshAnimator& animator);
Engine::Bounds CalcFullBounds(KippoMesh::MeshAnimatorMultiplexer& multiplexer);
// What the camera shows of the scene at that z.
Engine::Bounds BoundsAtZ(const Engine::Camera& camera, float z);
Engine::Bounds FlattenBounds(const Engine::Bounds& box, float z);

// These ignore z.
bool Intersects2D(const Engine::Bounds& a, const Engine::Bounds& b);
bool Contains2D(const Engine::Bounds& box, Engine::Vector2 point);
inline bool Contains2D(const Engine::Bounds& box, Engine::Vector3 point) {
  return Contains2D(box, point.XY());
}
bool Contains2D(const Engine::Bounds& box, const Engine::Bounds& other);

// ---- Line clipping ----

// Shorten the segment to its part within the box. False, and nothing changed, when it has none.
bool ClipSegment(const Engine::Bounds& box, Engine::Vector2& p0, Engine::Vector2& p1);
// Keeps the z of both ends.
bool ClipLine2D(const Engine::Bounds& box, Engine::Vector3& p0, Engine::Vector3& p1);

// On which sides a point lies outside a box. The flags can be combined.
enum OutCode { Inside = 0, Left = 1, Right = 2, Bottom = 4, Top = 8 };
OutCode ComputeOutCode(Engine::Vector2 point, const Engine::Bounds& box);
// Where the line through both points crosses one edge of the box: the first in the code of Top, Bottom, Right
// and Left. Throws for Inside.
Engine::Vector2 CalculateIntersection(const Engine::Bounds& box, OutCode clipTo, Engine::Vector2 p0,
                                      Engine::Vector2 p1);

// ---- Turning and placing ----

Engine::Vector3 RotateAround(Engine::Vector3 point, Engine::Vector3 pivot,
                             const Engine::Quaternion& rotation);
Engine::Vector3 RotateAroundZ(Engine::Vector3 point, Engine::Vector3 pivot, float degrees);
Engine::Vector2 RotateAroundZ(Engine::Vector2 point, Engine::Vector2 pivot, float degrees);

// Puts it exactly where the parent is, with the parent's turn and scale. Null only takes it out of its
// parent.
Engine::Transform& AffixTo(Engine::Transform& transform, Engine::Transform* parent);
// Scales, turns and moves the target until the box of its renderers covers that of the source's.
void MatchBounds(Engine::Transform& target, Engine::Transform& source);
// By name; those of one name keep their order.
void SortChildren(Engine::Transform& transform);
// The object layer, which cameras and touches pick by. Recursive takes inactive objects below as well.
void SetLayer(Engine::SceneObject& object, int layer, bool recursive);

// ---- Renderers and meshes ----

// Makes sure that the object shows a mesh: its own, or else the given one, such as GetQuad() or GetDisc().
Engine::MeshRenderer& AddDefaultRenderer(Engine::SceneObject& object, Engine::Mesh& primitive);
// Whether a camera saw any renderer of that kind in the last frame.
template <class T = Engine::Renderer>
bool IsVisible(const Engine::SceneObject& object) {
  return object.VisitComponentsInChildren<T>(false, [](const T& renderer) { return renderer.IsVisible(); });
}

// Of all its triangles, placed by the matrix.
float Area(const Engine::Mesh& mesh, const Engine::Matrix4& placement = {});
// As it is in the scene; 0 without a mesh.
float Area(const Engine::MeshRenderer& renderer);
float TriangleArea(Engine::Vector3 a, Engine::Vector3 b, Engine::Vector3 c);

// ---- Flags and colours ----

constexpr bool HasFlag(int flags, int flag) { return (flags & flag) != 0; }
constexpr bool EqualTo(Engine::Color32 a, Engine::Color32 b) { return a == b; }

}  // namespace UtilityExtensions

}  // namespace KippoPlayset::Utils
