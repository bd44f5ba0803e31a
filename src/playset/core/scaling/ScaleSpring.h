#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/scaling/Scaleable.h"
#include "playset/core/scaling/SizeSpring.h"

namespace KippoPlayset::Core {

// The spring of the Scaleable on its object or above.
class ScaleSpring final : public SizeSpring {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Scaleable* GetScaleable() const { return m_Scaleable.Get(); }
  Resizable* GetSprung() const override { return GetScaleable(); }

 private:
  Engine::InParents<Scaleable> m_Scaleable{this};
};

}  // namespace KippoPlayset::Core
