#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/grabbing/Grabbable.h"
#include "playset/scene/time/TimeStateManager.h"

namespace KippoPlayset::Time {

// Sets a time of day, with a sound, when a grabbable is tapped: that of its own object, unless the scene
// names one.
class TimeStateSwitcher final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnRelease(Core::Grabbable&, KippoTouch::Touch& touch);

  TimeState m_TimeState = TimeState::Day;
  Engine::Ref<Engine::SceneObject> m_Audio;
  Engine::OnSelf<Core::Grabbable> m_Grabbable{this};
};

}  // namespace KippoPlayset::Time
