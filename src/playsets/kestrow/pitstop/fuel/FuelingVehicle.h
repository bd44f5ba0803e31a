#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Lookup.h"
#include "playsets/kestrow/common/core/StoryTypes.h"

namespace KippoMesh {
class MeshAnimator;
class MeshAnimatorMultiplexer;
}  // namespace KippoMesh
namespace KippoTouch {
class Touch;
class TouchArea;
}  // namespace KippoTouch

namespace Kestrow::PitStop::Fuel {

// A vehicle that stands at the pump. It opens and shuts its tank, with the animations "Open" and "Close" of
// the first multiplexer below it, and tells the nozzle of a touch near the tank.
class FuelingVehicle final : public Engine::Component, public virtual IVehicle {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // The one that is enabled, or null.
  static FuelingVehicle* GetCurrent();

  VehicleType GetType() const override { return m_VehicleType; }
  FuelType GetFuelType() const override { return m_FuelType; }
  // Of the opening, in the scene.
  Engine::Vector3 GetFuelTankPosition() const;

  // Each does nothing when the tank is that way already, or on its way there.
  void OpenTank() { PlayTank("Open"); }
  void CloseTank();

  void OnEnable() override;
  void OnDisable() override;
  void OnStart() override;

 private:
  bool PlayTank(std::string_view animation);
  // When the animation is over, its picture swells once about the opening.
  Engine::FrameTask BounceTank(Engine::Ref<KippoMesh::MeshAnimator> tank);
  void OnTouchDown(KippoTouch::TouchArea&, KippoTouch::Touch& touch);

  VehicleType m_VehicleType = VehicleType::Unknown;
  FuelType m_FuelType = FuelType::Gas;
  Engine::Ref<Engine::SceneObject> m_FuelTankPosition;
  Engine::InChildren<KippoMesh::MeshAnimatorMultiplexer> m_TankMux{this};
  Engine::TaskHandle m_Bounce;
};

}  // namespace Kestrow::PitStop::Fuel
