/*
 * Keeps a home button hidden from creation until the navigator is idle and a further second has
 * passed, then gives it an action and shows it. Firing the button comes back through OnHomeButton,
 * which raises its event before it sends the navigator off.
 */
#include "app/buttons/ProjectHomeButtonHandler.h"

#include "project/ProjectNavigator.h"

using namespace Engine;
using KippoApp::Project::ProjectNavigator;

namespace KippoApp {

void ProjectHomeButtonHandler::Declare(ClassBuilder& c) {
  c.Field("CalledManually", &ProjectHomeButtonHandler::m_CalledManually);
}

HomeButton* ProjectHomeButtonHandler::GetHomeButton() { return m_HomeButton.Get(); }

void ProjectHomeButtonHandler::OnCreate() {
  HomeButton* button = GetHomeButton();
  if (!button) return;
  // The two flags count only for a button yet to be created; HideImmediate covers one that already
  // was.
  button->SetStartHidden(true);
  button->SetAutoShow(false);
  button->HideImmediate();
}

void ProjectHomeButtonHandler::OnStart() {
  if (!m_CalledManually) InitHomeButton();
}

FrameTask ProjectHomeButtonHandler::SetUp() {
  const Ref<ProjectNavigator> navigator = ProjectNavigator::GetInstance();
  while (navigator && navigator->IsBusy()) co_await NextFrame();
  const Ref<HomeButton> button = GetHomeButton();
  if (!navigator || !button) co_return;
  co_await Seconds(GetHomeButtonShowDelay());
  // The button may have gone during the wait, so the reference is tested again.
  if (!button) co_return;
  // Set before Show, so that no tap finds the button without it.
  button->SetAction(Event<>::Listener::Method<&ProjectHomeButtonHandler::OnHomeButton>(*this));
  button->Show();
}

void ProjectHomeButtonHandler::OnHomeButton() {
  ProjectNavigator* navigator = ProjectNavigator::GetInstance();
  if (!navigator || !navigator->CanNavigateToProject()) return;
  OnWillNavigateToProject.Raise();
  navigator->NavigateToProject();
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::ProjectHomeButtonHandler)
