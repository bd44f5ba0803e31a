#pragma once

#include "playset/characters/rigs/IDock.h"
#include "playset/characters/rigs/PartDriverBase.h"
#include "playset/core/rotation/RotationSpring.h"
#include "playset/core/scaling/ScaleSpring.h"
#include "playset/core/scaling/StretchSpring.h"

namespace KippoPlayset::Rigs {

// Steps the springs of a part, and then its dock. Each may be missing. Springs that the scene does not name
// are those on its own object.
class PartDriver final : public PartDriverBase {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void UpdateDriver() override;

 private:
  Engine::Ref<IDock> m_Dock;
  Engine::Ref<Core::RotationSpring> m_RotationSpring;
  Engine::Ref<Core::ScaleSpring> m_ScaleSpring;
  Engine::Ref<Core::StretchSpring> m_StretchSpring;
  // Lazy, and only once: most parts lack two of the three.
  bool m_DidSearchSprings = false;
};

}  // namespace KippoPlayset::Rigs
