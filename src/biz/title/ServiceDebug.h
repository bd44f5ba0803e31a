#pragma once

#include "engine/device/Preferences.h"

// The addresses of the mode Development: a server on this machine, unless a preference names another.
namespace KippoBiz::ServiceDebug {

constexpr char preferenceConfigUrl[] = "KippoBizConfigUrl", preferencePromoUrl[] = "KippoBizPromoUrl";
constexpr char ConfigUrlDefault[] = "https://127.0.0.1:8000/appList";
constexpr char PromoUrlDefault[] = "https://127.0.0.1:8000/api/titleTile";

inline std::string GetConfigUrl() {
  return Engine::Preferences::GetText(preferenceConfigUrl, ConfigUrlDefault);
}
inline std::string GetPromoUrl() { return Engine::Preferences::GetText(preferencePromoUrl, PromoUrlDefault); }
inline void SetConfigUrl(std::string url) {
  Engine::Preferences::SetText(preferenceConfigUrl, std::move(url));
}
inline void SetPromoUrl(std::string url) { Engine::Preferences::SetText(preferencePromoUrl, std::move(url)); }

}  // namespace KippoBiz::ServiceDebug
