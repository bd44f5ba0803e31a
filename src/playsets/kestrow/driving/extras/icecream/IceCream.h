#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "engine/physics/Collision.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Lookup.h"
#include "playsets/kestrow/driving/extras/ChildPool.h"

namespace Kestrow::Driving::IceCreamTruck {

// The colours that one flavour splashes in.
class IceCreamColors final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  const std::vector<Engine::Color>& GetColors() const { return m_Colors; }

 private:
  std::vector<Engine::Color> m_Colors;
};

// A scoop that flies as a rigid body. Its children are the flavours, of which each flight shows one.
class IceCream final : public Engine::Component, public virtual Engine::ICollisionObserver {
 public:
  using CollideAction = Engine::Callback<void(IceCream&)>;

  // The action is called once: at its first contact, or when it has fallen off the end of the road.
  void Throw(Engine::Vector2 velocity, CollideAction action);
  const std::vector<Engine::Color>& GetColors() const;

  void OnFixedStep() override;
  void OnCollisionBegan(const Engine::Collision&) override { EndFlight(); }

 private:
  void ActivateRandomChild();
  void EndFlight();

  Engine::OnSelf<Engine::RigidBody> m_Body{this};
  CollideAction m_CollideAction;
};

class IceCreamPool final : public ChildPool {};

}  // namespace Kestrow::Driving::IceCreamTruck
