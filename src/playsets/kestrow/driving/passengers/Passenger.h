#pragma once

#include <string_view>

#include "engine/core/Event.h"
#include "engine/physics/Collision.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Lookup.h"
#include "mesh/MeshAnimatorMultiplexer.h"
#include "playsets/kestrow/common/physics/RigidbodyDrag2D.h"
#include "playsets/kestrow/driving/passengers/ScaleEffects.h"
#include "playsets/kestrow/driving/vehicle/LayerContacts.h"

namespace KippoAudio {
class AudioSet;
}

namespace Kestrow::Driving {

class DrivingController;
class VehicleController;

// Base of the driver and the suitcase: a body on the road that jumps into the vehicle when it is tapped, or
// let go over it, and then rides along. Thrown off the screen, or left at its edge, it is tossed back.
//
// templates/kestrow/driving/passenger.yaml has what its object needs.
class Passenger : public Engine::Component,
                  public virtual Physics::IRigidbodyDragObserver2D,
                  public virtual Engine::ICollisionObserver {
 public:
  Engine::Event<Passenger&> OnConnectedToVehicle, OnDisconnectedFromVehicle;

  // The one that it rides in, or null.
  VehicleController* GetVehicle() const { return m_Vehicle.Get(); }
  bool IsCollidingWithRoad() const { return !m_RoadColliders.IsEmpty(); }

  // Puts it aboard at once.
  void ConnectToVehicle(VehicleController& vehicle);
  // Nothing happens unless it is aboard.
  void DisconnectFromVehicle();
  // If it rides in the old one, it changes over. Either may be null.
  void OnVehicleDidChange(VehicleController* oldVehicle, VehicleController* newVehicle);
  // After a pit stop it is aboard from the start.
  virtual void OnRestoreSavedTrip();

  void OnEnable() override;
  void OnDragBegan2D(Physics::RigidbodyDrag2D&) override;
  void OnDragMoved2D(Physics::RigidbodyDrag2D&) override {}
  void OnDragEnded2D(Physics::RigidbodyDrag2D& drag) override;
  void OnCollisionBegan(const Engine::Collision& collision) override;
  void OnCollisionEnded(const Engine::Collision& collision) override;

 protected:
  // What the states of all passengers have in common.
  enum class Stage { StandDrag, StandDrop, StandIdle, VehicleDrop, VehicleIdle };
  // The names of its animation at rest and of its sounds.
  struct Traits {
    std::string_view IdleAnimation, GroundSound, BoardSound;
    // How high it hops when it is let go over the vehicle.
    float DropClearance;
    float BouncePercent;
  };

  explicit Passenger(Traits traits) : m_Effects(m_Mux, traits.BouncePercent), m_Traits(traits) {}

  virtual void Enter(Stage stage) = 0;
  virtual bool IsDroppingToVehicle() const = 0;
  // Its place in a vehicle, or null.
  virtual Engine::Component* GetAnchor(const VehicleController& vehicle) const = 0;
  // Both are called while GetVehicle is that vehicle, before the events.
  virtual void OnConnected(VehicleController&) {}
  virtual void OnDisconnected(VehicleController&) {}
  virtual void OnTouchedRoad() = 0;

  // ---- Steps for subclasses to put in their order ----

  // It is in front of the vehicle, unless it is inside or falling into it.
  void UpdateDepth(bool isInside);
  // True when it has just been tossed back into view.
  bool KeepOnScreen();
  // Puts it aboard once it has fallen past its anchor.
  void CheckBoarding();
  // It swells under a finger.
  void UpdateScale();
  // It pulses once it has been allowed to for a second.
  void UpdatePulse(bool mayPulse);
  // False unless it is aboard.
  bool FollowAnchor();
  // Its finger has gone: it stands on the road, or falls.
  void Settle();

  void PlaySound(std::string_view name) const;
  bool IsDragged() const { return m_RigidbodyDrag->IsDragging(); }
  Engine::Transform& GetScaleTransform();

  Engine::InParents<DrivingController> m_Scene{this};
  Engine::OnSelf<Engine::RigidBody> m_Rigidbody{this};
  Engine::OnSelf<Physics::RigidbodyDrag2D> m_RigidbodyDrag{this};
  Engine::InChildren<KippoMesh::MeshAnimatorMultiplexer> m_Mux{this};
  ScaleEffects m_Effects;

 private:
  // That of the scene's vehicle; null without one.
  const Engine::Transform* FindTarget() const;
  void ThrowIntoSceneVehicle(float clearance);
  bool IsOverVehicle() const;
  void Board();

  Traits m_Traits;
  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
  Engine::Ref<Engine::SceneObject> m_Scale;
  Engine::Ref<VehicleController> m_Vehicle;
  LayerContacts m_RoadColliders{"Road"};
  // Seconds for which it might have pulsed.
  float m_PulseTimeoutElapsed = 0;
};

}  // namespace Kestrow::Driving
