#include "biz/attribution/AppsFlyerAnalyticsBridge.h"

#include "biz/analytics/Analytics.h"
#include "biz/analytics/AnalyticsController.h"
#include "biz/attribution/AppsFlyerWrapper.h"

using namespace Engine;

namespace KippoBiz {
namespace {

Json::Members GetCampaignParameters(const ConversionData& data) {
  Json::Members parameters{
      {"AppsFlyer-ClickTime", data.ClickTime},     {"AppsFlyer-Status", data.Status},
      {"AppsFlyer-ClickId", data.ClickId},         {"AppsFlyer-CostCents", data.CostCentsUSD},
      {"AppsFlyer-InstallTime", data.InstallTime}, {"AppsFlyer-Campaign", data.CampaignName},
      {"AppsFlyer-MediaSource", data.MediaSource}, {"AppsFlyer-OriginalCost", data.OriginalCost},
      {"AppsFlyer-RedirectUrl", data.RedirectUrl}};
  std::erase_if(parameters, [](const Json::Member& parameter) { return parameter.second.AsText().empty(); });
  return parameters;
}

void SetSuperProperties(const ConversionData& data) {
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
  Unsubscribe<&AppsFlyerWrapper::OnConversionDataReceived, &AppsFlyerAnalyticsBridge::TrackConversionEvent>(
      AppsFlyerWrapper::GetInstance());
  if (isFirstDataResponse && !data.IsOrganicInstall())
    AnalyticsController::TrackEvent("AppsFlyer Attribution", GetCampaignParameters(data));
  SetSuperProperties(data);
}

void AppsFlyerAnalyticsBridge::TrackCustomEvent(std::string_view name, const Json& parameters,
                                                bool sendAnalyticEvent) {
  Json texts = Json::MakeObject();
  for (const auto& [key, value] : parameters.GetMembers())
    texts.AddMember(key, value.IsText() ? value : value.ToText());
  if (const auto& sdk = *IAppsFlyerSdk::Installed) sdk->sendEvent(name, texts);
  if (sendAnalyticEvent) AnalyticsController::TrackEvent(name, parameters);
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::AppsFlyerAnalyticsBridge)
