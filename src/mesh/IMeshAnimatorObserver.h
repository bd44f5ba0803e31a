#pragma once

namespace KippoMesh {

class MeshAnimator;

// A component that is told what happens to the animators on its own object. A disabled one is told as well.
class IMeshAnimatorObserver {
 public:
  virtual ~IMeshAnimatorObserver() = default;
  // It shows another frame than before.
  virtual void OnMeshAnimatorJump(MeshAnimator& animator) = 0;
  virtual void OnMeshAnimatorPlay(MeshAnimator& animator) = 0;
  // It was stopped, or it is complete.
  virtual void OnMeshAnimatorStop(MeshAnimator& animator) = 0;
};

}  // namespace KippoMesh
