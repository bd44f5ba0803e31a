#pragma once

#include "playsets/quendle/views/Fadable.h"
#include "playsets/quendle/views/Scalable.h"

namespace Quendle::MenuBar {

// The shadow under an item of the bar, for whoever wants to fade or scale it.
class MenuBarItemShadow final : public Engine::Component,
                                public virtual Components::IFadable,
                                public virtual Components::IScalable {
 public:
  Components::Fadable* GetFadable() const override { return m_Fadable.Get(); }
  Components::Scalable* GetScalable() const override { return &*m_Scalable; }

 private:
  Engine::InChildren<Components::Fadable> m_Fadable{this};
  Engine::InChildren<Components::Scalable> m_Scalable{this};
};

}  // namespace Quendle::MenuBar
