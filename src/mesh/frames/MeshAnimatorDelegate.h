#pragma once

#include "engine/scene/Component.h"
#include "mesh/frames/IMeshAnimatorDelegate.h"

namespace KippoEngine {

// Starts the sounds of each frame. They play below its object, and end with it.
class MeshAnimatorDelegate : public Engine::Component, public virtual IMeshAnimatorDelegate {
 public:
  void OnMeshAnimatorFrame(MeshAnimator& animator) override;
  void OnMeshAnimatorPlay(MeshAnimator&) override {}
  void OnMeshAnimatorStop(MeshAnimator&) override {}
};

}  // namespace KippoEngine
