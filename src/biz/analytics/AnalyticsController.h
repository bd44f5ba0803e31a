#pragma once

#include <string_view>

#include "biz/analytics/IAnalyticsObserver.h"
#include "content/resources/IResourceReference.h"
#include "engine/scene/Component.h"

namespace KippoBiz {

// Counts the launches, and tracks "App Started" and, at each pause, "App Exit". Its TrackEvent lets observers
// add to an event: those on its own object and below, on the current scene's controller and below, and those
// that were added here.
class AnalyticsController final : public Engine::Component {
 public:
  static constexpr char PreferenceAppInstallTimeKey[] = "appInstallTime";
  static constexpr char PreferenceNumberOfLaunchesKey[] = "numberOfLaunches";

  // Call it once for each launch. It makes the one controller from its template, unless the app quits.
  static void Init(const KippoCore::Resources::IResourceReference* reference);
  static AnalyticsController* GetInstance();

  // Of the first launch, in seconds since 1970.
  static int64_t GetAppInstallTime();
  static int GetAppLaunchCounter();
  // Forgets the launches, but not the time of the first.
  static void ClearPreferences();

  // One that is added twice is asked twice.
  static void AddObserver(Engine::Ref<IAnalyticsObserver> observer);
  static void RemoveObserver(const Engine::Ref<IAnalyticsObserver>& observer);
  // Also logs the event.
  static void TrackEvent(std::string_view eventName, Engine::Json eventInfo);
  static void CollectEventInfoFromAnalyticsObservers(std::string_view eventName, Engine::Json& eventInfo);

  void OnPause(bool isPaused) override;
};

}  // namespace KippoBiz
