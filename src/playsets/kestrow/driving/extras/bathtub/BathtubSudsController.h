#pragma once

#include "playsets/kestrow/driving/extras/bathtub/BathtubBubble.h"

namespace Kestrow::Driving {
class VehicleController;
}

namespace Kestrow::Driving::Bathtub {

// Lets bubbles rise from the rim of the tub, between its two ends: every 25 frames at rest, and in every
// frame at speed. They come from a pool below it.
class BathtubSudsController final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // Until the next bubble at the vehicle's speed now.
  void ResetFramesBeforeBubble();

  void OnFrame() override;

 private:
  // In this frame.
  Engine::Vector2 GetMotion() const;
  Engine::Vector3 RandomBubblePosition() const;

  Engine::InParents<VehicleController> m_Vehicle{this};
  Engine::InChildren<BathtubBubblePool, Engine::WithInactive> m_BubblePool{this};
  Engine::Ref<Engine::Transform> m_Left, m_Right;
  int m_FramesBeforeBubble = 0;
};

}  // namespace Kestrow::Driving::Bathtub
