/*
 * Slides a panel over the screen with a page's address or the built-in text for parents, and
 * slides it out again. Display and Close set the phase, and OnFrame acts on it: it moves m_Way,
 * tells the Controller, and deactivates the object once the page is out. Place turns m_Way into a
 * position.
 */
#include "biz/native/PromoWebView.h"

#include "biz/Controller.h"
#include "biz/Settings.h"
#include "biz/title/Service.h"
#include "engine/frame/Clock.h"
#include "engine/input/Input.h"
#include "localization/PlainLetters.h"
#include "utils/math/Easing.h"

using namespace Engine;

namespace KippoBiz {
namespace {

constexpr float PageSlideSeconds = 0.35f;

// A server chose it: it may be of any length, and hold any bytes.
std::string ToReadableAddress(std::string_view url) {
  constexpr size_t MaxLength = 150, LineLength = 50;
  std::string text;
  for (size_t i = 0; i < std::min(url.size(), MaxLength); ++i) {
    if (i > 0 && i % LineLength == 0) text += '\n';
    text += url[i] >= ' ' && url[i] <= '~' ? url[i] : '?';
  }
  return url.size() > MaxLength ? text + "..." : text;
}

// The privacy note is shown only while both are empty.
bool SendsNothing() { return Settings::Get().TrackHost.empty() && Service::GetConfigUrl().empty(); }

}  // namespace

void PromoWebView::Declare(ClassBuilder& c) {
  c.Field("Strings", &PromoWebView::m_Strings);
  c.Field("Page", &PromoWebView::m_Page);
  c.Field("Title", &PromoWebView::m_Title);
  c.Field("Text", &PromoWebView::m_Text);
  c.Field("Note", &PromoWebView::m_Note);
}

void PromoWebView::Display(std::string_view url) {
  ShowTexts(url);
  m_Phase = Phase::Requested;
  // A page that is open or closing also starts again from below.
  m_Way = 0;
  Place();
  GetSceneObject().SetActive(true);
}

void PromoWebView::Close() {
  // While the phase is Requested this does nothing, so the Controller hears of the page's coming
  // before its going.
  if (m_Phase == Phase::Open) m_Phase = Phase::Closing;
}

void PromoWebView::ShowTexts(std::string_view url) {
  m_Title->SetText(m_Strings->GetString("WebView.Title.Text"));
  if (url == BuiltInPageUrl) {
    m_Text->SetText(m_Strings->GetString("WebView.About.Text"));
    m_Note->SetText(SendsNothing() ? m_Strings->GetString("WebView.Privacy.Text") : "");
  } else {
    m_Text->SetText(m_Strings->GetString("WebView.Address.Text"));
    m_Note->SetText(ToReadableAddress(url));
  }
  KippoLocalization::ApplyFontStyleFix(*this);
}

void PromoWebView::OnEnable() { Subscribe<&Engine::Button::OnClick, &PromoWebView::Close>(m_CloseButton); }

void PromoWebView::OnFrame() {
  Controller* controller = Controller::GetInstance();
  if (m_Phase == Phase::Requested) {
    m_Phase = Phase::Open;
    if (controller) controller->InvokeOnWebViewWillAppear("");
  }
  if (Input::IsBackPressed()) Close();
  // At 60 frames a second a step is about 0.048, so the slide takes some 21 frames.
  float step = Time::GetRealFrameStep() / PageSlideSeconds;
  m_Way = Clamp01(m_Way + (m_Phase == Phase::Open ? step : -step));
  Place();
  // Not while the back key is down: with the page gone, that would end the app.
  if (m_Phase != Phase::Closing || m_Way > 0 || Input::IsBackPressed()) return;
  GetSceneObject().SetActive(false);
  if (controller) controller->InvokeOnWebViewDidDisappear("");
}

void PromoWebView::Place() {
  // A shift of -1 puts the page one full height below its place, and 0 lets it fill the screen.
  float shift = KippoEasing::Cubic::EaseOut(-1.0f, 0.0f, m_Way);
  m_Page->SetAnchors({0, shift}, {1, 1 + shift});
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::PromoWebView)
