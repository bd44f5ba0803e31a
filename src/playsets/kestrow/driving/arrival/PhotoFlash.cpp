/*
 * Creates the object of a flash for a camera and a distance, and gives the new component its
 * camera.
 */
#include "playsets/kestrow/driving/arrival/PhotoFlash.h"

namespace Kestrow::Destination {

PhotoFlash& PhotoFlash::Create(Engine::Camera& camera, float distance) {
  auto& flash = CreateObject(camera, distance).AddComponent<PhotoFlash>();
  flash.SetCamera(&camera);
  return flash;
}

}  // namespace Kestrow::Destination

ENGINE_CLASS(Kestrow::Destination::PhotoFlash)
