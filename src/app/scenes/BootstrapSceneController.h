#pragma once

#include "navigation/SceneController.h"

namespace KippoApp {

// The app's first scene. In its first frame it starts the services and goes on to the next scene.
class BootstrapSceneController : public KippoNavigation::SceneController {
 public:
  static void Declare(Engine::ClassBuilder& c);

  const KippoCore::Scenes::SceneReference& GetNextScene() const { return m_NextScene; }
  void SetNextScene(KippoCore::Scenes::SceneReference scene) { m_NextScene = std::move(scene); }

  virtual void OnApplicationStart();
  // Just before the first event is tracked.
  virtual void OnRegisterAnalyticsObservers() {}

  void OnStart() override;

 private:
  KippoCore::Scenes::SceneReference m_NextScene;
};

}  // namespace KippoApp
