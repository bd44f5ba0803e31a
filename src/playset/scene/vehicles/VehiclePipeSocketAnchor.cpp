/*
 * After each update of a dock, moves a Moveable to a point kept in the dock's space. Sideways it
 * follows at once; downwards it falls at its own growing speed until the point stops it.
 */
#include "playset/scene/vehicles/VehiclePipeSocketAnchor.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Spots::Vehicles {

void VehiclePipeSocketAnchor::Declare(ClassBuilder& c) {
  c.Field("Dock", &VehiclePipeSocketAnchor::m_Dock);
  c.Field("Gravity", &VehiclePipeSocketAnchor::m_Gravity);
}

void VehiclePipeSocketAnchor::OnEnable() {
  if (m_Dock) m_AnchorPoint = m_Dock->GetDockTransform().PointFromScene(m_Moveable->GetPosition()).XY();
  Subscribe<&Rigs::IDock::OnDidUpdate, &VehiclePipeSocketAnchor::ApplyAnchor>(m_Dock);
}

void VehiclePipeSocketAnchor::ApplyAnchor() {
  Vector2 position = m_Moveable->GetPosition(),
          rest = m_Dock->GetDockTransform().PointToScene(m_AnchorPoint).XY();
  // If the point drops from 1 to 0.5 under a lid at rest, the default gravity takes the lid to
  // 0.99, then 0.97, and never below 0.5.
  float height = std::max(rest.Y, position.Y + m_Moveable->GetVelocity().Y - m_Gravity);
  // The way is set as a velocity because the next update reads it as the speed of the fall.
  m_Moveable->SetVelocity(Vector2(rest.X, height) - position);
  m_Moveable->ApplyVelocity();
  // A gap of up to one step's gravity still counts as resting.
  if (height - rest.Y <= m_Gravity) OnDidApplyAnchor.Raise(*this);
}

}  // namespace KippoPlayset::Spots::Vehicles

ENGINE_CLASS(KippoPlayset::Spots::Vehicles::VehiclePipeSocketAnchor)
