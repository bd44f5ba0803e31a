/*
 * Points the inherited NextScene at the title scene and only then runs the base class's start, so
 * that the base finds the choice already made.
 */
#include "playsets/kestrow/common/title/IntroSceneController.h"

#include "engine/core/Fields.h"

namespace Kestrow {

void IntroSceneController::Declare(Engine::ClassBuilder& c) {
  KippoApp::IntroSceneController::Declare(c);
  c.Field("PromoScene", &IntroSceneController::m_PromoScene);
  c.Field("TitleScene", &IntroSceneController::m_TitleScene);
}

void IntroSceneController::OnStart() {
  NextScene = ChooseNextScene();
  KippoApp::IntroSceneController::OnStart();
}

}  // namespace Kestrow

ENGINE_CLASS(Kestrow::IntroSceneController)
