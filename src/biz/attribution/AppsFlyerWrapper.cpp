/*
 * Runs one request for conversion data at a time, against a time-out. The listener's success and
 * the time-out both go through Deliver, which sets the mark of the cache, ends the request and
 * raises the data. A failure ends the request but leaves the time-out running, so organic data
 * still follows it. The mark and the JSON are separate preferences, and a time-out writes only the
 * mark.
 */
#include "biz/attribution/AppsFlyerWrapper.h"

#include "biz/analytics/AnalyticsController.h"
#include "engine/device/Preferences.h"

using namespace Engine;

namespace KippoBiz {
namespace {

constexpr char EmptyJson[] = "{}";

}  // namespace

bool AppsFlyerWrapper::HasCachedConversionData() { return Preferences::Has(HasReceivedConversionDataKey); }

std::optional<ConversionData> AppsFlyerWrapper::LoadCachedConversionData() {
  if (!HasCachedConversionData()) return std::nullopt;
  // After a time-out the mark may stand without any JSON; the data is then organic.
  return ConversionData(Preferences::GetText(ConversionJsonPrefKey, EmptyJson));
}

void AppsFlyerWrapper::LoadConversionData() {
  if (m_IsRequestInProgress || !m_Keys) return;
  m_IsRequestInProgress = true;
  // Before the SDK starts: an answer that comes at once must find the time-out to stop.
  StopTask(m_TimeOut);
  m_TimeOut = StartTask(TimeOut());
  if (!m_Platform) StartSdk();
}

void AppsFlyerWrapper::StartSdk() {
  m_Listener = &SceneObject::Create(AppsFlyerTrackerCallbacksObjectName, &GetSceneObject())
                    .AddComponent<AppsFlyerListener>();
  // Added before the platform is initialized below, so that an early answer is heard.
  m_Listener->OnConversionDataReceivedSuccess.Add<&AppsFlyerWrapper::OnSuccess>(*this);
  m_Listener->OnConversionDataReceivedFailed.Add<&AppsFlyerWrapper::OnFailure>(*this);
  if (const auto& sdk = *IAppsFlyerSdk::Installed)
    m_Platform = std::make_unique<AppsFlyerAndroidPlatform>(sdk);
  else
    m_Platform = std::make_unique<AppsFlyerMockPlatform>();
  m_Platform->Initialize(m_Keys->AndroidApiKey, m_Keys->AndroidAppId, *m_Listener);
}

void AppsFlyerWrapper::OnSuccess(std::string_view json) {
  AnalyticsController::TrackEvent("AppsFlyer Raw Data", Json::Members{{"AppsFlyer-Json", json}});
  // Otherwise the time-out would deliver a second, organic answer later.
  StopTask(m_TimeOut);
  Preferences::SetText(ConversionJsonPrefKey, json);
  Deliver(json);
}

void AppsFlyerWrapper::OnFailure(std::string_view error) {
  EndRequest();
  OnConversionDataError.Raise(error);
}

FrameTask AppsFlyerWrapper::TimeOut() {
  co_await Seconds(CoppaDelayDurationSeconds);
  Deliver(EmptyJson);
}

void AppsFlyerWrapper::Deliver(std::string_view json) {
  // Read before the mark is set, or it would be false every time.
  bool isFirstLaunch = !HasCachedConversionData();
  Preferences::SetInt(HasReceivedConversionDataKey, 1);
  Preferences::Save();
  // Before the event, so that its listeners find no request in progress.
  EndRequest();
  OnConversionDataReceived.Raise(isFirstLaunch, ConversionData(json));
}

// Runs twice when a time-out follows a failure.
void AppsFlyerWrapper::EndRequest() {
  m_Listener->OnConversionDataReceivedSuccess.Remove<&AppsFlyerWrapper::OnSuccess>(*this);
  m_Listener->OnConversionDataReceivedFailed.Remove<&AppsFlyerWrapper::OnFailure>(*this);
  EnableCoppaCompliance();
  m_IsRequestInProgress = false;
}

void AppsFlyerWrapper::EnableCoppaCompliance() {
  if (m_Platform) m_Platform->EnableCoppaCompliance();
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::AppsFlyerWrapper)
