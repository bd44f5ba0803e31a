#include "biz/title/Service.h"

#include "biz/Settings.h"
#include "biz/Version.h"
#include "biz/native/Native.h"
#include "biz/title/BizUtil.h"
#include "biz/title/ServiceDebug.h"
#include "biz/title/ServiceOptions.h"
#include "engine/device/Device.h"
#include "engine/device/Folders.h"
#include "engine/frame/Clock.h"
#include "platform/PlatformUtil.h"
#include "utils/text/JsonConvert.h"

using namespace Engine;
using KippoUtils::JsonConvert;

namespace KippoBiz {
namespace {

constexpr char CompanyNameKippoKippo[] = "Kippo Kippo";
// Room for two hundred apps. Answers are read inside a frame.
constexpr size_t MaxJsonSize = 32 << 10;
constexpr char NoServiceUrl[] = "Url is null -> Disabling the service.";

PerWorld<Service::FetchAppData> s_FetchAppData;

std::string ChooseServiceUrl(std::string development, std::string_view path) {
  const auto* options = KippoPlatform::PlatformUtil::GetSettings<ServiceOptions>();
  switch (options ? options->GetMode() : ServiceMode::Disabled) {
    case ServiceMode::Development:
      return development;
    case ServiceMode::Staging:
      return Settings::MakeUrl(Settings::Get().PromoStagingHost, path);
    case ServiceMode::Production:
      return Settings::MakeUrl(Settings::Get().PromoProductionHost, path);
    default:
      return {};
  }
}

template <class T>
std::string ToServiceJson(const T& value) {
  return JsonConvert::SerializeObject(value, JsonConvert::Formatting::None,
                                      JsonConvert::Settings::ObjectToJson);
}

WebRequest PostJson(std::string url, const Json& body) {
  WebRequestOptions options = Settings::Get().RequestOptions;
  options.MaxResponseSize = std::min(options.MaxResponseSize, MaxJsonSize);
  return {std::move(url), {ToServiceJson(body), {{"content-type", "application/json"}}}, options};
}

Json DescribePlatform() {
  return Json::Members{{"platform", Native::GetPlatform()}, {"kippobiz_sdk_version", Version::Current}};
}

std::string DescribeFailure(std::string_view format, const WebRequest& request) {
  std::string headers;
  for (const auto& [name, value] : request.GetResponseHeaders())
    headers += Format("\t{0} = {1}\n", name, value);
  return Format(format, headers.empty() ? "" : "{\n" + headers + "}\n", request.GetError(),
                request.GetBody().empty() ? "no response text" : request.GetBody());
}

// Only at the start: anywhere else it would tell a server where the app lies on the disk.
void ResolveShippedFiles(std::string& url) {
  constexpr std::string_view Placeholder = "%streamingAssetsPath%";
  if (url.starts_with(Placeholder)) url.replace(0, Placeholder.size(), "file://" + Folders::GetShipped());
}

}  // namespace

void Service::SetFetchAppDataDelegate(FetchAppData fetch) {
  if (fetch && *s_FetchAppData)
    return Log::Error(nullptr,
                      "[Facade.FetchAppDataDelegate] FetchAppDataDelegate has already been assigned with a "
                      "delegate and you are trying to assign another one!");
  s_FetchAppData = std::move(fetch);
}

std::string Service::GetConfigUrl() { return ChooseServiceUrl(ServiceDebug::GetConfigUrl(), "/api/appList"); }
std::string Service::GetPromoUrl() { return ChooseServiceUrl(ServiceDebug::GetPromoUrl(), "/api/titleTile"); }

WebRequest Service::CreateWebRequest(std::string url, const WebHeaders& form) {
  const WebRequestOptions& options = Settings::Get().RequestOptions;
  if (url.starts_with("file:")) return WebRequest(std::move(url), options);
  std::string body;
  for (const auto& [name, value] : form)
    body += (body.empty() ? "" : "&") + WebRequest::Escape(name) + "=" + WebRequest::Escape(value);
  return {std::move(url), {body, {{"content-type", "application/x-www-form-urlencoded"}}}, options};
}

void Service::Clear() {
  LoadingComponent::Clear();
  m_ConfigData.reset();
  m_PromoData.reset();
  m_Timestamp = 0;
}

FrameTask Service::LoadAsync() {
  // Shared with the callback, which may come when this load is long gone.
  auto appData = std::make_shared<std::optional<Json>>();
  if (*s_FetchAppData) {
    (*s_FetchAppData)([appData](Json data) { *appData = std::move(data); });
    while (!*appData) co_await NextFrame();
  }

  if (GetConfigUrl().empty()) co_return Fail(NoServiceUrl);
  WebRequest config = PostJson(GetConfigUrl(), DescribePlatform());
  co_await Until(config);
  if (!ReadConfig(config)) co_return;

  if (GetPromoUrl().empty()) co_return Fail(NoServiceUrl);
  m_ConfigData->Apps = Native::CheckAppsAvailability(m_ConfigData->Apps);
  WebRequest promo = PostJson(GetPromoUrl(), DescribeDevice(appData->value_or(Json())));
  co_await Until(promo);
  if (!ReadPromo(promo)) co_return;

  m_Timestamp = Time::GetRealTime();
  Complete();
}

template <class Data>
bool Service::Parse(const std::string& json, std::string_view error, std::optional<Data>& data) {
  try {
    data = JsonConvert::DeserializeObject<std::optional<Data>>(json, JsonConvert::Settings::JsonToObject)
               .value_or(Data());
  } catch (const std::exception& exception) {
    Fail(Format(error, exception.what()));
  }
  return data.has_value();
}

bool Service::ReadConfig(const WebRequest& request) {
  if (request.GetError().empty())
    return Parse(request.GetBody(), "Could not parse config data: {0}", m_ConfigData);
  Fail(DescribeFailure(
      "Could not download config data.\n-> Response Header: {0}\n->Actual Error: {1}\nResponse Text: {2}",
      request));
  return false;
}

bool Service::ReadPromo(const WebRequest& request) {
  if (!request.GetError().empty()) {
    Fail(DescribeFailure(
        "Could not download promo data.\n-> Response Header: {0}\n-> Actual Error: {1}\nResponse Text: {2}",
        request));
  } else if (Parse(request.GetBody(), "Could not parse promo data: {0}", m_PromoData)) {
    ResolveShippedFiles(m_PromoData->ImageUrl);
    ResolveShippedFiles(m_PromoData->PageUrl);
  }
  return m_PromoData.has_value();
}

Json Service::DescribeDevice(const Json& appData) const {
  const auto preferences = BizUtil::GetWebClientPreferences();
  return Json::Members{{"total_memory", Native::GetTotalMemory()},
                       {"bundle_id", Native::GetBundleId()},
                       {"bundle_version", Native::GetBundleVersion()},
                       {"bundle_version_code", Native::GetBundleVersionCode()},
                       // A text that holds JSON, as the server expects it.
                       {"apps", ToServiceJson(m_ConfigData->Apps)},
                       {"preferences", Json::Members(preferences.begin(), preferences.end())},
                       {"internet_connection_type", Native::GetInternetConnectionType()},
                       {"language", Native::GetLanguage()},
                       {"locale", Native::GetLocale()},
                       {"operating_system", Native::GetOperatingSystem()},
                       {"operating_system_version", Native::GetOperatingSystemVersion()},
                       {"platform", Native::GetPlatform()},
                       {"platform_features", Native::GetPlatformFeatures()},
                       {"region", Native::GetRegion()},
                       {"screen_density", Screen::GetDotsPerInch()},
                       {"screen_orientation", Native::GetScreenOrientation()},
                       {"screen_height", Screen::GetHeight()},
                       {"screen_width", Screen::GetWidth()},
                       {"screen_adjusted_height", Screen::GetHeight()},
                       {"screen_adjusted_width", Screen::GetWidth()},
                       {"time_zone", Native::GetTimeZone()},
                       {"url_scheme", Native::GetUrlScheme()},
                       {"vendor_id", Native::GetVendorId()},
                       {"company_name", CompanyName->empty() ? CompanyNameKippoKippo : *CompanyName},
                       {"kippobiz_sdk_version", Version::Current},
                       {"app_data", appData.IsNull() ? Json("") : appData},
                       {"android_device_architecture", Native::GetAndroidDeviceArchitecture()}};
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::Service)
