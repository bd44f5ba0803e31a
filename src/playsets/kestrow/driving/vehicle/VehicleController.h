#pragma once

#include <optional>

#include "engine/physics/RigidBody.h"
#include "engine/scene/Lookup.h"
#include "playsets/kestrow/common/core/StoryTypes.h"
#include "playsets/kestrow/common/helpers/SquishScaleBehaviour.h"
#include "playsets/kestrow/common/physics/RigidbodyDrag2D.h"
#include "playsets/kestrow/driving/vehicle/VehicleBody.h"
#include "playsets/kestrow/driving/vehicle/VehicleMarkers.h"
#include "playsets/kestrow/driving/vehicle/VehicleMotor.h"
#include "playsets/kestrow/driving/vehicle/VehicleTrunk.h"
#include "playsets/kestrow/driving/vehicle/VehicleWheel.h"

namespace Kestrow::Driving {

class DriverController;
class DrivingController;
class SuitcaseController;
class VehicleAudio;
class VehicleMusic;

// A vehicle that can be driven: it knows its parts, and keeps itself on the road, in view and on its wheels,
// also while a finger drags it. Motor and drag are on only while driver and suitcase are both aboard.
//
// Enabling it puts it back where it was created. templates/kestrow/driving/vehicle.yaml is its rig.
class VehicleController final : public Engine::Component,
                                public virtual IVehicle,
                                public virtual Physics::IRigidbodyDragLimitOffsetFromCenterOfMass2D,
                                public virtual Physics::IRigidbodyDragLimitTouchPosition2D,
                                public virtual Physics::IRigidbodyDragObserver2D {
 public:
  static constexpr int CallbackOrder = -20;
  static void Declare(Engine::ClassBuilder& c);
  // The one that is enabled, or null.
  static VehicleController* GetCurrent();

  VehicleType GetType() const override { return m_Type; }
  FuelType GetFuelType() const override { return m_FuelType; }

  // ---- Its parts ----

  VehicleBody& GetBody() const { return *m_Body; }
  VehicleMotor& GetMotor() const { return *m_Motor; }
  Engine::RigidBody& GetRigidbody() const { return *m_Rigidbody; }
  Physics::RigidbodyDrag2D& GetRigidbodyDrag() const { return *m_RigidbodyDrag; }
  // Two or more, the rearmost first.
  const Engine::AllInChildren<VehicleWheel, Engine::WithInactive>& GetWheels() const { return m_Wheels; }
  // These may be null.
  VehicleTrunk* GetTrunk() const { return m_Trunk.Get(); }
  DriverAnchor* GetDriverAnchor() const { return m_DriverAnchor.Get(); }
  SuitcaseAnchor* GetSuitcaseAnchor() const { return m_SuitcaseAnchor.Get(); }
  VehicleAudio* GetAudio() const;
  VehicleMusic* GetMusic() const;
  // Null unless they are aboard.
  DriverController* GetDriver() const;
  SuitcaseController* GetSuitcase() const;
  // These two are made lazily. The container lies beside the vehicle, for what it leaves behind.
  SquishScaleBehaviour& GetSquish();
  Engine::SceneObject& GetEffectsContainer();

  // ---- Where it is ----

  Engine::Vector2 GetPosition() const { return m_Rigidbody->GetPosition(); }
  // Along x: negative to the left.
  float GetSpeed() const { return m_Rigidbody->GetVelocity().X; }
  // Also turns it along the road that it last stood on, and stops it.
  void SetPosition(Engine::Vector2 position);
  // Sets it down on the road at that x, or on the ramp or the pillows there. False without a road.
  bool PutOnRoad(float x);
  // Around the body and the wheels.
  Engine::Bounds GetBounds() const;
  bool IsVisible() const;
  bool AnyWheelIsCollidingWithRoad() const { return m_AnyWheelIsCollidingWithRoad; }
  bool AnyWheelRecentlyCollidedWithRoad() const { return m_AnyWheelRecentlyCollidedWithRoad; }
  // Of its wheels; infinite while one of them is over a gap.
  float GetAverageRoadAltitude() const;
  float GetMaxWheelSpeed() const;
  // From 1 down to 0 where the input pushes it against an end of the road.
  float GetDrivableAreaMultiplier(float input) const;
  // How often a finger has taken hold of it.
  int GetDragCount() const { return m_DragCount; }

  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnStart() override { CheckTouchEnabled(); }
  void OnFixedStep() override;

  Engine::Vector2 LimitOffsetFromCenterOfMass(Physics::RigidbodyDrag2D& drag,
                                              Engine::Vector2 offset) override;
  Engine::Vector3 LimitTouchPosition(Physics::RigidbodyDrag2D& drag, Engine::Vector3 touchPosition) override;
  void OnDragBegan2D(Physics::RigidbodyDrag2D&) override;
  void OnDragMoved2D(Physics::RigidbodyDrag2D&) override;
  void OnDragEnded2D(Physics::RigidbodyDrag2D&) override;
  void OnDragCancelled2D(Physics::RigidbodyDrag2D& drag) override { OnDragEnded2D(drag); }

 private:
  // The values of x at which all of the vehicle is over the road.
  struct DrivableArea {
    float Min, Max;
  };
  // None until the road has been measured. It follows the road, which a bonus trip replaces.
  std::optional<DrivableArea> FindDrivableArea() const;

  void OnPassengerConnected();
  void CheckTouchEnabled();
  void StopBodies();
  void ClampPosition(DrivableArea area);
  void ClampVelocity();
  void BoostUphill();
  void KeepUpright();

  VehicleType m_Type = VehicleType::Unknown;
  FuelType m_FuelType = FuelType::Gas;
  Engine::InParents<DrivingController> m_Scene{this};
  Engine::OnSelf<VehicleMotor> m_Motor{this};
  Engine::OnSelf<Engine::RigidBody> m_Rigidbody{this};
  Engine::OnSelf<Physics::RigidbodyDrag2D> m_RigidbodyDrag{this};
  Engine::InChildren<VehicleBody> m_Body{this};
  Engine::InChildren<VehicleTrunk> m_Trunk{this};
  Engine::InChildren<VehicleAudio> m_Audio{this};
  Engine::InChildren<VehicleMusic> m_Music{this};
  Engine::InChildren<DriverAnchor> m_DriverAnchor{this};
  Engine::InChildren<SuitcaseAnchor> m_SuitcaseAnchor{this};
  Engine::AllInChildren<VehicleWheel, Engine::WithInactive> m_Wheels{this};
  Engine::AllInChildren<Engine::RigidBody, Engine::WithInactive> m_Bodies{this};
  Engine::Ref<SquishScaleBehaviour> m_Squish;
  Engine::Ref<Engine::SceneObject> m_EffectsContainer;

  Engine::Vector3 m_CreationPosition;
  // How far it reaches behind and in front of its origin, standing level.
  float m_RearLength = 0, m_FrontLength = 0;
  bool m_AnyWheelIsCollidingWithRoad = false, m_AnyWheelRecentlyCollidedWithRoad = false;
  int m_DragCount = 0;
  // The share of the finger's way from the middle of the screen that a dragged vehicle follows.
  float m_TouchScale = 1;
};

}  // namespace Kestrow::Driving
