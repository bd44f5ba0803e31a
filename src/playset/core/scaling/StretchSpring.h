#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/scaling/SizeSpring.h"
#include "playset/core/scaling/Stretchable.h"

namespace KippoPlayset::Core {

// The spring of the Stretchable on its object or above.
class StretchSpring final : public SizeSpring {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Stretchable* GetStretchable() const { return m_Stretchable.Get(); }
  Resizable* GetSprung() const override { return GetStretchable(); }

 private:
  Engine::InParents<Stretchable> m_Stretchable{this};
};

}  // namespace KippoPlayset::Core
