/*
 * Sets up the analytics back end on demand and passes events to it. The tracking calls go through
 * Prepare, which refuses when the mode is Disabled and on its first success starts ConfigureAsync;
 * that configures once, and again when a Service that was still loading is ready. Properties
 * gather in m_MixpanelProperties and are handed over as a whole at each configuring. They go to
 * the Native's library if there is a Native, otherwise to the static fields of Mixpanel, and
 * FindLibrary makes that choice anew each time.
 */
#include "biz/analytics/Analytics.h"

#include "biz/Controller.h"
#include "biz/Settings.h"
#include "biz/Version.h"
#include "biz/analytics/AnalyticsOptions.h"
#include "biz/analytics/Mixpanel.h"
#include "biz/crashes/MixpanelCrashReporter.h"
#include "biz/native/Native.h"
#include "biz/title/Service.h"
#include "engine/device/Device.h"
#include "platform/PlatformUtil.h"
#include "platform/ProductInfo.h"

using namespace Engine;
using namespace KippoPlatform;

namespace KippoBiz {
namespace {

// No options component means Disabled, but a component whose mode was left alone means
// Development, the default of its field.
AnalyticsMode GetAnalyticsMode() {
  const auto* options = PlatformUtil::GetSettings<AnalyticsOptions>();
  return options ? options->GetMode() : AnalyticsMode::Disabled;
}

// Any mode but Production gets the debug token. Disabled does not matter here, because
// ConfigureMixpanel is reached only after a check for it.
std::string GetMixpanelToken() {
  const Settings& settings = Settings::Get();
  return GetAnalyticsMode() == AnalyticsMode::Production ? settings.TokenRelease : settings.TokenDebug;
}

}  // namespace

Analytics* Analytics::Find() {
  const Controller* controller = Controller::GetInstance();
  return controller ? controller->GetAnalytics() : nullptr;
}

void Analytics::TrackEvent(std::string_view eventName, const Json& eventInfo) {
  if (!Prepare()) return;
  if (MixpanelLibrary* library = FindLibrary())
    library->TrackEvent(eventName, eventInfo);
  else
    Mixpanel::SendEvent(eventName, eventInfo);
}

// Timing and archiving exist only in the library. On the web client's path, this call and
// ArchiveEvents do no more than Prepare.
void Analytics::TimeEvent(std::string_view eventName) {
  if (Prepare() && FindLibrary()) FindLibrary()->TimeEvent(eventName);
}

void Analytics::ArchiveEvents() {
  if (Prepare() && FindLibrary()) FindLibrary()->ArchiveEvents();
}

// The arguments are ignored, but the call still counts as a use and can start the configuring.
void Analytics::SaveEventInfoToNative(std::string_view, const Json&) { Prepare(); }

// The device properties go in first and only once, so a value set here under one of their names
// wins and stays. While the mode is Disabled the value is just kept; otherwise the whole set is
// handed over again.
void Analytics::SetProperty(std::string_view key, Json value) {
  AddDeviceProperties();
  m_MixpanelProperties.Set(key, std::move(value));
  if (GetAnalyticsMode() != AnalyticsMode::Disabled) ConfigureMixpanel();
}

bool Analytics::Prepare() {
  if (GetAnalyticsMode() == AnalyticsMode::Disabled) return false;
  // The flag comes first, against re-entry: after a crash, configuring tracks an event of its own.
  if (!std::exchange(m_IsMixpanelInitialized, true)) StartTask(ConfigureAsync());
  return true;
}

FrameTask Analytics::ConfigureAsync() {
  Ref<Service> service = m_Controller->GetService();
  if (!service) co_return;
  // Read before the configuring: if the service finishes loading in the meantime, the second round
  // still runs and adds the apps.
  bool wasLoaded = service->IsLoaded();
  ConfigureMixpanel();
  if (wasLoaded) co_return;
  // Only the service knows which apps there are to look for.
  while (!service->IsLoaded()) co_await NextFrame();
  ConfigureMixpanel();
}

// This runs again for each SetProperty and after the service has loaded, so its steps must bear
// repeating: the device properties are skipped the second time, and the list of apps is replaced.
void Analytics::ConfigureMixpanel() {
  AddDeviceProperties();
  AddInstalledApps();
  if (MixpanelLibrary* library = FindLibrary()) {
    library->InitializeWithToken(GetMixpanelToken());
    library->SetDistinctID(Native::GetVendorId());
    library->RegisterSuperProperties(m_MixpanelProperties);
    // Last, so that the report of the previous crash has the super properties too.
    MixpanelCrashReporter::Initialize();
  } else {
    // SendEvent reads these fields at the time of each event, so an event carries what the latest
    // configuring left here.
    Mixpanel::Token = GetMixpanelToken();
    Mixpanel::DistinctID = "";
    Mixpanel::SuperProperties = m_MixpanelProperties;
  }
}

// Once: they tell how things were at the start.
void Analytics::AddDeviceProperties() {
  // "App Name" marks that the block has run. It must stay among the properties set below, or each
  // configuring would read them all again.
  if (m_MixpanelProperties.Find("App Name")) return;
  const auto* product = PlatformUtil::GetSettings<ProductInfo>();
  Json& properties = m_MixpanelProperties;
  // The platform follows the name without a blank: "Zoo" and "Linux" give "ZooLinux".
  properties.Set("App Name", product ? product->GetAnalyticsName() + Native::GetPlatform() : "Unknown");
  properties.Set("App Id", Native::GetBundleId());
  properties.Set("Url Scheme", Native::GetUrlScheme());
  properties.Set("Internet Connection Type", Native::GetInternetConnectionType());
  properties.Set("Language Code", Native::GetLanguage());
  properties.Set("Locale", Native::GetLocale());
  properties.Set("Platform", Native::GetPlatform());
  properties.Set("Device Country Code", Native::GetRegion());
  for (const auto& [feature, isThere] : Native::GetPlatformFeatures()) properties.Set(feature, isThere);
  properties.Set("Screen Density", Screen::GetDotsPerInch());
  properties.Set("Screen Orientation", Native::GetScreenOrientation());
  properties.Set("Screen Height px", Screen::GetHeight());
  properties.Set("Screen Width px", Screen::GetWidth());
  properties.Set("Timezone", Native::GetTimeZone());
  properties.Set("Bundle Version", Native::GetBundleVersion());
  properties.Set("Bundle Version Code", Native::GetBundleVersionCode());
  properties.Set("X-Promo SDK Version", Version::Current);
}

void Analytics::AddInstalledApps() {
  const Service* service = m_Controller->GetService();
  // Until the configuration is there, the two properties below are missing; the second round in
  // ConfigureAsync is there to add them.
  if (!service || !service->GetConfigData()) return;
  // A fresh array each time, so that repeated configuring does not list an app twice.
  Json names = Json::MakeArray();
  for (const App& app : Native::CheckAppsAvailability(service->GetConfigData()->Apps))
    if (app.Installed) names.Append(app.Name);
  m_MixpanelProperties.Set("X-Promo Server Version", service->GetConfigData()->WebServiceVersion);
  m_MixpanelProperties.Set("Installed Apps", std::move(names));
}

MixpanelLibrary* Analytics::FindLibrary() const {
  Native* native = m_Controller->GetNative();
  return native ? &native->GetMixpanel() : nullptr;
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::Analytics)
