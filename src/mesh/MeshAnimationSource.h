#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/scene/Component.h"
#include "mesh/IMeshAnimatorSource.h"
#include "mesh/animations/MeshAnimation.h"

namespace KippoMesh {

// Gives one animation, which a scene file names, to the animator on its own object.
class MeshAnimationSource : public Engine::Component, public virtual IMeshAnimatorSource {
 public:
  static void Declare(Engine::ClassBuilder& c);

  MeshAnimation* GetAnimation() const override { return m_Animation.Get(); }
  // The animator shows the new one at once.
  void SetAnimation(Engine::AssetHandle<MeshAnimation> animation);

 private:
  Engine::AssetHandle<MeshAnimation> m_Animation;
};

}  // namespace KippoMesh
