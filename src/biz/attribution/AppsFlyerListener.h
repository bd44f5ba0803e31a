#pragma once

#include <string_view>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace KippoBiz {

// Takes the attribution SDK's callbacks, under the names that the SDK gives them, and raises them as events.
class AppsFlyerListener final : public Engine::Component {
 public:
  // With the data as JSON; with the error.
  Engine::Event<std::string_view> OnConversionDataReceivedSuccess, OnConversionDataReceivedFailed;
  // Whether there is a link, and the link.
  Engine::Event<bool, std::string_view> OnInviteLinkGenerated;

  void onConversionDataSuccess(std::string_view json);
  void onConversionDataFail(std::string_view error);
  void onAppOpenAttribution(std::string_view data);
  void onAppOpenAttributionFailure(std::string_view error);
  void onInviteLinkGenerated(std::string_view link) { OnInviteLinkGenerated.Raise(true, link); }
  void onInviteLinkGeneratedFailure(std::string_view) { OnInviteLinkGenerated.Raise(false, {}); }
  void onOpenStoreLinkGenerated(std::string_view) {}
};

}  // namespace KippoBiz
