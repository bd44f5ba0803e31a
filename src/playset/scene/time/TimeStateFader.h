#pragma once

#include "engine/drawing/Renderer.h"
#include "engine/scene/Lookup.h"
#include "playset/scene/time/TimeStateTransition.h"

namespace KippoPlayset::Time {

// Fades a picture in at one time of day, OpaqueTime, and out at the other. If its renderer has a material,
// all that share that material fade with it.
class TimeStateFader final : public TimeStateBlend {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // It begins as by day, also with a material that the last visit has left at night.
  void OnCreate() override { Finish(); }

 private:
  void Show(float progress) override;

  Engine::OnSelf<Engine::Renderer> m_Renderer{this};
};

}  // namespace KippoPlayset::Time
