/*
 * Looks up the define symbol of a platform in a fixed table, and builds its unique string by
 * putting a prefix before the name the field system writes for it.
 */
#include "platform/PlatformExtensions.h"

namespace KippoPlatform::PlatformExtensions {

std::string_view ToDefineSymbol(Platform platform) {
  using enum Platform;
  // Unknown and WindowsPhone have no row, so the search below falls through to the empty result
  // for them. The views point at literals and stay valid after the call.
  static constexpr std::pair<Platform, std::string_view> symbols[] = {
      {iOS, "KIPPO_IOS"},
      {GooglePlay, "KIPPO_GOOGLE_PLAY"},
      {Kindle, "KIPPO_KINDLE"},
      {KindleFreeTime, "KIPPO_KINDLE_FREE_TIME"},
      {WindowsStore, "KIPPO_WINDOWS_STORE"},
      {Nabi, "KIPPO_NABI"},
      {AmazonTeal, "KIPPO_AMAZON_TEAL"},
      {SamsungMilk, "KIPPO_SAMSUNG_MILK"},
      {GooglePlayFree, "KIPPO_GOOGLE_PLAY_FREE"},
      {PartnerStore, "KIPPO_PARTNER_STORE"},
      {tvOS, "KIPPO_TVOS"},
      {Bemobi, "KIPPO_BEMOBI"},
      {Thales, "KIPPO_THALES"},
      {PanasonicEx, "KIPPO_PANASONIC_EX"},
      {Hatch, "KIPPO_HATCH"},
      {KindleFireTV, "KIPPO_KINDLE_FIRETV"}};
  for (const auto& [known, symbol] : symbols)
    if (known == platform) return symbol;
  return {};
}

std::string ToKippoUniqueString(Platform platform) {
  return std::string(KIPPO_PREFIX) + Engine::FieldKind<Platform>::Write(platform).AsText();
}

}  // namespace KippoPlatform::PlatformExtensions
