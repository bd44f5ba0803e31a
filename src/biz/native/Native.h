#pragma once

#include <string>
#include <vector>

#include "biz/native/MixpanelLibrary.h"
#include "biz/title/ServiceData.h"
#include "engine/device/Device.h"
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
  static std::string GetDisplayName();
  static std::string GetBundleVersion();
  static std::string GetBundleVersionCode();
  // "GooglePlay"
  static std::string GetPlatform();
  // Where the app came from: "GooglePlay", "Amazon", or else the installer's own name. Empty for none.
  static std::string GetAppStoreName();

  // ---- The device ----

  static std::string GetOperatingSystem() { return "Android"; }
  // The profile's, such as "33"; never the kernel's, by which the device would count as old and slow.
  static std::string GetOperatingSystemVersion();
  static std::string GetAndroidDeviceArchitecture();
  // As the firmware says; empty where it says nothing, such as in a virtual machine.
  static std::string GetManufacturer();
  static std::string GetBrand();
  static std::string GetBoard();
  static std::string GetHardware();
  static std::string GetDeviceModel() { return Engine::Device::GetModel(); }
  static std::string GetDeviceName() { return Engine::Device::GetName(); }
  // In bytes.
  static int64_t GetTotalMemory();
  static int64_t GetAvailableMemory();
  // "true" when less than a tenth is available, else "false".
  static std::string GetLowMemory();
  static bool HasCamera() { return HasFrontCamera() || HasRearCamera(); }
  // A desktop's camera looks at whoever sits before it.
  static bool HasFrontCamera();
  static bool HasRearCamera() { return false; }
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
  // The same apps, marked as installed or not.
  static std::vector<App> CheckAppsAvailability(std::vector<App> apps);
  // The identifiers of the apps on this machine that begin so: this one, and all with a desktop entry.
  static std::vector<std::string> GetInstalledAppsWithPackageNamePrefix(std::string_view prefix);

  // ---- The native part ----

  // For its developers: all events go to the log as well.
  void EnableDebugMode() { m_Mixpanel.LogsEvents = true; }
  void DisableDebugMode() { m_Mixpanel.LogsEvents = false; }
  bool IsDebuggingEnabled() const { return m_Mixpanel.LogsEvents; }

  MixpanelLibrary& GetMixpanel() { return m_Mixpanel; }

  // Covers the screen with a page, which tells the Controller when it comes and when it has gone. Throws when
  // it cannot.
  void OpenWebView(std::string_view url);
  bool IsPageOpen() const;
  // As far as the Controller was told.
  bool isWebViewVisible = false;

  // The panel of the pages, made at the first call: most children never open one. Throws when it cannot be
  // had.
  PromoWebView& GetAndroidPromoWebViewAsync();
  // Makes the panel ahead of the first tap, so that the page opens without a hitch.
  void PreLoadPromoWebView();
  void OnPromoWebViewReadyToShow();
  bool PromoWebViewReady = false;
  // Why no page can be opened. The promotion tile then stays away.
  std::string PromoWebViewError;

 private:
  MixpanelLibrary m_Mixpanel;
  Engine::Ref<PromoWebView> m_WebView;
};

}  // namespace KippoBiz
