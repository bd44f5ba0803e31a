#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "mesh/MeshAnimator.h"

namespace KippoMesh {

// A shuffle bag: hands out animators at random, each once before any comes again, and never one twice in a
// row.
class MeshAnimatorPool : public Engine::Component {
 public:
  using Animators = std::vector<Engine::Ref<MeshAnimator>>;

  static void Declare(Engine::ClassBuilder& c);

  const Animators& GetAllAnimators() const { return m_AllAnimators; }
  // All of them are new then.
  void SetAllAnimators(Animators animators);
  // Those that come before any comes again.
  const Animators& GetUnusedAnimators();
  void SetUnusedAnimators(Animators animators) { m_UnusedAnimators = std::move(animators); }

  // Takes the next one. Null when there is none.
  MeshAnimator* GetNextAnimator();

 private:
  Animators m_AllAnimators, m_UnusedAnimators;
};

}  // namespace KippoMesh
