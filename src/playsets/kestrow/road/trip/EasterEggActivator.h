#pragma once

#include <vector>

#include "engine/scene/Lookup.h"
#include "engine/sound/AudioSource.h"
#include "touch/ISingleTouchObserver.h"

namespace Kestrow::Terrain {

// A hidden gesture: three fingers, held for three seconds, make the next drive a bonus trip. It only watches:
// the fingers do whatever else they would.
class EasterEggActivator final : public Engine::Component, public virtual KippoTouch::ISingleTouchObserver {
 public:
  static constexpr size_t REQUIRED_TOUCH_COUNT = 3;
  static constexpr float REQUIRED_TOUCH_DURATION = 3;

  void OnEnable() override;
  void OnDisable() override { m_Touches.clear(); }
  void OnFrame() override;

  bool OnTouchBegan(KippoTouch::Touch& touch) override;
  void OnTouchMoved(KippoTouch::Touch&) override {}
  void OnTouchEnded(KippoTouch::Touch& touch) override;
  void OnTouchCancelled(KippoTouch::Touch& touch) override { OnTouchEnded(touch); }

 private:
  Engine::InChildren<Engine::AudioSource> m_Sound{this};
  std::vector<KippoTouch::TouchRef> m_Touches;
  // For how many seconds enough of them have been held.
  float m_TouchCountTime = 0;
};

}  // namespace Kestrow::Terrain
