#pragma once

#include "engine/scene/Component.h"

namespace Kestrow {

// Of the objects below it that each stand for a value, shows those with the chosen one and hides the others.
// Unknown shows none. It works before it was created.
template <class Child, class Value, Value (Child::*ValueOf)() const>
class Multiplexer : public Engine::Component {
 public:
  // Of several with that value, all are shown, and the last counts as the active one.
  void Activate(Value value) {
    Child* active = nullptr;
    for (Child* child : GetComponentsInChildren<Child>(true)) {
      bool isChosen = (child->*ValueOf)() == value;
      dynamic_cast<Engine::Component&>(*child).GetSceneObject().SetActive(isChosen);
      if (isChosen) active = child;
    }
    m_Value = value;
    m_Active = active;
  }

  void ActivateIfNeeded(Value value) {
    if (ActivateIsNeeded(value)) Activate(value);
  }

  bool ActivateIsNeeded(Value value) const {
    const Child* active = m_Active.Get();
    if (value != m_Value) return true;
    if (!active) return value != Value::Unknown;
    return value == Value::Unknown || (active->*ValueOf)() != value;
  }

  // The first that stands for the value, or null. It shows and hides nothing.
  Child* Find(Value value) const {
    for (Child* child : GetComponentsInChildren<Child>(true))
      if ((child->*ValueOf)() == value) return child;
    return nullptr;
  }

 protected:
  // Asking also mends what is shown, if that no longer fits.
  Value GetValue() {
    ActivateIfNeeded(m_Value);
    return m_Value;
  }
  Child* GetActive() const { return m_Active.Get(); }

 private:
  Value m_Value = Value::Unknown;
  Engine::Ref<Child> m_Active;
};

}  // namespace Kestrow
