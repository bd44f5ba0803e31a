#pragma once

#include "playsets/quendle/views/Fadable.h"
#include "playsets/quendle/views/Scalable.h"

namespace Quendle::Components {

// The part of a piece that is seen. It moves and scales freely, while the piece's grid model stays on its
// cell.
class ViewController : public Engine::Component,
                       public virtual KippoPlayset::Core::IMoveable,
                       public virtual IFadable,
                       public virtual IScalable {
 public:
  Moveable* GetMoveable() const override { return &*m_Moveable; }
  Fadable* GetFadable() const override { return m_Fadable.Get(); }
  Scalable* GetScalable() const override { return &*m_Scalable; }

 private:
  Engine::InChildren<Moveable> m_Moveable{this};
  Engine::InChildren<Fadable> m_Fadable{this};
  Engine::InChildren<Scalable> m_Scalable{this};
};

// Look-up interface of what has a view. That view has a Moveable and a Scalable.
class IViewController {
 public:
  virtual ~IViewController() = default;
  virtual ViewController& GetViewController() const = 0;
};

}  // namespace Quendle::Components
