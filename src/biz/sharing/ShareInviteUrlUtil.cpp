#include "biz/sharing/ShareInviteUrlUtil.h"

#include "biz/Settings.h"
#include "biz/attribution/AppsFlyerWrapper.h"

using namespace Engine;

namespace KippoBiz {
namespace {

class ShareInviteUrlAndroidPlatform final : public Referable, public virtual IShareInviteUrlPlatform {
 public:
  void GenerateShareInviteUrl(std::string_view channel, std::string_view campaign, std::string_view oneLinkId,
                              InviteUrlHandler completionHandler) override {
    const AppsFlyerWrapper* wrapper = AppsFlyerWrapper::GetInstance();
    AppsFlyerListener* listener = wrapper ? wrapper->GetSDKListener() : nullptr;
    if (!listener) return completionHandler("");
    m_LinkGeneratedAction = std::move(completionHandler);
    IAppsFlyerSdk& sdk = **IAppsFlyerSdk::Installed;
    if (!oneLinkId.empty()) sdk.setAppInviteOneLinkID(oneLinkId);
    listener->OnInviteLinkGenerated.Add<&ShareInviteUrlAndroidPlatform::OnLinkGenerated>(*this);
    sdk.generateUserInviteLink(Json::Members{{"channel", channel}, {"campaign", campaign}}, *listener);
  }

 private:
  void OnLinkGenerated(bool success, std::string_view link) {
    std::exchange(m_LinkGeneratedAction, nullptr)(success ? link : "");
  }

  InviteUrlHandler m_LinkGeneratedAction;
};

class ShareInviteUrlMockPlatform final : public virtual IShareInviteUrlPlatform {
 public:
  void GenerateShareInviteUrl(std::string_view channel, std::string_view campaign, std::string_view,
                              InviteUrlHandler completionHandler) override {
    Log::Message(nullptr, "GenerateShareInviteUrl Mock Platform\nChannel: {0}\nCampaign: {1}", channel,
                 campaign);
    completionHandler(Settings::Get().WebSiteUrl);
  }
};

}  // namespace

void ShareInviteUrlUtil::GenerateShareInviteUrl(std::string_view channel, std::string_view campaign,
                                                std::string_view oneLinkId,
                                                InviteUrlHandler completionHandler) {
  static PerWorld<std::shared_ptr<IShareInviteUrlPlatform>> s_Platform;
  if (!*s_Platform && *IAppsFlyerSdk::Installed)
    s_Platform = std::make_shared<ShareInviteUrlAndroidPlatform>();
  if (!*s_Platform) s_Platform = std::make_shared<ShareInviteUrlMockPlatform>();
  (*s_Platform)->GenerateShareInviteUrl(channel, campaign, oneLinkId, std::move(completionHandler));
}

}  // namespace KippoBiz
