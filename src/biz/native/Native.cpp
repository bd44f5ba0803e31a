/*
 * Answers questions about the app and its device from the product's settings, the device's profile
 * and Linux sources such as /sys, /proc and the desktop entries. The facts are static and none is
 * cached in this class. The web view is different: its panel is made once and kept in m_WebView.
 * OpenWebView lets a failure to make it reach the caller, while PreLoadPromoWebView keeps the
 * reason in PromoWebViewError.
 */
#include "biz/native/Native.h"

#include <sys/utsname.h>
#include <unicode/timezone.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <set>

#include "biz/DebugUtil.h"
#include "biz/native/PromoWebView.h"
#include "biz/native/StoredIdentifier.h"
#include "engine/device/Files.h"
#include "engine/device/Folders.h"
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

std::string ReadFirstLine(const std::string& file) {
  // An unreadable file counts as an empty one. When there is no line break, find gives npos and
  // substr takes the whole text.
  std::string text = Files::Read(file).value_or("");
  return text.substr(0, text.find('\n'));
}

// What the machine's firmware tells of it (DMI).
std::string ReadFirmwareFact(const std::string& name) { return ReadFirstLine("/sys/class/dmi/id/" + name); }

// The names of desktop entries are those of the apps: "org.example.Frog.desktop".
std::set<std::string, std::less<>> FindInstalledApps() {
  // This app is put in by hand, so it counts as installed even without a desktop entry. If it has
  // one, the set keeps a single copy.
  std::set<std::string, std::less<>> apps = {Native::GetBundleId()};
  for (const std::string& folder : Folders::GetDataFolders()) {
    // A data folder without "applications" only sets this code. The iterator then equals the end,
    // and the loop moves on to the next folder.
    std::error_code missing;
    for (const auto& file : std::filesystem::directory_iterator(folder + "/applications", missing))
      if (file.path().extension() == ".desktop") apps.insert(file.path().stem());
  }
  return apps;
}

// The name of the zone whose rules the file holds.
std::string FindZoneOf(std::filesystem::path file) {
  constexpr std::string_view Folder = "/zoneinfo/";
  constexpr int MaxLinks = 8;
  // No further than needed: in that folder, old names are links to others.
  std::error_code isNoLink;
  // Each pass tests the path before it follows the link. If /etc/localtime points to
  // ../usr/share/zoneinfo/Europe/Oslo, the second pass returns "Europe/Oslo". A file that is no
  // link sets the error code and ends the loop, and the limit ends links that go in a circle.
  for (int i = 0; i < MaxLinks && !isNoLink; ++i) {
    const std::string path = file;
    if (size_t start = path.find(Folder); start != path.npos) return path.substr(start + Folder.size());
    file = std::filesystem::read_symlink(file, isNoLink);
  }
  // A copy.
  const std::string name = ReadFirstLine("/etc/timezone");
  // ICU's own name for a zone it cannot tell, used when that file is missing or its first line is
  // empty.
  return name.empty() ? UCAL_UNKNOWN_ZONE_ID : name;
}

}  // namespace

// Without a ProductInfo in the settings, these texts are empty and the version code is "0".
std::string Native::GetBundleId() { return FindProduct() ? FindProduct()->GetIdentifier() : ""; }
std::string Native::GetDisplayName() { return FindProduct() ? FindProduct()->GetDisplayName() : ""; }
std::string Native::GetBundleVersion() { return FindProduct() ? FindProduct()->GetVersion() : ""; }
std::string Native::GetBundleVersionCode() {
  return std::to_string(FindProduct() ? FindProduct()->GetBuild() : 0);
}
std::string Native::GetPlatform() {
  return FieldKind<Platform>::Write(PlatformUtil::GetActivePlatform()).AsText();
}

std::string Native::GetAppStoreName() {
  const std::string& installer = Device::GetProfile().Installer;
  return installer == "com.amazon.venezia"    ? "Amazon"
         : installer == "com.android.vending" ? "GooglePlay"
                                              : installer;
}

std::string Native::GetOperatingSystemVersion() { return std::to_string(Device::GetProfile().SystemVersion); }

std::string Native::GetAndroidDeviceArchitecture() {
  // Zeroed, so that the machine's name would be an empty text if uname failed. Otherwise it is the
  // kernel's, such as "x86_64".
  utsname system{};
  uname(&system);
  return system.machine;
}

std::string Native::GetManufacturer() { return ReadFirmwareFact("sys_vendor"); }
std::string Native::GetBrand() { return ReadFirmwareFact("product_family"); }
std::string Native::GetBoard() { return ReadFirmwareFact("board_name"); }
std::string Native::GetHardware() { return ReadFirmwareFact("product_name"); }

// Widened before it is multiplied, because the product can pass 32 bits: 2097152 pages of 4096
// bytes are 8589934592 bytes.
int64_t Native::GetTotalMemory() { return int64_t{sysconf(_SC_PHYS_PAGES)} * sysconf(_SC_PAGESIZE); }

