#pragma once

#include "playset/scene/effects/ParallaxParticles.h"
#include "playset/scene/trash/SwallowingSlot.h"

namespace KippoPlayset::Spots::Trash {

// A bin: it swallows trashable pieces, a stack one by one.
class TrashDriver final : public SwallowingSlot {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void UpdateDriver() override;

 private:
  bool CanSwallow(const Pieces::IPiece& piece) const override { return piece.IsTrashable(); }
  void OnSwallowed(Pieces::IPiece&) override;

  Engine::Ref<Engine::SceneObject> m_Audio;
  Engine::Ref<Effects::ParallaxParticles> m_Particles;
};

}  // namespace KippoPlayset::Spots::Trash
