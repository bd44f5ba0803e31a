#pragma once

#include <optional>

#include "engine/drawing/MeshRenderer.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Lookup.h"
#include "playsets/kestrow/common/core/StoryTypes.h"
#include "playsets/kestrow/driving/vehicle/VehicleMarkers.h"

namespace Kestrow::PitStop::Wash {

class WashingVehicleDrag;

// Turns the driving vehicle on its object into one to wash: templates/kestrow/wash/vehicle.yaml. It switches
// the driving parts off, adds a WashingVehicleDrag, and tells where the body and the wheels are.
class WashingVehicle final : public Engine::Component, public virtual IVehicle {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The same as its VehicleController's, as the multiplexer sees both.
  VehicleType GetType() const override { return m_VehicleType; }
  FuelType GetFuelType() const override { return FuelType::Gas; }

  // The object with the unseen mesh of the body, on which dirt and bubbles ride. Null without one.
  Engine::SceneObject* GetMask();
  Engine::Bounds GetMaskBounds();
  // Where a ray from the point into the scene meets the mask.
  std::optional<Engine::Vector3> CastAtMask(Engine::Vector3 origin);
  bool IsOverWheel(Engine::Vector2 point) const;

  // A push by something that has moved so far across it.
  void ApplyMovementForce(Engine::Vector2 movementDelta, Engine::Vector2 position);

  void OnEnable() override;
  void OnStart() override;

 private:
  Engine::MeshRenderer* GetMaskRenderer();

  VehicleType m_VehicleType = VehicleType::Unknown;
  Engine::InChildren<Driving::VehicleMask, Engine::WithInactive> m_Mask{this};
  Engine::Ref<Engine::MeshRenderer> m_MaskRenderer;
  Engine::Ref<WashingVehicleDrag> m_Drag;
  std::vector<Engine::Ref<Engine::CircleCollider>> m_WheelColliders;
};

}  // namespace Kestrow::PitStop::Wash
