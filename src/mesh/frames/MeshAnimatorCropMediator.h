#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Transform.h"

namespace KippoEngine {

class MeshAnimationAsset;
class MeshAnimator;

// Remembers where in the scene the crop of an animator lies, for as long as the animator stays in its place.
class MeshAnimatorCropMediator {
 public:
  explicit MeshAnimatorCropMediator(MeshAnimator& animator);

  MeshAnimationAsset* GetAnimation() const;
  bool IsValid() const;
  // Both answer the AnimatorCrop, which is the zero box without an animation.
  Engine::Bounds Invalidate();
  Engine::Bounds Update();

  Engine::Bounds AnimationCrop;
  Engine::Ref<MeshAnimator> Animator;
  // Flat, at the depth of the animator.
  Engine::Bounds AnimatorCrop;
  Engine::Matrix4 AnimatorMatrix;
  Engine::Ref<Engine::Transform> Transform;
};

}  // namespace KippoEngine
