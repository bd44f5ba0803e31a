/*
 * Drives the parents' button, the promotion tile and the web view of the title. The title reports
 * its coming and going, and m_State keeps the last report; content is turned on only in
 * SceneDidAppear. A promotion arrives in two steps: the service's completion loads the tile, whose
 * own completion shows it. Opening a page switches touches off and stores their former setting,
 * which also marks the page as pending until the closing message or the recovery restores it.
 */
#include "biz/Controller.h"

#include <stdexcept>

#include "biz/DebugUtil.h"
#include "biz/Facade.h"
#include "biz/analytics/Analytics.h"
#include "biz/analytics/MixpanelConstants.h"
#include "biz/native/Native.h"
#include "biz/title/Button.h"
#include "biz/title/Parents.h"
#include "biz/title/ParentsOptions.h"
#include "biz/title/Promo.h"
#include "biz/title/Service.h"
#include "engine/device/Preferences.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Singleton.h"
#include "engine/threads/Thread.h"
#include "platform/BuiltInComponent.h"
#include "platform/PlatformUtil.h"
#include "touch/TouchDispatcher.h"
#include "utils/text/JsonConvert.h"

using namespace Engine;
using KippoTouch::TouchDispatcher;
using KippoUtils::JsonConvert;

namespace KippoBiz {
namespace {

constexpr char InstanceResourcePath[] = "KippoBiz";
constexpr float PromoLifetimeInSeconds = 120;

PerWorld<Ref<Controller>> s_Controller;

// Missing settings and the disabled mode both give null, so callers need a single test.
const ParentsOptions* FindEnabledParentsOptions() {
  const auto* options = KippoPlatform::PlatformUtil::GetSettings<ParentsOptions>();
  return options && options->GetMode() != ParentsOptions::ParentsMode::Disabled ? options : nullptr;
}

}  // namespace

Controller* Controller::GetInstance() {
  if (!IsMainThread()) throw std::logic_error("The business services can only be used on the main thread.");
  // While the app quits, an existing controller is still handed out, but none is made.
  if (*s_Controller || !IsAppRunning()) return s_Controller->Get();
  const auto* source = KippoPlatform::LoadBuiltInComponent<Controller>(InstanceResourcePath);
  // Nothing is stored here, so the next call tries to load the template again.
  if (!source) {
    DebugUtil::Log("Missing prefab: {0}", InstanceResourcePath);
    return nullptr;
  }
  Controller& controller = Clone(*source);
  controller.SetName(InstanceResourcePath);
  controller.GetSceneObject().KeepAcrossScenes();
  s_Controller = &controller;
  return &controller;
}

bool Controller::IsWebViewLoading() {
  // Reads the stored controller directly, so that asking does not create one.
  return *s_Controller && (*s_Controller)->m_TouchWasEnabled.has_value();
}

Analytics* Controller::GetAnalytics() const { return m_Analytics.Get(); }
Native* Controller::GetNative() const { return m_Native.Get(); }
Service* Controller::GetService() const { return m_Service.Get(); }

void Controller::OnApplicationStart() {
  // The state never returns to Unknown, so the handlers below are added once; a second round would
  // make each event act twice.
  if (m_State != ControllerState::Unknown) return;
  m_Parents->Clear();
  m_Parents->OnComplete.Add<&Controller::TurnParentsContentOn>(*this);
  m_Parents->OnError.Add<&Controller::TurnParentsContentOff>(*this);
  m_Parents->GetContent().GetButton().OnTap.Add<&Controller::OpenParentsView>(*this);
  // Loads only after the handlers are in place, so that a result cannot be missed. Without enabled
  // options the button is never loaded.
  if (FindEnabledParentsOptions()) m_Parents->Load();

  m_Promo->Clear();
  m_Promo->OnComplete.Add<&Controller::TurnPromoContentOn>(*this);
  m_Promo->OnError.Add<&Controller::OnPromoError>(*this);
  m_Promo->GetContent().GetButton().OnTap.Add<&Controller::OpenPromoView>(*this);

  m_Service->Clear();
  m_Service->OnComplete.Add<&Controller::OnServiceComplete>(*this);
  m_Service->OnError.Add<&Controller::OnServiceError>(*this);
  // Comes last, because its completion loads the promotion, whose handlers must be there by then.
  m_Service->Load();
  m_State = ControllerState::Started;
}

// ---- Following the title ----

void Controller::OnSceneWillAppear() {
  // Covers a title that appears before the start was reported. It has to precede the next line, as
  // it sets the state to Started.
  OnApplicationStart();
  m_State = ControllerState::SceneWillAppear;
  // Needs the new state: closing a lost page may reload the promotion, which happens only while
  // the title is showing.
  RecoverFromLostWebView();
}

void Controller::OnSceneDidAppear() {
  OnApplicationStart();
  // Set before the calls below, which show nothing in any other state.
  m_State = ControllerState::SceneDidAppear;
  if (FindEnabledParentsOptions()) TurnParentsContentOn();
  ReloadPromoContent(false);
}

void Controller::OnSceneWillDisappear() {
  m_State = ControllerState::SceneWillDisappear;
  TurnParentsContentOff();
  TurnPromoContentOff();
}

void Controller::OnSceneDidDisappear() {
  // Repeats the earlier step, so the content is off even if only this report arrives.
  OnSceneWillDisappear();
  m_State = ControllerState::SceneDidDisappear;
}

void Controller::OnPause(bool isPaused) {
  // Runs before the test of isWebViewVisible, since it clears that flag when the page is lost; the
  // promotion is then handled as without a page.
  if (!isPaused) RecoverFromLostWebView();
  if (!IsTitleShowing()) return;
  if (m_Native->isWebViewVisible)
    m_ShouldReloadPromoAfterWebViewClose |= !isPaused;
  else if (isPaused)
    TurnPromoContentOff();
  else
    ReloadPromoContent(false);
}

bool Controller::IsTitleShowing() const {
  // Wider than the test for turning content on: a promotion may be requested while the title is
  // still appearing, but is shown only once it has appeared.
  return m_State == ControllerState::SceneWillAppear || m_State == ControllerState::SceneDidAppear;
}

// ---- The button and the tile ----

void Controller::TurnParentsContentOn() {
  // An unset preference counts as 1, so the button shows unless the value is 0 or less.
  if (Preferences::GetInt("forParents", 1) <= 0) return TurnParentsContentOff();
  if (m_State == ControllerState::SceneDidAppear && m_Parents->GetState() == ParentsState::Complete)
    m_Parents->GetContent().TurnOn(true);
}

void Controller::TurnPromoContentOn() {
  if (Preferences::GetInt("kippoNews", 1) <= 0) return TurnPromoContentOff();
  // Both the loaded tile and the appearing title lead here, so whichever comes later shows it.
  if (m_State != ControllerState::SceneDidAppear || m_Promo->GetState() != PromoState::Complete) return;
  // Goes through text to turn the promotion data into the Json that the event takes.
  std::string promo = JsonConvert::SerializeObject(m_Service->GetPromoData(), JsonConvert::Formatting::None,
                                                   JsonConvert::Settings::ObjectToJson);
  Facade::TrackEvent(MixpanelConstants::EventXPromoImpressionIconOnHomeScreen, Json::Parse(promo));
  m_Promo->GetContent().TurnOn(true);
}

void Controller::TurnParentsContentOff() { m_Parents->GetContent().TurnOff(false); }
void Controller::TurnPromoContentOff() { m_Promo->GetContent().TurnOff(false); }

void Controller::ReloadPromoContent(bool forceReload) {
  if (!IsTitleShowing()) return TurnPromoContentOff();
  // A promotion that is still fresh is shown again without a request, unless a reload is forced.
  if (!IsExpired() && !forceReload) return TurnPromoContentOn();
  m_Promo->Clear();
  m_Service->Clear();
  m_Service->Load();
}

bool Controller::IsExpired() const {
  // An age of exactly 120 seconds is still fresh: with a timestamp of 100, the promotion expires
  // just after 220.
  return Time::GetRealTime() - m_Service->GetTimestamp() > PromoLifetimeInSeconds;
}

void Controller::OnServiceComplete() { m_Promo->Load(); }
void Controller::OnServiceError() { DebugUtil::Log("{0}", m_Service->GetError()); }

void Controller::OnPromoError() {
  DebugUtil::Log("{0}", m_Promo->GetError());
  TurnPromoContentOff();
}

// ---- Their pages ----

void Controller::OpenPromoView() {
  const std::optional<ServicePromoData>& promo = m_Service->GetPromoData();
  // Leaves before the event is tracked, so a second tap during loading is not counted as a click.
  if (IsWebViewLoading() || !promo || promo->PageUrl.empty()) return;
  Facade::TrackEvent(MixpanelConstants::EventXPromoClicksHomeScreenIcon);
  OpenWebView(promo->PageUrl);
}

void Controller::OpenParentsView() {
  // Tracked before the checks, so the tap counts even when no page opens.
  Facade::TrackEvent(MixpanelConstants::EventForParentsClicksHomeScreenIcon);
  const ParentsOptions* options = FindEnabledParentsOptions();
  std::string url = options ? options->GetAppUrl() : "";
  if (!url.empty() && !IsWebViewLoading()) OpenWebView(url);
}

void Controller::OpenWebView(const std::string& url) {
  TouchDispatcher* touches = TouchDispatcher::GetInstance();
  // Without the dispatcher touches could not be switched off, so no page is opened.
  if (!touches) return;
  // First, so that touches stay on if it throws. Its messages do not come before the next frame.
  m_Native->OpenWebView(url);
  // Keeps the former setting instead of assuming it was on, so that closing the page does not
  // enable touches that were already off.
  m_TouchWasEnabled = touches->IsEnabled();
  touches->SetEnabled(false);
}

void Controller::InvokeOnWebViewWillAppear(std::string_view) {
  m_Native->isWebViewVisible = true;
  Facade::OnWebViewWillAppear.Raise();
}

void Controller::InvokeOnWebViewDidDisappear(std::string_view data) {
  // First, so that nothing that fails below leaves the child on a dead screen.
  RestoreTouches();
  m_Native->isWebViewVisible = false;
  // The exchange stands first so that the pending reload is cleared even when the data is "error";
  // either one forces a single reload.
  if (std::exchange(m_ShouldReloadPromoAfterWebViewClose, false) || data == "error") ReloadPromoContent(true);
  // Raised last, when touches are restored and the page no longer counts as visible.
  Facade::OnWebViewDidDisappear.Raise();
}

void Controller::RestoreTouches() {
  // Emptied as it is read, so a second closing message leaves the touches alone.
  std::optional<bool> wasEnabled = std::exchange(m_TouchWasEnabled, std::nullopt);
  TouchDispatcher* touches = TouchDispatcher::GetInstance();
  if (wasEnabled && touches) touches->SetEnabled(*wasEnabled);
}

// A page that has gone without a word would leave touches off for good.
void Controller::RecoverFromLostWebView() {
  // Takes the normal closing path with empty data, so a pending reload and the event for listeners
  // are not lost.
  if (IsWebViewLoading() && !m_Native->IsPageOpen()) InvokeOnWebViewDidDisappear("");
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::Controller)
