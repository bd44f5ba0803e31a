#pragma once

#include "app/scenes/IntroSceneController.h"

namespace Kestrow {

// The intro of the journey as an app of its own. It always goes on to its title.
class IntroSceneController final : public KippoApp::IntroSceneController {
 public:
  static void Declare(Engine::ClassBuilder& c);

  const SceneReference& ChooseNextScene() const { return m_TitleScene; }

  void OnStart() override;

 private:
  // The first is never shown.
  SceneReference m_PromoScene, m_TitleScene;
};

}  // namespace Kestrow
