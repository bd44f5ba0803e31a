/*
 * Puts the navigator's error into words for the parents and leads back to the hub. The text is
 * chosen once, in OnStart, so the navigator must have stored its error before this scene starts.
 */
#include "project/NavigateToErrorSceneController.h"

#include "project/ProjectNavigator.h"

using namespace Engine;

namespace KippoApp::Project {

void NavigateToErrorSceneController::Declare(ClassBuilder& c) {
  c.Field("CloseButton", &NavigateToErrorSceneController::m_CloseButton);
  c.Field("ErrorText", &NavigateToErrorSceneController::m_ErrorText);
  c.Field("LocalizedStringReference", &NavigateToErrorSceneController::m_LocalizedStringReference);
}

void NavigateToErrorSceneController::OnStart() {
  if (m_CloseButton) m_CloseButton->OnClick.Add<&NavigateToErrorSceneController::Close>(*this);
  if (m_ErrorText) m_ErrorText->SetText(GetErrorText());
}

std::string NavigateToErrorSceneController::GetErrorText() const {
  struct Text {
    std::string Name, Fallback;
  };
  // Without a navigator the error counts as None, which falls to the default text like the values
  // the switch does not name.
  const ProjectNavigator* navigator = ProjectNavigator::GetInstance();
  Text text = [&]() -> Text {
    switch (navigator ? navigator->GetError() : ProjectNavigatorError::None) {
      case ProjectNavigatorError::OdrErrorNoWiFi:
        return {"OdrErrorNoWiFi", "Please turn on WiFi to continue downloading!"};
      case ProjectNavigatorError::OdrErrorNoInternet:
        return {"OdrErrorNoInternet", "Oops. No internet connection!"};
      case ProjectNavigatorError::LowDiskSpace:
        return {"LowDiskSpace", "No space left. Try clearing some unused apps!"};
      default:
        return {"Default", "Something went wrong. Please try again!"};
    }
  }();
  if (!m_LocalizedStringReference) return text.Fallback;
  // For OdrErrorNoWiFi the key is "NavigateToErrorSceneController.Error.Text.OdrErrorNoWiFi", and
  // the English sentence goes along as the fallback.
  return m_LocalizedStringReference->GetString("NavigateToErrorSceneController.Error.Text." + text.Name,
                                               text.Fallback);
}

void NavigateToErrorSceneController::Close() {
  ProjectNavigator* navigator = ProjectNavigator::GetInstance();
  // The navigator is busy while the error scene is still coming in. Such a click is dropped but
  // the listener stays, so a later one can succeed.
  if (!navigator || !navigator->CanNavigateToProject()) return;
  if (m_CloseButton) m_CloseButton->OnClick.Clear();
  navigator->NavigateToProject();
}

}  // namespace KippoApp::Project

ENGINE_CLASS(KippoApp::Project::NavigateToErrorSceneController)
