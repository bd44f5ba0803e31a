#pragma once

#include <functional>
#include <string>
#include <utility>

#include "engine/core/Event.h"
#include "engine/core/Object.h"

namespace KippoDebug {

// Draws anywhere on the screen while it is switched on, whatever the console does. Its switch is on the page
// "External". It lasts as long as its owner.
class DebugOnGUIClient {
 public:
  DebugOnGUIClient(std::string name, const Engine::Object* context, std::function<void()> onDebugGUI)
      : Name(std::move(name)), ContextObject(context), OnDebugGUI(std::move(onDebugGUI)) {}

  bool IsEnabled() const { return m_IsEnabled; }
  void SetEnabled(bool isEnabled) {
    if (std::exchange(m_IsEnabled, isEnabled) != isEnabled) OnEnabledDidChange.Raise(*this);
  }

  const std::string Name;
  const Engine::Ref<const Engine::Object> ContextObject;
  const std::function<void()> OnDebugGUI;
  Engine::Event<DebugOnGUIClient&> OnEnabledDidChange;

 private:
  bool m_IsEnabled = false;
};

}  // namespace KippoDebug
