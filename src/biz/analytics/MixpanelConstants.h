#pragma once

// The events of the title's two buttons. The projects' tokens are in the Settings.
namespace KippoBiz::MixpanelConstants {

constexpr char EventForParentsClicksHomeScreenIcon[] = "For Parents - Clicked on Home Screen";
constexpr char EventXPromoClicksHomeScreenIcon[] = "X-Promo - Clicks Home Screen Icon";
constexpr char EventXPromoImpressionIconOnHomeScreen[] = "X-Promo - Impression Icon on Home Screen";

}  // namespace KippoBiz::MixpanelConstants
