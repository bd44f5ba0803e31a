#pragma once

#include <string_view>

#include "engine/core/Callback.h"

namespace KippoBiz {

// Gets the link, which is empty when none could be made.
using InviteUrlHandler = Engine::Callback<void(std::string_view)>;

class IShareInviteUrlPlatform {
 public:
  virtual ~IShareInviteUrlPlatform() = default;
  virtual void GenerateShareInviteUrl(std::string_view channel, std::string_view campaign,
                                      std::string_view oneLinkId, InviteUrlHandler completionHandler) = 0;
};

namespace ShareInviteUrlUtil {

// Has the attribution SDK make a personal link to the app, which it can only once it was started. On a
// machine without the SDK the link is the Settings' WebSiteUrl. A new request takes the place of one that is
// waiting. Nothing in the app invites anybody.
void GenerateShareInviteUrl(std::string_view channel, std::string_view campaign, std::string_view oneLinkId,
                            InviteUrlHandler completionHandler);

}  // namespace ShareInviteUrlUtil
}  // namespace KippoBiz
