#pragma once

#include "engine/scene/Lookup.h"

namespace Engine {
class Polyline;
}

namespace Kestrow::Driving {

class VehicleAxle;

// Draws a strut from its object to an axle, with the line on its object, which must be in its own space.
class VehicleSuspension final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnFrame() override;

 private:
  Engine::Ref<VehicleAxle> m_Axle;
  float m_Width = 0.1f;
  Engine::OnSelf<Engine::Polyline> m_Line{this};
};

}  // namespace Kestrow::Driving
