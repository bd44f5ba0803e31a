/*
 * Creates one lasting controller from a template and logs app events through it. Init tracks the
 * start, and each later pause tracks an exit. For an event, the observers are called in order of
 * priority with one shared Json object, which is logged afterwards.
 */
#include "biz/AnalyticsController.h"

#include <algorithm>

#include "biz/IAnalyticsObserver.h"
#include "content/resources/ResourceReferenceLoader.h"
#include "engine/core/Log.h"
#include "engine/frame/World.h"

using namespace Engine;
using KippoCore::Resources::ResourceReferenceLoader;

namespace KippoBiz {

void AnalyticsController::Init(const KippoCore::Resources::IResourceReference* reference) {
  if (*s_Instance || World::Current().IsQuitting()) return;
  ResourceReferenceLoader::Request request = ResourceReferenceLoader::Load<AnalyticsController>(reference);
  const auto* source = Cast<AnalyticsController>(request->GetAsset());
  // Nothing is stored on failure, so a later Init tries again.
  if (!source) return Log::Error(nullptr, "{0}", request->GetError());
  AnalyticsController& controller = Clone(*source);
  controller.SetName(source->GetName());
  controller.GetSceneObject().KeepAcrossScenes();
  s_Instance = &controller;
  controller.TrackEvent("App Started");
}

void AnalyticsController::OnPause(bool isPaused) {
  if (isPaused) TrackEvent("App Exit");
}

void AnalyticsController::TrackEvent(std::string_view eventName) {
  std::vector<IAnalyticsObserver*> observers = GetComponentsInChildren<IAnalyticsObserver>();
  // Lower priorities come first, and equal ones keep the order in which they were found.
  std::ranges::stable_sort(observers, {}, &IAnalyticsObserver::GetPriority);
  Json eventInfo = Json::MakeObject();
  for (IAnalyticsObserver* observer : observers) observer->OnTrackEvent(eventName, eventInfo);
  Log::Message(nullptr, "[AnalyticsController] {0} {1}", eventName, eventInfo.ToText());
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::AnalyticsController)
