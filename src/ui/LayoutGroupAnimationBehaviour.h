#pragma once

#include "engine/core/Curve.h"
#include "engine/ui/LayoutGroup.h"

namespace KippoUI {

// Lets the items of the layout group on its object bounce apart now and then.
class LayoutGroupAnimationBehaviour final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The group's spacing between two bounces: what it was at the start.
  float GetStartingWidth() const { return m_StartingWidth; }

  void OnStart() override;
  void OnFrame() override;

 private:
  Engine::FrameTask Bounce();

  // In seconds.
  float m_TimeBeforeBounce = 6;
  float m_BounceDuration = 1;
  // From 0 to 1 in time; at a value of 1 the spacing has grown by the distance.
  Engine::Curve m_BounceCurve;
  float m_BounceDistance = 10;
  Engine::TaskHandle m_BounceTask;
  Engine::Ref<Engine::LayoutGroup> m_Layout;
  float m_StartingWidth = 0;
};

}  // namespace KippoUI
