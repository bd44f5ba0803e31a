#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "playsets/kestrow/driving/scene/Gradient.h"

namespace Kestrow::Terrain {

// On a night sky: turns it into day over the last stretch of the road, for the destinations have the colours
// of the day. It goes by its own place, so backing up brings the night back.
class Daybreak final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnStart() override;
  void OnFrame() override;

 private:
  // The gradient, in the colours of the night, and the picture that fades away.
  Engine::Ref<Driving::Gradient> m_Backdrop;
  Engine::Ref<Engine::SceneObject> m_Stars;
  Engine::Color m_DayTop, m_DayBottom;

  Engine::Color m_NightTop, m_NightBottom;
};

}  // namespace Kestrow::Terrain
