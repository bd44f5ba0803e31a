#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Queries.h"
#include "playsets/kestrow/common/helpers/Directions.h"

namespace Engine {
class Camera;
}

namespace Kestrow::Driving {

inline Engine::Vector3 GetBottomCenter(const Engine::Bounds& bounds) {
  return {bounds.Center.X, bounds.Min().Y, bounds.Center.Z};
}

// What the camera shows of the scene at that depth.
Engine::Bounds GetViewAt(const Engine::Camera& camera, float z);
// The first road straight below a point.
Engine::RayHit FindRoadBelow(Engine::Vector2 point);
// How fast two colliders ran into each other. The speed along the surface does not count: a wheel that rolls
// over a crest at full speed touches down softly.
float GetImpactSpeed(const Engine::Collision& collision);
// From the left to the right end of the road. None until a trip has been built and measured.
std::optional<Engine::Bounds> FindRoadBounds();

}  // namespace Kestrow::Driving
