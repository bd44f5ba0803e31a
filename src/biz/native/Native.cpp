#include "biz/native/Native.h"

#include <sys/utsname.h>
#include <unicode/timezone.h>
#include <unistd.h>

#include "biz/native/PromoWebView.h"
#include "biz/native/StoredIdentifier.h"
#include "engine/device/Device.h"
#include "engine/device/Network.h"
#include "localization/LocaleProvider.h"
#include "platform/BuiltInComponent.h"
#include "platform/PlatformUtil.h"
#include "platform/ProductInfo.h"

using namespace Engine;
using namespace KippoPlatform;
using KippoLocalization::LocaleProvider;

namespace KippoBiz {
namespace {

const ProductInfo* FindProduct() { return PlatformUtil::GetSettings<ProductInfo>(); }

// The device's own, whatever language the app was told to speak.
KippoLocalization::Data GetDeviceLocale() {
  const LocaleProvider::Json device[] = {LocaleProvider::ReadFromNativePrefs()};
  return KippoLocalization::Data(LocaleProvider::GetLocaleIdentifier(device));
}

}  // namespace

std::string Native::GetBundleId() { return FindProduct() ? FindProduct()->GetIdentifier() : ""; }
std::string Native::GetBundleVersion() { return FindProduct() ? FindProduct()->GetVersion() : ""; }
std::string Native::GetBundleVersionCode() {
  return std::to_string(FindProduct() ? FindProduct()->GetBuild() : 0);
}
std::string Native::GetPlatform() {
  return FieldKind<Platform>::Write(PlatformUtil::GetActivePlatform()).AsText();
}

std::string Native::GetOperatingSystemVersion() { return std::to_string(Device::GetProfile().SystemVersion); }

std::string Native::GetAndroidDeviceArchitecture() {
  utsname system{};
  uname(&system);
  return system.machine;
}

int64_t Native::GetTotalMemory() { return int64_t{sysconf(_SC_PHYS_PAGES)} * sysconf(_SC_PAGESIZE); }

std::string Native::GetInternetConnectionType() {
  NetworkReachability network = Network::GetReachability();
  return network == NetworkReachability::Wifi      ? "WIFI"
         : network == NetworkReachability::Carrier ? "DATA"
                                                   : "NONE";
}

std::string Native::GetLanguage() { return GetDeviceLocale().GetLanguageCode(); }
std::string Native::GetRegion() { return GetDeviceLocale().GetCountryCode(); }

std::string Native::GetTimeZone() {
  std::unique_ptr<icu::TimeZone> zone(icu::TimeZone::createDefault());
  icu::UnicodeString identifier;
  std::string text;
  return zone->getID(identifier).toUTF8String(text);
}

std::string Native::GetVendorId() { return GetStoredIdentifier("KippoBiz.VendorId", "xxxxxxxxxxxxxxxx"); }

Json::Members Native::GetPlatformFeatures() {
  Json::Members features;
  // The app can use none of them on this machine.
  for (const char* name : {"Accelerometer", "Gyroscope", "Location Service", "Vibration", "Has Camera"})
    features.emplace_back(name, "false");
  return features;
}

std::string Native::GetScreenOrientation() {
  return FieldKind<ScreenOrientation>::Write(Screen::GetOrientation()).AsText();
}

std::vector<App> Native::CheckAppsAvailability(std::vector<App> apps) {
  const std::string self = GetBundleId();
  for (App& app : apps) app.Installed = app.BundleId == self;
  return apps;
}

void Native::OpenWebView(std::string_view url) {
  if (!m_WebView) {
    const auto* source = LoadBuiltInComponent<PromoWebView>("KippoBizWebView");
    if (!source) throw std::runtime_error("The template of the web view is missing.");
    m_WebView = &Clone(*source, &GetSceneObject());
  }
  m_WebView->Display(url);
}

bool Native::IsPageOpen() const { return m_WebView && m_WebView->IsActiveAndEnabled(); }

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::Native)
