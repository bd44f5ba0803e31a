#pragma once

#include <string>
#include <vector>

#include "biz/native/MixpanelLibrary.h"
#include "biz/title/ServiceData.h"
#include "engine/scene/Component.h"

namespace KippoBiz {

class PromoWebView;

// The bridge through which the business services reach the device. Linux stands in for the tablet that the
// app believes it runs on: facts come from the machine, the device's profile and the product's settings.
class Native final : public Engine::Component {
 public:
  // ---- The app ----

  static std::string GetBundleId();
  static std::string GetUrlScheme() { return GetBundleId(); }
  static std::string GetBundleVersion();
  static std::string GetBundleVersionCode();
  // "GooglePlay"
  static std::string GetPlatform();

  // ---- The device ----

  static std::string GetOperatingSystem() { return "Android"; }
  // The profile's, such as "33"; never the kernel's, by which the device would count as old and slow.
  static std::string GetOperatingSystemVersion();
  static std::string GetAndroidDeviceArchitecture();
  // In bytes.
  static int64_t GetTotalMemory();
  // "WIFI", "DATA" or "NONE".
  static std::string GetInternetConnectionType();
  static std::string GetLanguage();
  // May be empty.
  static std::string GetRegion();
  static std::string GetLocale() { return GetLanguage() + "-" + GetRegion(); }
  // "Europe/Oslo"
  static std::string GetTimeZone();
  // Random, and kept in a preference: it tells nothing of the machine or its user.
  static std::string GetVendorId();
  // The names of five features, each with "true" or "false".
  static Engine::Json::Members GetPlatformFeatures();
  static std::string GetScreenOrientation();
  // The same apps, marked as installed or not. None is, but this one.
  static std::vector<App> CheckAppsAvailability(std::vector<App> apps);

  // ---- The native part ----

  // A switch for its developers.
  bool IsDebuggingEnabled = false;

  MixpanelLibrary& GetMixpanel() { return m_Mixpanel; }

  // Covers the screen with a page, which tells the Controller when it comes and when it has gone. Throws when
  // it cannot.
  void OpenWebView(std::string_view url);
  bool IsPageOpen() const;
  // As far as the Controller was told.
  bool isWebViewVisible = false;

 private:
  MixpanelLibrary m_Mixpanel;
  // Lazy: most children never open a page.
  Engine::Ref<PromoWebView> m_WebView;
};

}  // namespace KippoBiz
