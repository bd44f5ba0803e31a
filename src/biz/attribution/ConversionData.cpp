/*
 * Reads the SDK's JSON into texts and follows the links nested in it. The referrer's "action"
 * parameter may hold the one-link, and "af_dp" in either may hold the deep link, so the
 * constructor must parse them in that order. Parameter names are stored in lower case, and a
 * lookup has to use lower case too.
 */
#include "biz/attribution/ConversionData.h"

#include <algorithm>
#include <cctype>
#include <optional>

#include "engine/core/Json.h"
#include "utils/text/HttpUtility.h"

using Engine::Json;

namespace KippoBiz {
namespace {

std::string ToLowerCase(std::string text) {
  // std::tolower is undefined for negative values, which a plain char can have; hence the cast.
  for (char& letter : text) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
  return text;
}

bool HasScheme(std::string_view url) {
  auto end = std::ranges::find_if_not(url, [](unsigned char letter) {
    return std::isalnum(letter) || letter == '+' || letter == '-' || letter == '.';
  });
  return end != url.end() && *end == ':' && std::isalpha(static_cast<unsigned char>(url.front()));
}

std::optional<std::string> FindParameter(const UrlParameters& parameters, std::string_view name) {
  for (const auto& [key, value] : parameters)
    if (key == name) return value;
  return std::nullopt;
}

}  // namespace

ConversionData::ConversionData(std::string_view json) {
  const Json record = Json::Parse(json);
  // The SDK gives costs as texts or as numbers.
  auto read = [&](std::string_view name) {
    return record[name].IsNumber() ? record[name].ToText() : record[name].AsText();
  };
  ClickTime = read("click_time");
  Status = read("af_status");
  ClickId = read("clickid");
  CostCentsUSD = read("cost_cents_usd");
  InstallTime = read("install_time");
  CampaignName = read("campaign");
  MediaSource = read("media_source");
  OriginalCost = read("orig_cost");
  RedirectUrl = read("af_r");
  DeviceId = read("idfa");
  TimeStamp = read("ts");
  ClickLookback = read("af_click_lookback");
  HttpReferrerRaw = read("http_referrer");
  DeepLinkRaw = read("af_dp");
  if (Status.empty()) Status = "Organic";

  HttpReferrerParameters = ParseUrlParameters(HttpReferrerRaw);
  OneLinkInstallRaw = FindParameter(HttpReferrerParameters, "action").value_or("");
  OneLinkInstallParameters = ParseUrlParameters(OneLinkInstallRaw);
  // The SDK's own field wins, then the referrer, then the one-link. An "af_dp" that is present but
  // empty in the referrer still counts as found, and the one-link's is not used.
  if (DeepLinkRaw.empty())
    DeepLinkRaw = FindParameter(HttpReferrerParameters, "af_dp")
                      .value_or(FindParameter(OneLinkInstallParameters, "af_dp").value_or(""));
  DeepLinkParameters = ParseUrlParameters(DeepLinkRaw);
}

UrlParameters ConversionData::ParseUrlParameters(std::string_view url) {
  url = url.substr(0, url.find('#'));
  size_t query = url.find('?');
  if (query == url.npos || !HasScheme(url)) return {};
  UrlParameters parameters;
  for (const auto& entry : KippoUtils::HttpUtility::ParseQueryString(url.substr(query))) {
    // "?a=1&b&c=3" gives a alone.
    if (!entry.Name) break;
    parameters.emplace_back(ToLowerCase(*entry.Name), entry.GetValue());
  }
  return parameters;
}

bool ConversionData::IsOrganicInstall() const { return ToLowerCase(Status) == "organic"; }

UrlParameters ConversionData::GetUrlParametersFromData(bool includeHttpReferrerParameters) const {
  UrlParameters merged = DeepLinkParameters;
  if (!includeHttpReferrerParameters) return merged;
  // The order of the lists decides: with x=1 in the deep link, and x=2 and y=3 in the referrer,
  // the result is x=1, y=3.
  for (const UrlParameters* others : {&HttpReferrerParameters, &OneLinkInstallParameters})
    for (const auto& parameter : *others)
      if (!FindParameter(merged, parameter.first)) merged.push_back(parameter);
  return merged;
}

}  // namespace KippoBiz
