/*
 * Loads the settings asset on first use, holds it per world, and joins its hosts with paths into
 * addresses.
 */
#include "biz/Settings.h"

#include "engine/assets/AssetHandle.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/Resources.h"
#include "engine/core/Format.h"
#include "engine/core/PerWorld.h"

using namespace Engine;

namespace KippoBiz {

void Settings::Declare(ClassBuilder& c) {
  c.Field("TokenDebug", &Settings::TokenDebug);
  c.Field("TokenRelease", &Settings::TokenRelease);
  c.Field("TrackHost", &Settings::TrackHost);
  c.Field("PromoStagingHost", &Settings::PromoStagingHost);
  c.Field("PromoProductionHost", &Settings::PromoProductionHost);
  c.Field("ParentsHost", &Settings::ParentsHost);
  c.Field("WebSiteUrl", &Settings::WebSiteUrl);
}

Settings& Settings::Get() {
  static PerWorld<AssetHandle<Settings>> s_Settings;
  if (!*s_Settings) s_Settings = Resources::Load<Settings>("KippoBizSettings");
  // The fallback goes into the same handle, so later calls find it there and do not load again.
  if (!*s_Settings) s_Settings = &AssetStore::Get().Create<Settings>();
  return **s_Settings;
}

std::string Settings::MakeUrl(std::string_view host, std::string_view path) {
  // Cuts the slashes at the end, as the path brings its own: of "h//" the first 0 + 1 = 1 letters
  // stay. For an empty host, or one of slashes alone, the search gives npos, and npos + 1 wraps to
  // 0, which leaves nothing.
  host = host.substr(0, host.find_last_not_of('/') + 1);
  if (host.empty()) return {};
  return Format("{0}{1}{2}", host.find("://") == host.npos ? "https://" : "", host, path);
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::Settings)
