#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace KippoBiz {

// Names in lower case, each once, and their values; in the order of the address.
using UrlParameters = std::vector<std::pair<std::string, std::string>>;

// What the attribution SDK says of how the app came to be installed. What it leaves out is empty.
struct ConversionData {
  // What cannot be read gives an organic install.
  explicit ConversionData(std::string_view json);

  // Those of the query of an absolute address, up to the first part without "=".
  static UrlParameters ParseUrlParameters(std::string_view url);

  // It came without a campaign.
  bool IsOrganicInstall() const;
  // The deep link's win over the referrer's, and those over the one-link's.
  UrlParameters GetUrlParametersFromData(bool includeHttpReferrerParameters) const;

  std::string ClickTime, Status, ClickId, CostCentsUSD, InstallTime, CampaignName, MediaSource, OriginalCost,
      RedirectUrl, DeviceId, TimeStamp, ClickLookback;
  // Three links. The referrer may carry the one-link, and either of them the deep link.
  std::string HttpReferrerRaw, OneLinkInstallRaw, DeepLinkRaw;
  UrlParameters HttpReferrerParameters, OneLinkInstallParameters, DeepLinkParameters;
};

}  // namespace KippoBiz
