#pragma once

#include "playsets/quendle/Basics.h"

namespace Quendle {

// Tells of the grabs and moves of the object that follows the finger for a piece.
class DragModel final : public Engine::Component, public virtual KippoPlayset::Core::IDraggable {
 public:
  Engine::Event<DragModel&> OnMoved, OnGrabbed, OnReleased;

  Grabbable* GetGrabbable() const override { return m_Grabbable.Get(); }
  Moveable* GetMoveable() const override { return &*m_Moveable; }

  void OnEnable() override;

 private:
  void Moved() { OnMoved.Raise(*this); }
  void Grabbed() { OnGrabbed.Raise(*this); }
  void Released() { OnReleased.Raise(*this); }

  Engine::OnSelf<Grabbable> m_Grabbable{this};
  Engine::OnSelf<Moveable> m_Moveable{this};
};

}  // namespace Quendle
