#pragma once

#include "engine/core/Event.h"

namespace KippoBiz {

// What the app's shell tells the business services, and hears from them. There are no services behind it yet:
// each call is only logged, and no page ever opens.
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
};

}  // namespace KippoBiz
