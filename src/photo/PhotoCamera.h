#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/core/Callback.h"
#include "engine/drawing/textures/RenderTexture.h"
#include "engine/scene/Lookup.h"

namespace Engine {
class Camera;
}

namespace KippoPhoto {

// Takes photos through the camera on its object, which it switches off: that one draws only for a photo.
//
//   camera.TakePhoto(
//       preset.GetPhotoWidth(), preset.GetPhotoHeight(),
//       [&](RenderTexture& texture, Transform& place) { preset.OnPostRender(texture, place); },
//       PhotoCamera::Complete::Method<&Album::OnPhoto>(*this));
class PhotoCamera : public Engine::Component {
 public:
  // Draws over the picture, inside TakePhoto. The transform is the camera's.
  using PostRender = Engine::Callback<void(Engine::RenderTexture&, Engine::Transform&)>;
  // Gets the photo in the next frame, and destroys it when it is no longer needed.
  using Complete = Engine::Callback<void(Engine::Texture&)>;

  static constexpr int DefaultAntiAliasing = 8;

  // Sizes are pixels; anti-aliasing is the samples for each. Without onComplete the picture stays in the
  // render target, until the next photo. A photo that cannot be made is logged as an error.
  void TakePhoto(int width, int height, int antiAliasing, PostRender onPostRender, Complete onComplete);
  void TakePhoto(int width, int height, PostRender onPostRender, Complete onComplete);
  void TakePhoto(int size, Complete onComplete);

  // Those of the photo in progress.
  const Complete& GetOnCompleteAction() const { return m_OnCompleteAction; }
  void SetOnCompleteAction(Complete action) { m_OnCompleteAction = std::move(action); }
  const PostRender& GetOnPostRenderAction() const { return m_OnPostRenderAction; }
  void SetOnPostRenderAction(PostRender action) { m_OnPostRenderAction = std::move(action); }
  Engine::RenderTexture* GetRenderTarget() const { return m_RenderTarget.Get(); }
  // The photo camera destroys it when it is done with it.
  void SetRenderTarget(Engine::RenderTexture* target);

  // Throws when the object has none.
  virtual Engine::Camera& GetCamera();
  // Draws the scene into the render target; OnPostRender follows inside the call.
  virtual void Render();

  void OnCreate() override;
  void OnDestroy() override;

 protected:
  virtual void OnPostRender();
  virtual Engine::FrameTask CallbackDelayed(Complete callback, Engine::AssetHandle<Engine::Texture> photo);
  // A new one.
  virtual Engine::RenderTexture& GetRenderTexture(int width, int height, int antiAliasing);

 private:
  void OnAfterCamera(Engine::Camera& camera);

  Engine::OnSelf<Engine::Camera> m_Camera{this};
  Complete m_OnCompleteAction;
  PostRender m_OnPostRenderAction;
  Engine::AssetHandle<Engine::RenderTexture> m_RenderTarget;
};

}  // namespace KippoPhoto
