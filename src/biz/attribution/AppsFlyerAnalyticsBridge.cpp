/*
 * Copies conversion data into analytics from two sources: the cached data given to Initialize, and
 * the next answer of the AppsFlyerWrapper. Both end in SetSuperProperties, but the event is
 * tracked only for an answer that is the first on this device. TrackCustomEvent stands apart from
 * this and needs no Initialize.
 */
#include "biz/attribution/AppsFlyerAnalyticsBridge.h"

#include "biz/analytics/Analytics.h"
#include "biz/analytics/AnalyticsController.h"
#include "biz/attribution/AppsFlyerWrapper.h"

using namespace Engine;

namespace KippoBiz {
namespace {

Json::Members GetCampaignParameters(const ConversionData& data) {
  using Bridge = AppsFlyerAnalyticsBridge;
  Json::Members parameters{
      {Bridge::ClickTimeKey, data.ClickTime},     {Bridge::StatusKey, data.Status},
      {Bridge::ClickIdKey, data.ClickId},         {Bridge::CostCentsKey, data.CostCentsUSD},
      {Bridge::InstallTimeKey, data.InstallTime}, {Bridge::CampaignNameKey, data.CampaignName},
      {Bridge::MediaSourceKey, data.MediaSource}, {Bridge::OriginalCostKey, data.OriginalCost},
      {Bridge::RedirectUrlKey, data.RedirectUrl}};
  // What the SDK left out is empty and gets no member: data with just a status and a campaign
  // gives two.
  std::erase_if(parameters, [](const Json::Member& parameter) { return parameter.second.AsText().empty(); });
  return parameters;
}

void SetSuperProperties(const ConversionData& data) {
  // Without an Analytics the data is dropped here, not kept for later.
  Analytics* analytics = data.IsOrganicInstall() ? nullptr : Analytics::Find();
  if (!analytics) return;
  for (const auto& [key, value] : GetCampaignParameters(data)) analytics->SetProperty(key, value);
}

}  // namespace

void AppsFlyerAnalyticsBridge::Initialize(const std::optional<ConversionData>& cached) {
  Subscribe<&AppsFlyerWrapper::OnConversionDataReceived, &AppsFlyerAnalyticsBridge::TrackConversionEvent>(
      AppsFlyerWrapper::GetInstance());
  if (cached) SetSuperProperties(*cached);
}

void AppsFlyerAnalyticsBridge::TrackConversionEvent(bool isFirstDataResponse, const ConversionData& data) {
  // One answer is enough, and the organic one of a time-out counts as well.
  Unsubscribe<&AppsFlyerWrapper::OnConversionDataReceived, &AppsFlyerAnalyticsBridge::TrackConversionEvent>(
      AppsFlyerWrapper::GetInstance());
  if (isFirstDataResponse && !data.IsOrganicInstall())
    AnalyticsController::TrackEvent(AttributionEventName, GetCampaignParameters(data));
  SetSuperProperties(data);
}

void AppsFlyerAnalyticsBridge::TrackCustomEvent(std::string_view name, const Json& parameters,
                                                bool sendAnalyticEvent) {
  // The SDK gets texts only, so the number 5 goes out as "5"; the app's analytics below gets the
  // values with their own types.
  Json texts = Json::MakeObject();
  for (const auto& [key, value] : parameters.GetMembers())
    texts.AddMember(key, value.IsText() ? value : value.ToText());
  if (const auto& sdk = *IAppsFlyerSdk::Installed) sdk->sendEvent(name, texts);
  if (sendAnalyticEvent) AnalyticsController::TrackEvent(name, parameters);
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::AppsFlyerAnalyticsBridge)
