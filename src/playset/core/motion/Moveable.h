#pragma once

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "playset/collections/RefSet.h"

namespace KippoPlayset::Core {

// The position and velocity of something that moves in a playset, in the scene's x and y; its depth is left
// alone. Velocities are units per step. Nothing steps by itself: a driver or a spring calls ApplyVelocity.
//
// Moveables form a tree: each enabled one hangs on the nearest one above its object. An event is raised on
// the moveable itself, and then on all below it, depth first, with the same change. Changes near zero raise
// none.
class Moveable final : public Engine::Component {
 public:
  // With the way, and the change of velocity, in the scene.
  Engine::Event<Moveable&, Engine::Vector2> OnDidMove, OnDidAccelerate;
  // SetParent has moved the second moveable, which is the first or one above it.
  Engine::Event<Moveable&, Moveable&> OnDidMoveInHierarchy;

  Engine::Vector2 GetPosition() const;
  void SetPosition(Engine::Vector2 position);
  Engine::Vector2 GetLocalPosition() const;
  void SetLocalPosition(Engine::Vector2 position);
  // It is kept in the space of the parent object, so it turns and scales with that.
  Engine::Vector2 GetVelocity() const { return TransformVector(m_LocalVelocity); }
  void SetVelocity(Engine::Vector2 velocity);
  Engine::Vector2 GetLocalVelocity() const { return m_LocalVelocity; }
  void SetLocalVelocity(Engine::Vector2 velocity);

  // One step.
  void ApplyVelocity() { SetLocalPosition(GetLocalPosition() + m_LocalVelocity); }
  // Moves its object below another and keeps its place in the scene. Call it also when something else, such
  // as a Layer, has moved the object there already: the tree of moveables learns of it only here and on
  // enabling.
  void SetParent(Engine::SceneObject* parent);

  // From the space of the parent object to the scene, and back.
  Engine::Vector2 TransformVector(Engine::Vector2 vector) const;
  Engine::Vector2 InverseTransformVector(Engine::Vector2 vector) const;

  // Raises OnDidAccelerate and changes no velocity: it shakes what reacts to motion. Null is left alone.
  static void TriggerAccelerationEvent(Moveable* moveable, Engine::Vector2 acceleration);

  void OnEnable() override { RefreshParent(); }
  void OnDisable() override { RefreshParent(); }

 private:
  void RefreshParent();
  template <class Member, class Argument>
  void Notify(Member event, Argument& argument);

  Utils::Collections::RefSet<Moveable> m_MoveableChildren;
  Engine::Vector2 m_LocalVelocity;
  // As seen at the last refresh.
  Engine::Ref<Engine::SceneObject> m_Parent;
  Engine::Ref<Moveable> m_MoveableParent;
};

}  // namespace KippoPlayset::Core
