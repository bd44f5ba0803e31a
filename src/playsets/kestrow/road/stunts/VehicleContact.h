#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"

// What the things on the road ask about whatever meets them.
namespace Kestrow::Terrain::VehicleContact {

bool IsWheel(const Engine::Collider& collider);
bool IsBody(const Engine::Collider& collider);

// Along the surface, to the right for something that lies on top. It is the mean of the contacts, so it is
// shorter than 1 where they differ.
Engine::Vector2 GetTangent(const Engine::Collision& collision);

}  // namespace Kestrow::Terrain::VehicleContact
