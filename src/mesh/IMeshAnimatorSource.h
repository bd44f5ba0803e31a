#pragma once

namespace KippoMesh {

class MeshAnimation;

// Gives an animation to the animator on its own object.
class IMeshAnimatorSource {
 public:
  virtual ~IMeshAnimatorSource() = default;
  virtual MeshAnimation* GetAnimation() const = 0;
};

// The animator's end: it is told when the source on its own object has got another animation.
class IMeshAnimatorSourceObserver {
 public:
  virtual ~IMeshAnimatorSourceObserver() = default;
  virtual void OnMeshAnimatorSourceChanged() = 0;
};

}  // namespace KippoMesh
