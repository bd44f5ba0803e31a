#pragma once

#include <string_view>

#include "content/resources/IResourceReference.h"
#include "engine/core/PerWorld.h"
#include "engine/scene/Component.h"

namespace KippoBiz {

// Notes that the app starts and that it is left. Nothing is counted or sent yet: the events are only logged,
// with what the IAnalyticsObservers on its object and below add to them.
class AnalyticsController final : public Engine::Component {
 public:
  // Makes the one controller of the app from its template, unless that was done or the app quits.
  static void Init(const KippoCore::Resources::IResourceReference* reference);

  void OnPause(bool isPaused) override;

 private:
  void TrackEvent(std::string_view eventName);

  inline static Engine::PerWorld<Engine::Ref<AnalyticsController>> s_Instance{nullptr};
};

}  // namespace KippoBiz
