#pragma once

#include "engine/drawing/Camera.h"
#include "engine/drawing/Material.h"
#include "navigation/FadeTransitionVeil.h"
#include "navigation/SceneTransition.h"

namespace KippoNavigation {

// Draws a veil over the old scene, or away from the new one. With one of each, the screen is covered from the
// moment the old scene is hidden until the new one is ready. All sounds of the old scene go with its picture.
class FadeTransition final : public SceneTransition {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // A copy of the app's own fade. Null when the app was built without it.
  static FadeTransition* Create();

  // Made on first use, for the layer, duration and direction that are set by then.
  Engine::Camera& GetCamera();
  FadeTransitionVeil& GetVeil();

  void OnStart() override { GetVeil(); }
  void OnLateFrame() override;
  void OnDisable() override { EndSounds(); }
  Engine::FrameTask Run() override;
  void OnSceneDidTransitionOut(SceneController* sceneController, SceneTransition* transition) override;
  void OnSceneWillTransitionIn(SceneController* sceneController, SceneTransition* transition) override;

 private:
  void EndSounds();

  // Its colour is that of the covered screen.
  Engine::AssetHandle<Engine::Material> m_Material;
  Engine::Ref<Engine::Camera> m_Camera;
  Engine::Ref<FadeTransitionVeil> m_Veil;
  bool m_IsFadingSounds = false;
};

}  // namespace KippoNavigation
