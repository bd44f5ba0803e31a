#include "biz/sharing/SocialShareUtil.h"

#include "engine/core/Log.h"

using namespace Engine;

namespace KippoBiz {
namespace {

class SocialShareAndroidPlatform final : public virtual ISocialSharePlatform {
 public:
  void SocialShare(std::string_view url, std::string_view text, ShareHandler completionHandler) override {
    m_Handler = std::make_shared<ShareHandler>(std::move(completionHandler));
    // A weak reference, so that the late answer of a share that was replaced reaches nobody.
    (*INativeSocialShare::Installed)->Share(url, text, [weak = std::weak_ptr(m_Handler)](bool success) {
      if (std::shared_ptr<ShareHandler> handler = weak.lock()) std::exchange(*handler, nullptr)(success);
    });
  }

 private:
  std::shared_ptr<ShareHandler> m_Handler;
};

class SocialShareMockPlatform final : public virtual ISocialSharePlatform {
 public:
  void SocialShare(std::string_view url, std::string_view text, ShareHandler completionHandler) override {
    Log::Message(nullptr, "Social share Mock Platform\nUrl: {0}\nText: {1}", url, text);
    completionHandler(true);
  }
};

}  // namespace

void SocialShareUtil::SocialShare(std::string_view url, std::string_view text,
                                  ShareHandler completionHandler) {
  static PerWorld<std::shared_ptr<ISocialSharePlatform>> s_Platform;
  if (!*s_Platform && *INativeSocialShare::Installed)
    s_Platform = std::make_shared<SocialShareAndroidPlatform>();
  if (!*s_Platform) s_Platform = std::make_shared<SocialShareMockPlatform>();
  (*s_Platform)->SocialShare(url, text, std::move(completionHandler));
}

}  // namespace KippoBiz
