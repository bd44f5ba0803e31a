#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Lookup.h"

namespace Engine {
class MeshRenderer;
}

namespace Kestrow::Driving {

class DrivingController;

// Lays the shadows below it on the road: one under the vehicle, and one under each passenger beside it. They
// stay down when those jump, and shrink until they land.
class RoadShadows final : public Engine::Component {
 public:
  void OnStart() override { OnFixedStep(); }
  void OnFixedStep() override;
  void OnLateFrame() override;

 private:
  void Lay(Engine::SceneObject& shadow, const Engine::Bounds& figure) const;

  Engine::InParents<DrivingController> m_Scene{this};
  // Pictures two metres wide.
  Engine::AllInChildren<Engine::MeshRenderer, Engine::WithInactive> m_Shadows{this};
  // Of the vehicle, before the last physics step.
  Engine::Vector3 m_OldExtents;
};

}  // namespace Kestrow::Driving
