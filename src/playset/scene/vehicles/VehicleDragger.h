#pragma once

#include "playset/core/detaching/DetachOnPluck.h"
#include "playset/scene/panning/PanTargetTracker.h"
#include "playset/scene/vehicles/VehicleMover.h"
#include "playset/scene/vehicles/VehicleSuspension.h"

namespace KippoPlayset::Spots::Vehicles {

// Base of the draggers of vehicles. A finger on the Grabbable of its object, or on a rider in a seat with a
// DetachOnPluck below, pulls the IVehicleMover on its object. The newest finger wins: the one before is let
// go. It switches the colliders below it off.
class VehicleDraggerBase : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  bool IsGrabbed() const { return static_cast<bool>(m_Holder); }
  // From where the finger took hold to where it is now; zero without one.
  Engine::Vector2 GetLag() const;
  // One step.
  void UpdateDragger();
  void OnEnable() override;
  void OnDisable() override { Forget(); }

 protected:
  // Takes the vehicle out of the finger.
  void LetGo();
  // The velocity that the finger asks for.
  Engine::Vector2 GetPull() const { return m_Response * GetLag(); }

 private:
  void OnGrab(Core::Grabbable& grabbable, KippoTouch::Touch&);
  void OnRelease(Core::Grabbable& grabbable, KippoTouch::Touch&);
  void OnDetach(Sockets::Socket&, Sockets::ISocketable& piece);
  void Forget();

  // The share of the way to the finger that becomes its velocity.
  float m_Response = 0.25f;
  // The view follows them while the vehicle itself is held. Of something long, name the ends.
  std::vector<Engine::Ref<Core::Moveable>> m_PanTargets;
  Engine::OnSelf<Core::Grabbable> m_Grabbable{this};
  Engine::AllInChildren<Sockets::DetachOnPluck> m_Plucks{this};
  Engine::OnSelf<IVehicleMover> m_Mover{this};
  Engine::InChildren<VehicleSuspension> m_Suspension{this};
  Engine::InParents<Panning::PanTargetTracker> m_PanTargetTracker{this};
  // What drags it now, and where its finger took hold, counted from the vehicle.
  Engine::Ref<Core::Grabbable> m_Holder;
  Engine::Vector2 m_Offset;
};

class VehicleDragger final : public VehicleDraggerBase {};

}  // namespace KippoPlayset::Spots::Vehicles
