/*
 * Decides whether a download may start now, from the state of the network and a stored preference.
 * The constructor runs the test and completes the request before it returns, so a wait on it finds
 * it done. The stored error names the reason when the test says no.
 */
#include "project/InternetReachabilityRequest.h"

#include "engine/core/Log.h"
#include "engine/device/Network.h"
#include "engine/device/Preferences.h"
#include "project/DebugContext.h"

using namespace Engine;

namespace KippoApp::Project {
namespace {
constexpr char DownloadViaWiFiOnlyKey[] = "KippoApp.Project.ProjectNavigator.DownloadViaWiFiOnly";
}

bool InternetReachabilityRequest::GetDownloadViaWiFiOnly() {
  // A key that was never set reads as 1, so the default is on; any other stored number counts as
  // off.
  return Preferences::GetInt(DownloadViaWiFiOnlyKey, 1) == 1;
}
void InternetReachabilityRequest::SetDownloadViaWiFiOnly(bool downloadViaWiFiOnly) {
  Preferences::SetInt(DownloadViaWiFiOnlyKey, downloadViaWiFiOnly);
}

InternetReachabilityRequest::InternetReachabilityRequest(const Component* host) {
  if (host) {
    m_Error = Test();
    m_IsInternetReachable = m_Error == ProjectNavigatorError::None;
  } else {
    // The error stays None on this path, so callers have to ask IsInternetReachable and not the
    // error alone.
    Log::Error(DebugContext::GetKippoApp(),
               "InternetReachabilityRequest-> The host reference passed is null.");
  }
  Complete();
}

ProjectNavigatorError InternetReachabilityRequest::Test() const {
  NetworkReachability network = Network::GetReachability();
  if (network == NetworkReachability::None) {
    Log::Message(DebugContext::GetKippoApp(), "ProjectNavigator-> Internet not reachable");
    return ProjectNavigatorError::OdrErrorNoInternet;
  }
  if (network == NetworkReachability::Carrier && GetDownloadViaWiFiOnly()) {
    Log::Message(DebugContext::GetKippoApp(), "ProjectNavigator-> There is no access to Wifi");
    return ProjectNavigatorError::OdrErrorNoWiFi;
  }
  return ProjectNavigatorError::None;
}

void InternetReachabilityRequest::Dispose() {
  if (m_IsDone) return;
  m_Error = ProjectNavigatorError::OdrLoadingCancelled;
  Complete();
}

}  // namespace KippoApp::Project
