#pragma once

#include "content/scenes/SceneReference.h"
#include "engine/scene/Component.h"
#include "navigation/ISceneTransitionObserver.h"

namespace KippoNavigation {

// Stands for one scene with the scene navigator. It belongs on the top object of the scene's file, above all
// that the scene shows: the navigator hides, shows and destroys the scene through that object.
//
// Subclasses that override OnCreate call this one first, or the navigator never hears of the scene.
class SceneController : public Engine::Component, public virtual ISceneTransitionObserver {
 public:
  ~SceneController() override = 0;

  // The scene as the navigator knows it.
  const KippoCore::Scenes::SceneReference& GetScene() const { return m_Scene; }
  void SetScene(KippoCore::Scenes::SceneReference scene) { m_Scene = std::move(scene); }
  // The object above all that the scene shows.
  Engine::SceneObject& GetContent() const { return GetSceneObject(); }

  // Asked once a frame after the scene was switched on; it is shown as soon as the answer is yes.
  virtual bool IsReady() { return true; }
  void RegisterWithSceneNavigator();

  void OnCreate() override { RegisterWithSceneNavigator(); }
  // The navigator is about to destroy the scene.
  virtual void OnWillBeDestroyed() {}
  void OnSceneWillTransitionOut(SceneController*, SceneTransition*) override {}
  void OnSceneDidTransitionOut(SceneController*, SceneTransition*) override {}
  void OnSceneWillTransitionIn(SceneController*, SceneTransition*) override {}
  void OnSceneDidTransitionIn(SceneController*, SceneTransition*) override {}

 private:
  KippoCore::Scenes::SceneReference m_Scene;
};

}  // namespace KippoNavigation
