#pragma once

#include "playset/scene/common/Slider.h"
#include "playset/utils/VisibilityObserver.h"

namespace Glimmet::Spots::CowboyGrolle {

// A handle that slides up and down, and that a spring brings back to stop B. Once a finger has had it, or it
// has tapped itself on coming into view, each way down pumps.
class Pump final : public KippoPlayset::Spots::Common::Slider {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Pump() { m_Orientation = Orientations::Vertical; }

  // In each step of a way down, with its speed.
  Engine::Event<float> OnWillPump;

  void ApplyTap() override;
  void OnEnable() override;

 private:
  void OnWillMove(bool isHeld) override;
  void OnHitStop() override;
  void OnVisibilityChange();

  // It taps itself each time that the last of them comes into view. They must stand still: what the pump
  // moves would swing across the edge of the screen for ever.
  std::vector<Engine::Ref<KippoPlayset::Utils::Renderer::VisibilityObserver>> m_VisibilityObservers;
  float m_SpringStiffness = 0, m_SpringDamping = 0;
  // For hitting a stop. One alone serves both ways.
  Engine::Ref<Engine::SceneObject> m_PumpUpAudio, m_PumpDownAudio;
  // Two speeds of the hit, and the volume factors that they have.
  Engine::Vector2 m_SwipeRange, m_VolumeRange;
  bool m_IsArmed = false;
};

}  // namespace Glimmet::Spots::CowboyGrolle
