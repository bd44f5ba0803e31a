#pragma once

#include <string_view>

#include "engine/core/Json.h"
#include "engine/scene/Lookup.h"

namespace KippoBiz {

class Controller;
class MixpanelLibrary;

// The one door to the analytics service. The first call configures it and starts the crash reporter; with
// AnalyticsOptions that are missing or disabled, no call does anything. Events go to the Native bridge's
// library, or without a bridge to the Mixpanel web client. Properties are the members of a JSON object.
class Analytics final : public Engine::Component {
 public:
  // That of the Controller, or null. Throws on any thread but the main one.
  static Analytics* Find();

  void TrackEvent(std::string_view eventName, const Engine::Json& eventInfo = {});
  // The next event of that name tells how long it took from now.
  void TimeEvent(std::string_view eventName);
  // Brings the events so far to a safe place.
  void ArchiveEvents();
  // For devices that track an event later, by themselves. This one does not.
  void SaveEventInfoToNative(std::string_view eventName, const Engine::Json& eventInfo);
  // Sets a super property: one that goes with every event from now on.
  void SetProperty(std::string_view key, Engine::Json value);

 private:
  // False when analytics are off.
  bool Prepare();
  Engine::FrameTask ConfigureAsync();
  void ConfigureMixpanel();
  void AddDeviceProperties();
  void AddInstalledApps();
  MixpanelLibrary* FindLibrary() const;

  Engine::InParents<Controller> m_Controller{this};
  Engine::Json m_MixpanelProperties;
  bool m_IsMixpanelInitialized = false;
};

}  // namespace KippoBiz