int64_t Native::GetAvailableMemory() {
  std::ifstream facts("/proc/meminfo");
  // Each pass reads the first word of a line. The shift turns the kernel's kilobytes into bytes,
  // so 2048 becomes 2097152.
  for (std::string name; facts >> name;) {
    if (int64_t kilobytes; name == "MemAvailable:" && facts >> kilobytes) return kilobytes << 10;
    // Drops the rest of the line, so that the next word read is a name again; the variable is only
    // reused as a bin.
    std::getline(facts, name);
  }
  // Without that line the answer is 0, which GetLowMemory takes for low memory whenever the total
  // is known.
  return 0;
}

std::string Native::GetLowMemory() { return GetAvailableMemory() < GetTotalMemory() / 10 ? "true" : "false"; }

bool Native::HasFrontCamera() {
  // Any entry in the folder counts as a camera. A missing folder gives the end iterator, and so
  // false, instead of an exception.
  std::error_code missing;
  return std::filesystem::directory_iterator("/sys/class/video4linux", missing) !=
         std::filesystem::directory_iterator();
}

std::string Native::GetInternetConnectionType() {
  NetworkReachability network = Network::GetReachability();
  return network == NetworkReachability::Wifi      ? "WIFI"
         : network == NetworkReachability::Carrier ? "DATA"
                                                   : "NONE";
}

std::string Native::GetLanguage() { return GetDeviceLocale().GetLanguageCode(); }
std::string Native::GetRegion() { return GetDeviceLocale().GetCountryCode(); }

std::string Native::GetTimeZone() {
  // ICU hands over the ownership of the zone, so it has to be deleted here.
  std::unique_ptr<icu::TimeZone> zone(icu::TimeZone::createDefault());
  icu::UnicodeString identifier;
  std::string text;
  zone->getID(identifier).toUTF8String(text);
  // The environment variable TZ may also name a file.
  return text.starts_with('/') ? FindZoneOf(text) : text;
}

// Sixteen random hexadecimal digits, made at the first call. Another preference name would give
// each installation a new identifier.
std::string Native::GetVendorId() { return GetStoredIdentifier("KippoBiz.VendorId", "xxxxxxxxxxxxxxxx"); }

Json::Members Native::GetPlatformFeatures() {
  Json::Members features;
  // The app can use none of them on this machine.
  for (const char* name : {"Accelerometer", "Gyroscope", "Location Service", "Vibration"})
    features.emplace_back(name, "false");
  // The flags are texts, like those above, not JSON booleans.
  features.emplace_back("Has Camera", HasCamera() ? "true" : "false");
  return features;
}

std::string Native::GetScreenOrientation() {
  return FieldKind<ScreenOrientation>::Write(Screen::GetOrientation()).AsText();
}

std::vector<App> Native::CheckAppsAvailability(std::vector<App> apps) {
  // Gathered once for the whole list, since it walks through folders on the disk.
  const auto installed = FindInstalledApps();
  for (App& app : apps) app.Installed = installed.contains(app.BundleId);
  return apps;
}

std::vector<std::string> Native::GetInstalledAppsWithPackageNamePrefix(std::string_view prefix) {
  std::vector<std::string> apps;
  // The set is sorted, so the result is in alphabetical order and without duplicates. An empty
  // prefix matches every app.
  for (const std::string& app : FindInstalledApps())
    if (app.starts_with(prefix)) apps.push_back(app);
  return apps;
}

void Native::OpenWebView(std::string_view url) { GetAndroidPromoWebViewAsync().Display(url); }

// The panel outlives its page, so its existence is not enough. A page that is still sliding out
// counts as open.
bool Native::IsPageOpen() const { return m_WebView && m_WebView->IsActiveAndEnabled(); }

PromoWebView& Native::GetAndroidPromoWebViewAsync() {
  if (!m_WebView) {
    const auto* source = LoadBuiltInComponent<PromoWebView>("KippoBizWebView");
    // Thrown before m_WebView is set, so a later call tries again.
    if (!source) throw std::runtime_error("The template of the web view is missing.");
    m_WebView = &Clone(*source, &GetSceneObject());
  }
  return *m_WebView;
}

void Native::PreLoadPromoWebView() {
  // Here a failure must not reach the caller, since no page has been asked for yet.
  // PromoWebViewReady is set only when the panel exists.
  try {
    GetAndroidPromoWebViewAsync();
    OnPromoWebViewReadyToShow();
  } catch (const std::exception& exception) {
    PromoWebViewError = exception.what();
  }
}

void Native::OnPromoWebViewReadyToShow() {
  DebugUtil::Log("KIPPO: OnPromoWebViewReadyToShow");
  PromoWebViewReady = true;
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::Native)
