#pragma once

#include "engine/core/As.h"
#include "engine/scene/Component.h"

namespace KippoPlayset::Core {

// A damped spring on a Rotatable, Scaleable or Stretchable. It also takes forces, and limits their energy.
class ISpring {
 public:
  virtual ~ISpring() = default;
  // One step: damping, the pull towards its rest, then the move. Nothing happens without a component to move.
  virtual void ApplySpring() = 0;
  // The component that it moves, or null.
  virtual Engine::Component* GetSprung() const = 0;
};

// A scene file names objects, and a component comes before its spring there. This gives the spring of the
// target if the same object has one, and else the target.
template <class Interface>
Interface* PreferSpring(Interface* target) {
  if (auto* component = Engine::As<Engine::Component>(target))
    for (const auto& other : component->GetSceneObject().GetComponentList())
      if (auto* spring = Engine::As<ISpring>(other.get()); spring && spring->GetSprung() == component)
        if (auto* part = Engine::As<Interface>(spring)) return part;
  return target;
}

}  // namespace KippoPlayset::Core
