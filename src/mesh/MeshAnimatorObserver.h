#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "mesh/IMeshAnimatorObserver.h"

namespace KippoMesh {

// Passes what happens to the animators on its object on, while it is enabled:
//
//   observer.StopDelegate.Add<&Door::OnOpened>(*this);
class MeshAnimatorObserver : public Engine::Component, public virtual IMeshAnimatorObserver {
 public:
  using Delegate = Engine::Event<MeshAnimator&>;

  Delegate JumpDelegate, PlayDelegate, StopDelegate;

  void OnMeshAnimatorJump(MeshAnimator& animator) override { Pass(JumpDelegate, animator); }
  void OnMeshAnimatorPlay(MeshAnimator& animator) override { Pass(PlayDelegate, animator); }
  void OnMeshAnimatorStop(MeshAnimator& animator) override { Pass(StopDelegate, animator); }

 private:
  void Pass(const Delegate& delegate, MeshAnimator& animator) const {
    if (IsEnabled()) delegate.Raise(animator);
  }
};

}  // namespace KippoMesh
