#pragma once

#include "biz/analytics/IAnalyticsObserver.h"
#include "engine/scene/Component.h"

namespace KippoApp::Analytics {

// Adds to the event "App Exit" in which scene the app was left: its file, or just its name in an app with one
// playset.
class AppExitObserver final : public Engine::Component, public virtual KippoBiz::IAnalyticsObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  std::string_view GetKey() const { return "Scene"; }
  int GetPriority() const override { return m_Priority; }
  void SetPriority(int priority) { m_Priority = priority; }
  void OnTrackEvent(std::string_view eventName, Engine::Json& eventInfo) override;

 private:
  int m_Priority = 0;
};

}  // namespace KippoApp::Analytics
