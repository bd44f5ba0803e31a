/*
 * Tells wheels and bodies by the layer of the collider's own object, and derives the direction of
 * a surface from the contact normals.
 */
#include "playsets/kestrow/road/stunts/VehicleContact.h"

#include "playsets/kestrow/LayerMask.h"

using namespace Engine;

namespace Kestrow::Terrain::VehicleContact {

bool IsWheel(const Collider& collider) {
  return collider.GetSceneObject().GetLayer() == LayerMask::NameToLayer("VehicleWheel");
}

bool IsBody(const Collider& collider) {
  return collider.GetSceneObject().GetLayer() == LayerMask::NameToLayer("VehicleBody");
}

Vector2 GetTangent(const Collision& collision) {
  Vector2 normal;
  for (const ContactPoint& contact : collision.Contacts)
    normal += contact.Normal / static_cast<float>(collision.Contacts.size());
  // A quarter turn of the mean normal: (0, -1) becomes (1, 0).
  return {-normal.Y, normal.X};
}

}  // namespace Kestrow::Terrain::VehicleContact
