#pragma once

#include "navigation/SceneController.h"
#include "project/settings/ContentInfo.h"

namespace KippoApp {

// The app's first scene. In its first frame it starts the services and goes on to the next scene.
class BootstrapSceneController : public KippoNavigation::SceneController {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // For developers: the app goes straight into a playset, and there to this scene.
  struct Shortcut {
    Engine::AssetHandle<Content::ContentInfo> Playset;
    KippoCore::Scenes::SceneReference Scene;
  };
  static void SetShortcut(Shortcut shortcut);
  // Until it is taken.
  static bool HasShortcut();

  const KippoCore::Scenes::SceneReference& GetNextScene() const { return m_NextScene; }
  void SetNextScene(KippoCore::Scenes::SceneReference scene) { m_NextScene = std::move(scene); }

  virtual void OnApplicationStart();
  // Just before the first event is tracked.
  virtual void OnRegisterAnalyticsObservers() {}

  void OnStart() override;

 private:
  Engine::FrameTask TakeShortcut();

  KippoCore::Scenes::SceneReference m_NextScene;
};

}  // namespace KippoApp
