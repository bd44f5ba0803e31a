/*
 * Hangs a flash object under the camera, then gives its component that camera and the callback to
 * run after the fade.
 */
#include "photo/PhotoFlash.h"

using namespace Engine;

namespace KippoPhoto {

PhotoFlash& PhotoFlash::Create(Camera& camera, float camZ, Callback<void()> completeCallback) {
  auto& flash = CreateObject(camera, camZ).AddComponent<PhotoFlash>();
  flash.SetCamera(&camera);
  flash.SetOnComplete(std::move(completeCallback));
  return flash;
}

}  // namespace KippoPhoto

ENGINE_CLASS(KippoPhoto::PhotoFlash)
