#pragma once

#include "navigation/SceneController.h"

namespace Demo {

// One stop of a round trip through scenes. It logs its arrival, for the plays.
class TripController final : public KippoNavigation::SceneController {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Fades to the next scene, unless the scenes are changing already.
  void GoOn();

  void OnSceneDidTransitionIn(SceneController*, KippoNavigation::SceneTransition*) override;

 private:
  KippoCore::Scenes::SceneReference m_Next;
  // While the next scene is loaded.
  bool m_ShowsSpinner = false;
};

}  // namespace Demo
