#pragma once

#include "engine/scene/Component.h"
#include "mesh/IMeshAnimatorObserver.h"

namespace KippoMesh::Audio {

// Starts the sounds of each frame that the animator on its object shows while it plays.
class MeshAnimatorAudioObserver : public Engine::Component, public virtual IMeshAnimatorObserver {
 public:
  void OnMeshAnimatorJump(MeshAnimator& animator) override;
  void OnMeshAnimatorPlay(MeshAnimator& animator) override { OnMeshAnimatorJump(animator); }
  void OnMeshAnimatorStop(MeshAnimator&) override {}
};

}  // namespace KippoMesh::Audio
