#pragma once

#include <optional>
#include <string>

#include "engine/scene/Lookup.h"

namespace KippoBiz {

class Analytics;
class Native;
class Parents;
class Promo;
class Service;

enum class ControllerState {
  Unknown = 0,
  Started = 1,
  SceneWillAppear = 2,
  SceneDidAppear = 3,
  SceneWillDisappear = 4,
  SceneDidDisappear = 5
};

// The persistent singleton below which all business services hang: content/Resources/KippoBiz.yaml. It shows
// the parents' button and the promotion tile while the title is there, and opens their pages. The rest of the
// app goes through the Facade.
class Controller final : public Engine::Component {
 public:
  // Made on first use, but not while the app quits; null without the template. Throws on any thread but the
  // main one.
  static Controller* GetInstance();
  // From the tap that asks for a page until the page has closed. Touches are off meanwhile.
  static bool IsWebViewLoading();

  ControllerState GetState() const { return m_State; }
  // Null when the template has none.
  Analytics* GetAnalytics() const;
  Native* GetNative() const;
  Service* GetService() const;

  // Only the first call counts.
  void OnApplicationStart();
  // The title comes and goes.
  void OnSceneWillAppear();
  void OnSceneDidAppear();
  void OnSceneWillDisappear();
  void OnSceneDidDisappear();

  // Shows the promotion that is there, or asks for a new one when that has expired.
  void ReloadPromoContent(bool forceReload);
  void OpenPromoView();
  void OpenParentsView();

  // The web view's messages. The data "error" asks for a new promotion.
  void InvokeOnWebViewWillAppear(std::string_view data);
  void InvokeOnWebViewDidDisappear(std::string_view data);

  void OnPause(bool isPaused) override;

 private:
  bool IsTitleShowing() const;
  bool IsExpired() const;
  void TurnParentsContentOn();
  void TurnParentsContentOff();
  void TurnPromoContentOn();
  void TurnPromoContentOff();
  void OnServiceComplete();
  void OnServiceError();
  void OnPromoError();
  void OpenWebView(const std::string& url);
  void RestoreTouches();
  void RecoverFromLostWebView();

  Engine::InChildren<Analytics> m_Analytics{this};
  Engine::InChildren<Native> m_Native{this};
  Engine::InChildren<Parents> m_Parents{this};
  Engine::InChildren<Promo> m_Promo{this};
  Engine::InChildren<Service> m_Service{this};
  ControllerState m_State = ControllerState::Unknown;
  // None unless this controller has switched touches off.
  std::optional<bool> m_TouchWasEnabled;
  bool m_ShouldReloadPromoAfterWebViewClose = false;
};

}  // namespace KippoBiz
