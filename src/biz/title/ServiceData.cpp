/*
 * Registers the fields of the service's answers with the engine's class builder, each under the
 * same spelling as its member. ServiceConfigData holds a list of App records, so App declares its
 * own fields too. A new member needs a line here to be known to the builder.
 */
#include "biz/title/ServiceData.h"

using namespace Engine;

namespace KippoBiz {

void App::Declare(ClassBuilder& c) {
  c.Field("BundleId", &App::BundleId);
  c.Field("Name", &App::Name);
  c.Field("Installed", &App::Installed);
  c.Field("UrlScheme", &App::UrlScheme);
  c.Field("CompanyName", &App::CompanyName);
}

void ServiceConfigData::Declare(ClassBuilder& c) {
  c.Field("Apps", &ServiceConfigData::Apps);
  c.Field("WebServiceVersion", &ServiceConfigData::WebServiceVersion);
}

void ServicePromoData::Declare(ClassBuilder& c) {
  c.Field("ImageUrl", &ServicePromoData::ImageUrl);
  c.Field("PageUrl", &ServicePromoData::PageUrl);
  c.Field("CampaignId", &ServicePromoData::CampaignId);
  c.Field("CampaignName", &ServicePromoData::CampaignName);
  c.Field("PromoId", &ServicePromoData::PromoId);
}

}  // namespace KippoBiz
