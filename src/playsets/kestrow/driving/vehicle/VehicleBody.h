#pragma once

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/scene/Lookup.h"
#include "touch/ISingleTouchObserver.h"

namespace Engine {
class Camera;
class Collider;
}  // namespace Engine

namespace KippoMesh {
class MeshAnimator;
}

namespace Kestrow::Driving {

class VehicleController;

// On the picture and the collider of a vehicle's body: triggers along the road know the vehicle by it. It
// works out how the vehicle lies to the road, and tells of taps without taking them from the drag.
class VehicleBody final : public Engine::Component, public virtual KippoTouch::ISingleTouchObserver {
 public:
  static constexpr int CallbackOrder = -30;
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<VehicleBody&> OnVehicleBodyTapped;

  // Null for a vehicle that is only shown.
  VehicleController* GetVehicle() const;
  Engine::Transform& GetVehicleTransform() const;
  KippoMesh::MeshAnimator& GetAnimator() const;

  // The direction of the road, or of the ramp, from the rear to the front wheel. Zero before the first step.
  Engine::Vector2 GetRoadVector() const { return m_RoadVector; }
  // How far the nose is up.
  float GetDegreesRelativeToRoad() const;
  float GetDegreesRelativeToZero() const;
  // The lower corners of its collider, in its own space.
  Engine::Vector3 GetLocalFrontPoint() const { return m_LocalFrontPoint; }
  Engine::Vector3 GetLocalRearPoint() const { return m_LocalRearPoint; }

  void OnEnable() override;
  void OnStart() override;
  void OnFixedStep() override;
  bool OnTouchBegan(KippoTouch::Touch& touch) override;
  void OnTouchMoved(KippoTouch::Touch&) override {}
  void OnTouchEnded(KippoTouch::Touch& touch) override;
  void OnTouchCancelled(KippoTouch::Touch& touch) override { OnTouchEnded(touch); }

 private:
  Engine::Camera* GetCamera();
  Engine::Vector2 FindRoadVector() const;

  Engine::InParents<VehicleController> m_Vehicle{this};
  Engine::OnSelf<KippoMesh::MeshAnimator> m_Animator{this};
  Engine::OnSelf<Engine::Collider> m_Collider{this};
  // Without one, the main camera of its scene.
  Engine::Ref<Engine::Camera> m_Camera;
  Engine::Vector2 m_RoadVector, m_VehicleVector{1, 0};
  Engine::Vector3 m_LocalFrontPoint, m_LocalRearPoint;
};

}  // namespace Kestrow::Driving
