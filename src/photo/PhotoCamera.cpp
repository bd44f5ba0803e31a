/*
 * Renders the scene into a texture made for one photo and hands the result on. TakePhoto stores
 * both callbacks, sets the new render target and renders; the AfterCamera event then leads to
 * OnPostRender, which draws over the picture, reads it back and lets the target go. The completion
 * callback waits for the next frame in a task of its own.
 */
#include "photo/PhotoCamera.h"

#include <utility>

#include "engine/assets/AssetStore.h"
#include "engine/core/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/DrawingSystem.h"
#include "engine/drawing/textures/ActiveTarget.h"

using namespace Engine;

namespace KippoPhoto {

Camera& PhotoCamera::GetCamera() { return *m_Camera; }

void PhotoCamera::OnCreate() { GetCamera().SetEnabled(false); }

// Goes through SetRenderTarget so that the event handler is removed along with the texture.
void PhotoCamera::OnDestroy() { SetRenderTarget(nullptr); }

void PhotoCamera::TakePhoto(int width, int height, int antiAliasing, PostRender onPostRender,
                            Complete onComplete) {
  m_OnPostRenderAction = std::move(onPostRender);
  m_OnCompleteAction = std::move(onComplete);
  SetRenderTarget(&GetRenderTexture(width, height, antiAliasing));
  Render();
}

void PhotoCamera::TakePhoto(int width, int height, PostRender onPostRender, Complete onComplete) {
  TakePhoto(width, height, DefaultAntiAliasing, std::move(onPostRender), std::move(onComplete));
}

void PhotoCamera::TakePhoto(int size, Complete onComplete) {
  TakePhoto(size, size, nullptr, std::move(onComplete));
}

void PhotoCamera::SetRenderTarget(RenderTexture* target) {
  // Setting the target that is already held must not destroy it, hence the comparison.
  if (target != m_RenderTarget.Get()) Destroy(m_RenderTarget.Get());
  m_RenderTarget = target;
  Event<Camera&>& afterCamera = DrawingSystem::Get().AfterCamera;
  if (target)
    afterCamera.Add<&PhotoCamera::OnAfterCamera>(*this);
  else
    afterCamera.Remove<&PhotoCamera::OnAfterCamera>(*this);
}

RenderTexture& PhotoCamera::GetRenderTexture(int width, int height, int antiAliasing) {
  auto& texture = AssetStore::Get().Create<RenderTexture>("Photo");
  texture.SetSize(width, height);
  texture.SetSamples(antiAliasing);
  return texture;
}

void PhotoCamera::Render() {
  if (!m_RenderTarget) return;
  {
    // The block ends this use of the target before the camera renders.
    ActiveTarget target(m_RenderTarget.Get());
    ActiveTarget::Clear({0, 0, 0, 0});
  }
  GetCamera().SetTarget(m_RenderTarget);
  GetCamera().Render();
}

void PhotoCamera::OnAfterCamera(Camera& camera) {
  // The event names the camera that has drawn; another camera's turn must not finish this photo.
  if (m_RenderTarget && &camera == &GetCamera()) OnPostRender();
}

void PhotoCamera::OnPostRender() {
  m_OnPostRenderAction(*m_RenderTarget, GetTransform());
  if (!m_OnCompleteAction) return;
  ActiveTarget target(m_RenderTarget.Get());
  // Reads from the active target, so it has to come before SetRenderTarget(nullptr), which
  // destroys that texture.
  Texture* photo = ActiveTarget::Read();
  SetRenderTarget(nullptr);
  m_OnPostRenderAction = nullptr;
  // Moved out of the member, so that a photo taken before the next frame can store its own
  // callback without replacing this one.
  Complete onComplete = std::exchange(m_OnCompleteAction, nullptr);
  if (photo)
    StartTask(CallbackDelayed(std::move(onComplete), photo));
  else
    Log::Error(this, "The photo cannot be taken.");
}

FrameTask PhotoCamera::CallbackDelayed(Complete callback, AssetHandle<Texture> photo) {
  co_await NextFrame();
  callback(*photo);
}

}  // namespace KippoPhoto

ENGINE_CLASS(KippoPhoto::PhotoCamera)
