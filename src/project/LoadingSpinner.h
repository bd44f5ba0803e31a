#pragma once

#include <functional>

#include "engine/scene/Lookup.h"
#include "engine/ui/Label.h"
#include "mesh/MeshAnimator.h"
#include "navigation/LoadingIndicator.h"

namespace KippoApp {

// A turning picture, with the percentage that is done, while the screen is covered and something loads.
class LoadingSpinner final : public KippoNavigation::LoadingIndicator {
 public:
  // A copy of the app's own spinner, switched off. Null when the app was built without it.
  static LoadingSpinner* Create();

  // Gives the percentage, once a frame. Without it, the text stays as it is.
  std::function<int()> UpdateProgressImpl;

  // The first text on the object or below; null when it has none.
  Engine::Label* GetProgressText();
  bool IsProgressTextEnabled();
  void SetProgressTextEnabled(bool isEnabled);

  void OnFrame() override;
  void OnSceneDidTransitionOut(KippoNavigation::SceneController* sceneController,
                               KippoNavigation::SceneTransition* transition) override;
  void OnSceneWillTransitionIn(KippoNavigation::SceneController* sceneController,
                               KippoNavigation::SceneTransition* transition) override;

 private:
  Engine::InChildren<KippoMesh::MeshAnimator, Engine::WithInactive> m_Animator{this};
  Engine::InChildren<Engine::Label, Engine::WithInactive> m_Text{this};
};

}  // namespace KippoApp
