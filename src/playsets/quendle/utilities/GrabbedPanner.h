#pragma once

#include "playset/scene/panning/PanDragger.h"
#include "playsets/quendle/Basics.h"

namespace Quendle {

// Pans the scene with a finger that somebody else has taken.
class GrabbedPanner final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void UpdateGrabbedPanner(Touch* touch);
  void Release(Touch& touch) { m_Grabbable->Release(touch); }

 private:
  Engine::Ref<KippoPlayset::Panning::PanDragger> m_PanDragger;
  Engine::Ref<Grabbable> m_Grabbable;
  Engine::Ref<Engine::Camera> m_Camera;
};

}  // namespace Quendle
