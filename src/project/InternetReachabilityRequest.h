#pragma once

#include "engine/scene/Component.h"
#include "project/ProjectNavigatorError.h"

namespace KippoApp::Project {

// Asks whether the app may download now: there is a network, and it is not the mobile one if the parents want
// Wi-Fi only. Wait for it with Until.
class InternetReachabilityRequest final : public Engine::Awaitable {
 public:
  // The parents' choice, which is kept between two runs. Wi-Fi only unless they say otherwise.
  static bool GetDownloadViaWiFiOnly();
  static void SetDownloadViaWiFiOnly(bool downloadViaWiFiOnly);

  // The test runs at once. Without a host the answer is no.
  explicit InternetReachabilityRequest(const Engine::Component* host);

  bool IsDone() override { return m_IsDone; }
  bool IsInternetReachable() const { return m_IsInternetReachable; }
  // None until the answer is no.
  ProjectNavigatorError GetError() const { return m_Error; }

  void Complete() { m_IsDone = true; }
  // A test that is still running ends as cancelled.
  void Dispose();

 private:
  ProjectNavigatorError Test() const;

  ProjectNavigatorError m_Error = ProjectNavigatorError::None;
  bool m_IsInternetReachable = false;
  bool m_IsDone = false;
};

}  // namespace KippoApp::Project
