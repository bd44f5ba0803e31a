/*
 * Counts launches in the Preferences, tracks the start and the exit of the app, and lets observers
 * add to events on their way to the Facade. Init makes the controller as a clone that outlives
 * scene changes; the controller and the list of added observers are held per world. TrackEvent
 * gathers the observers, asks them in order of priority, then sends and logs the result. "App
 * Started" goes directly to the Facade and passes no observers, while "App Exit" from OnPause
 * does.
 */
#include "biz/analytics/AnalyticsController.h"

#include <algorithm>

#include "biz/DebugContext.h"
#include "biz/Facade.h"
#include "content/resources/ResourceReferenceLoader.h"
#include "engine/device/Preferences.h"
#include "engine/scene/Singleton.h"
#include "navigation/SceneController.h"
#include "navigation/SceneNavigator.h"
#include "utils/components/ObserverCall.h"
#include "utils/dates/DateTimeUtil.h"

using namespace Engine;
using KippoCore::Resources::ResourceReferenceLoader;

namespace KippoBiz {
namespace {

constexpr char AppStarted[] = "App Started", AppExit[] = "App Exit";

PerWorld<Ref<AnalyticsController>> s_AnalyticsController;
PerWorld<std::vector<Ref<IAnalyticsObserver>>> s_Observers;

void CreateAnalyticsController(const KippoCore::Resources::IResourceReference* reference) {
  // A second Init keeps the first controller, though it still counts and tracks another launch.
  if (*s_AnalyticsController || !IsAppRunning()) return;
  ResourceReferenceLoader::Request request = ResourceReferenceLoader::Load<AnalyticsController>(reference);
  const auto* source = Cast<AnalyticsController>(request->GetAsset());
  // A template that does not load, or is of another type, leaves the app without a controller.
  // Init goes on to count and track the launch all the same, since those steps are static.
  if (!source) return Log::Error(DebugContext::GetKippoBiz(), "{0}", request->GetError());
  AnalyticsController& controller = Clone(*source);
  controller.SetName(source->GetName());
  controller.GetSceneObject().KeepAcrossScenes();
  s_AnalyticsController = &controller;
}

void AddObserversBelow(const Component* top, std::vector<Ref<IAnalyticsObserver>>& observers) {
  if (!top) return;
  for (auto* observer : top->GetComponentsInChildren<IAnalyticsObserver>()) observers.push_back(observer);
}

}  // namespace

void AnalyticsController::Init(const KippoCore::Resources::IResourceReference* reference) {
  CreateAnalyticsController(reference);
  // Called for its side effect: on the first launch it stores the time.
  GetAppInstallTime();
  // The count is raised before the event reads it, so a stored 4 is reported as 5. The sum is made
  // in 64 bits, because adding 1 to the largest int would overflow.
  Preferences::SetInt(PreferenceNumberOfLaunchesKey, int64_t{GetAppLaunchCounter()} + 1);
  Preferences::Save();
  Facade::TrackEvent(AppStarted, Json::Members{{"count", GetAppLaunchCounter()}});
  Facade::TimeEvent(AppExit);
}

AnalyticsController* AnalyticsController::GetInstance() { return s_AnalyticsController->Get(); }

// Each return from a pause starts the timing of "App Exit" anew, as Init did for the launch, so
// the time away is not counted.
void AnalyticsController::OnPause(bool isPaused) {
  if (isPaused)
    TrackEvent(AppExit, Json::MakeObject());
  else
    Facade::TimeEvent(AppExit);
}

int64_t AnalyticsController::GetAppInstallTime() {
  // A stored 0 counts as not yet set. The clock gives milliseconds, so 1700000000500 is stored as
  // 1700000000 seconds.
  if (Preferences::GetInt64(PreferenceAppInstallTimeKey) == 0)
    Preferences::SetInt(
        PreferenceAppInstallTimeKey,
        static_cast<int64_t>(KippoUtils::DateTimeUtil::UtcNowMillisecondsSinceEpoch() / 1000));
  return Preferences::GetInt64(PreferenceAppInstallTimeKey);
}

int AnalyticsController::GetAppLaunchCounter() { return Preferences::GetInt(PreferenceNumberOfLaunchesKey); }
void AnalyticsController::ClearPreferences() { Preferences::Delete(PreferenceNumberOfLaunchesKey); }

void AnalyticsController::AddObserver(Ref<IAnalyticsObserver> observer) { s_Observers->push_back(observer); }

// Takes out the first match only: an observer that was added twice needs two removals. One that is
// not in the list is ignored.
void AnalyticsController::RemoveObserver(const Ref<IAnalyticsObserver>& observer) {
  auto found = std::find(s_Observers->begin(), s_Observers->end(), observer);
  if (found != s_Observers->end()) s_Observers->erase(found);
}

// The properties are taken by value, so what observers add reaches the event and the log but not
// the caller's own object.
void AnalyticsController::TrackEvent(std::string_view eventName, Json eventInfo) {
  CollectEventInfoFromAnalyticsObservers(eventName, eventInfo);
  Facade::TrackEvent(eventName, eventInfo);
  Log::Message(DebugContext::GetKippoBiz(), "Analytics - eventName: {0}", eventName);
  for (const auto& [key, value] : eventInfo.GetMembers())
    Log::Message(DebugContext::GetKippoBiz(), "{0} : {1}", key,
                 value.IsText() ? value.AsText() : value.ToText());
}

void AnalyticsController::CollectEventInfoFromAnalyticsObservers(std::string_view eventName,
                                                                 Json& eventInfo) {
  // Observers are gathered in a local list before the first is called, so one that adds or removes
  // observers during its call does not disturb the loop.
  std::vector<Ref<IAnalyticsObserver>> observers;
  AddObserversBelow(GetInstance(), observers);
  if (const auto* navigator = KippoNavigation::SceneNavigator::GetInstance())
    AddObserversBelow(navigator->GetCurrentSceneController(), observers);
  // Entries whose observer is gone stay in the shared list and are passed over here, because the
  // sort below reads the priority of each one it gets.
  for (const Ref<IAnalyticsObserver>& observer : *s_Observers)
    if (observer) observers.push_back(observer);
  // Equal priorities keep the order of gathering: the controller's own, the scene's, then the
  // added ones. With priorities 5, 1 and 5, the second is asked first, then the first, then the
  // third.
  std::ranges::stable_sort(observers, {}, [](const auto& observer) { return observer->GetPriority(); });
  for (const Ref<IAnalyticsObserver>& observer : observers)
    KippoUtils::CallObserver(observer, &IAnalyticsObserver::OnTrackEvent, eventName, eventInfo);
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::AnalyticsController)
