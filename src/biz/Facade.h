#pragma once

#include <string_view>

#include "engine/core/Event.h"
#include "engine/core/Json.h"

namespace KippoBiz {

// The app's door to the business services. Each call makes their Controller when needed, does nothing when
// there can be none, and throws on any thread but the main one.
class Facade {
 public:
  // A page for parents, or a promotion, is about to cover the scene; it has closed.
  inline static Engine::Event<> OnWebViewWillAppear, OnWebViewDidDisappear;

  static void OnApplicationStart();
  // The title comes and goes. The services show their buttons only there.
  static void OnSceneWillAppear(bool animated);
  static void OnSceneDidAppear(bool animated);
  static void OnSceneWillDisappear(bool animated);
  static void OnSceneDidDisappear(bool animated);

  // See Analytics. The properties of an event are the members of a JSON object.
  static void TrackEvent(std::string_view eventName, const Engine::Json& eventInfo = {});
  static void TimeEvent(std::string_view eventName);
  static void ArchiveEvents();
  static void SaveEventInfoToNative(std::string_view eventName, const Engine::Json& eventInfo);

  // See Service.
  static void SetFetchAppDataDelegate(Engine::Callback<void(Engine::Callback<void(Engine::Json)>)> fetch);
};

}  // namespace KippoBiz
