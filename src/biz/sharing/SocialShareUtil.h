#pragma once

#include <memory>
#include <string_view>

#include "engine/core/Callback.h"
#include "engine/core/PerWorld.h"

namespace KippoBiz {

// Hears whether it was shared.
using ShareHandler = Engine::Callback<void(bool)>;

// The device's share sheet.
class INativeSocialShare {
 public:
  // Null on this machine, which has none: the mock adapter is used then.
  inline static Engine::PerWorld<std::shared_ptr<INativeSocialShare>> Installed{nullptr};

  virtual ~INativeSocialShare() = default;
  virtual void Share(std::string_view url, std::string_view text, ShareHandler listener) = 0;
};

class ISocialSharePlatform {
 public:
  virtual ~ISocialSharePlatform() = default;
  virtual void SocialShare(std::string_view url, std::string_view text, ShareHandler completionHandler) = 0;
};

namespace SocialShareUtil {

// The handler is called once at most, and not when another share has begun meanwhile. Nothing in the app
// shares anything.
void SocialShare(std::string_view url, std::string_view text, ShareHandler completionHandler = {});

}  // namespace SocialShareUtil
}  // namespace KippoBiz
