#pragma once

#include "engine/core/Callback.h"
#include "engine/drawing/Material.h"
#include "engine/scene/Component.h"

namespace Engine {
class Camera;
}  // namespace Engine

namespace KippoPhoto {

enum class PhotoFlashState { Unknown = 0, Black = 1, White = 2, Fade = 3, Complete = 4 };

// Covers a camera's view with white, perhaps with black before that, lets it fade within half a second, and
// destroys its object. It starts by itself.
class PhotoFlashBase : public Engine::Component {
 public:
  // The main camera, unless another was set.
  virtual Engine::Camera* GetCamera();
  virtual void SetCamera(Engine::Camera* camera);
  virtual const Engine::Callback<void()>& GetOnComplete() const { return m_OnComplete; }
  virtual void SetOnComplete(Engine::Callback<void()> onComplete) { m_OnComplete = std::move(onComplete); }
  virtual PhotoFlashState GetState() const { return m_State; }
  virtual void SetState(PhotoFlashState state) { m_State = state; }

  void OnStart() override;
  // A flash whose object is switched off does not come back.
  void OnDisable() override;
  void OnDestroy() override;

 protected:
  PhotoFlashBase(float blackSeconds, float whiteSeconds)
      : m_BlackSeconds(blackSeconds), m_WhiteSeconds(whiteSeconds) {}

  // An object for a flash, that far in front of the camera.
  static Engine::SceneObject& CreateObject(Engine::Camera& camera, float distance);
  // A new one, which goes with the flash.
  virtual Engine::Material& CreateMaterial();

 private:
  Engine::FrameTask Run();
  void CoverView(const Engine::Camera& camera);

  float m_BlackSeconds, m_WhiteSeconds;
  Engine::Ref<Engine::Camera> m_Camera;
  Engine::Callback<void()> m_OnComplete;
  PhotoFlashState m_State = PhotoFlashState::Unknown;
  Engine::AssetHandle<Engine::Material> m_Material;
};

}  // namespace KippoPhoto
