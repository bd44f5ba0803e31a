#pragma once

#include <string>

#include "engine/assets/Asset.h"
#include "engine/net/WebRequest.h"

namespace KippoBiz {

// The hosts and tokens of the business services: content/Resources/KippoBizSettings.yaml. Nothing is sent to
// a host that is empty.
class Settings final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // Without the file, all of them are empty.
  static Settings& Get();

  // The address of a path on a host, by https unless the host begins with a scheme. Empty without a host.
  static std::string MakeUrl(std::string_view host, std::string_view path);

  // For all requests to these hosts; not in the file. Nobody is waiting for them, so no frame does.
  Engine::WebRequestOptions RequestOptions{
      .Timeout = std::chrono::seconds(10), .MaxResponseSize = 2 << 20, .MaxHoldUp = {}};
  // Of the analytics projects for development and for production. They are secrets: never log them.
  std::string TokenDebug, TokenRelease;
  std::string TrackHost;
  std::string PromoStagingHost, PromoProductionHost;
  std::string ParentsHost;
  // What stands in for an invite link where none can be made.
  std::string WebSiteUrl;
};

}  // namespace KippoBiz
