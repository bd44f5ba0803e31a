#pragma once

#include "playset/characters/bendy/BendyDock.h"
#include "playset/characters/rigs/PartDriverBase.h"
#include "playset/core/rotation/RotationSpring.h"
#include "playset/core/scaling/StretchSpring.h"

namespace KippoPlayset::Rigs {

// Steps the springs of a part and shows their turn as a bend of a picture, which must not lie below the
// rotatable. Springs that the scene does not name are those on its own object.
class BendyPartDriver final : public PartDriverBase {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void UpdateDriver() override;

 private:
  void UpdateBendyMesh(Effects::Bendy::BendyMesh& mesh) const;

  Engine::Ref<Effects::Bendy::BendyDock> m_BendyDock;
  Engine::Ref<Effects::Bendy::BendyMesh> m_BendyMesh;
  Engine::Ref<Core::RotationSpring> m_RotationSpring;
  Engine::Ref<Core::StretchSpring> m_StretchSpring;
  bool m_DidSearchSprings = false;
};

}  // namespace KippoPlayset::Rigs
