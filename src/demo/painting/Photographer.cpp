/*
 * Turns a call of Shoot into a flash and a photo. The photo camera hands the finished photo to
 * OnPhoto, which gives it to the print and then saves it to the camera roll.
 */
#include "demo/painting/Photographer.h"

#include "engine/drawing/Camera.h"
#include "photo/CameraRoll.h"
#include "photo/CameraRollPhotoPreset.h"

using namespace Engine;
using namespace KippoPhoto;

namespace Demo {

void Photographer::Declare(ClassBuilder& c) {
  c.Field("Print", &Photographer::m_Print);
  c.Method("Shoot", &Photographer::Shoot);
}

void Photographer::Shoot() {
  if (m_Flash) return;
  Camera& view = *Camera::GetMain();
  m_Flash = &PhotoFlash::Create(view, 1, nullptr);
  // In the shape of the screen, so that all of the painting is on it.
  CameraRollPhotoPreset preset;
  // At a photo height of 1000 and an aspect of 1.5, the photo becomes 1500 wide.
  preset.SetPhotoWidth(static_cast<int>(static_cast<float>(preset.GetPhotoHeight()) * view.GetAspect()));
  m_Camera->TakePhoto(
      preset.GetPhotoWidth(), preset.GetPhotoHeight(),
      [preset](RenderTexture& texture, Transform& camera) mutable { preset.OnPostRender(texture, camera); },
      PhotoCamera::Complete::Method<&Photographer::OnPhoto>(*this));
}

void Photographer::OnPhoto(Texture& photo) {
  m_Print->Show(photo);
  // Show destroys the photo before this one, so this one can still be saved.
  CameraRoll::Save(photo);
}

}  // namespace Demo

ENGINE_CLASS(Demo::Photographer)
