#pragma once

namespace KippoEngine {

class MeshAnimator;

// Hears what a MeshAnimator does. It may stop, start or move the animator from inside.
class IMeshAnimatorDelegate {
 public:
  virtual ~IMeshAnimatorDelegate() = default;
  // For every frame that playing comes to, also the first and those that pass too quickly to be seen. Not for
  // jumps.
  virtual void OnMeshAnimatorFrame(MeshAnimator& animator) = 0;
  virtual void OnMeshAnimatorPlay(MeshAnimator& animator) = 0;
  virtual void OnMeshAnimatorStop(MeshAnimator& animator) = 0;
};

}  // namespace KippoEngine
