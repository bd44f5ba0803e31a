#pragma once

#include "engine/drawing/Mesh.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace KippoPlayset::Utils {

// Flat geometry for playsets.
namespace UtilityExtensions {

// The box in the scene around all renderers on the object and below; without any, its own place.
Engine::Bounds CalculateRendererBounds(const Engine::SceneObject& object);

// These three ignore z.
bool Intersects2D(const Engine::Bounds& a, const Engine::Bounds& b);
bool Contains2D(const Engine::Bounds& box, Engine::Vector2 point);
bool Contains2D(const Engine::Bounds& box, const Engine::Bounds& other);

// Line clipping: shortens the segment to its part within the box. False, and nothing changed, when it has
// none.
bool ClipSegment(const Engine::Bounds& box, Engine::Vector2& p0, Engine::Vector2& p1);

Engine::Vector2 RotateAroundZ(Engine::Vector2 point, Engine::Vector2 pivot, float degrees);

// Scales, turns and moves the target until the box of its renderers covers that of the source's.
void MatchBounds(Engine::Transform& target, Engine::Transform& source);

// Of all its triangles, placed by the matrix.
float Area(const Engine::Mesh& mesh, const Engine::Matrix4& placement = {});

}  // namespace UtilityExtensions

}  // namespace KippoPlayset::Utils
