#pragma once

#include <string>
#include <vector>

#include "engine/core/Fields.h"

// What the cross-promotion service answers. In JSON the names are in underscore case: "bundle_id".
namespace KippoBiz {

// One of the maker's apps.
struct App {
  static void Declare(Engine::ClassBuilder& c);

  std::string BundleId, Name;
  bool Installed = false;
  std::string UrlScheme, CompanyName;
};

struct ServiceConfigData {
  static void Declare(Engine::ClassBuilder& c);

  std::vector<App> Apps;
  int WebServiceVersion = 0;
};

// The one promotion to show: the tile's picture, and the page that a tap opens.
struct ServicePromoData {
  static void Declare(Engine::ClassBuilder& c);

  std::string ImageUrl, PageUrl, CampaignId, CampaignName, PromoId;
};

}  // namespace KippoBiz
