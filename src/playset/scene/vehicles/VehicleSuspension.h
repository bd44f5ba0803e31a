#pragma once

#include "playset/core/snapping/SnappingForce.h"
#include "playset/scene/vehicles/VehiclePipeSocketAnchor.h"

namespace KippoPlayset::Spots::Vehicles {

// A damped spring on which a vehicle's body, the Moveable of its object, bounces about a local place of 0, 0.
class VehicleSuspension final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // Both count in the next step. Only what is vertical does.
  void ApplyForce(Engine::Vector2 force) { m_ExternalForce += force.Y; }
  // The weight of all that is in those sockets.
  void ApplyLoad(const Sockets::SnappingForce& seats);
  // One step.
  void UpdateSuspension();
  void OnEnable() override;

 private:
  void OnAnchor(VehiclePipeSocketAnchor& anchor) {
    ApplyForce(-m_Recoil * anchor.GetMoveable().GetVelocity());
  }

  // Of its local y. At a limit it stops dead.
  float m_UpperLimit = 0.25f, m_LowerLimit = -0.25f;
  float m_Mass = 4, m_Stiffness = 0.5f;
  // The share of the speed that goes in each step.
  float m_Damping = 0.12f;
  // The weight for each unit of a piece's mass.
  float m_Gravity = 0.01f;
  // If set, that share of its speed pushes back on the body while it rests there.
  Engine::Ref<VehiclePipeSocketAnchor> m_PipeAnchor;
  float m_Recoil = 0;
  Engine::OnSelf<Core::Moveable> m_Body{this};
  float m_ExternalForce = 0;
};

}  // namespace KippoPlayset::Spots::Vehicles
