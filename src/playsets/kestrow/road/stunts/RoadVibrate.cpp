/*
 * Vibrates the device once as a wheel's contact begins, not while it lasts; other colliders are
 * ignored.
 */
#include "playsets/kestrow/road/stunts/RoadVibrate.h"

#include "engine/device/Device.h"
#include "playsets/kestrow/road/stunts/VehicleContact.h"

namespace Kestrow::Terrain {

void RoadVibrate::OnCollisionBegan(const Engine::Collision& collision) {
  if (VehicleContact::IsWheel(collision.Other)) Engine::Device::Vibrate();
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::RoadVibrate)
