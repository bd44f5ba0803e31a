/*
 * Works out the flat box that an animator's crop takes up in the scene, and keeps it together with
 * the crop and matrix it came from. Update answers the kept box while IsValid finds both
 * unchanged, and otherwise computes it anew.
 */
#include "mesh/frames/MeshAnimatorCropMediator.h"

#include <algorithm>

#include "mesh/frames/MeshAnimator.h"

using namespace Engine;

namespace KippoEngine {

MeshAnimatorCropMediator::MeshAnimatorCropMediator(MeshAnimator& animator)
    : Animator(&animator), Transform(&animator.GetTransform()) {}

MeshAnimationAsset* MeshAnimatorCropMediator::GetAnimation() const {
  return Animator ? Animator->GetAnimation() : nullptr;
}

bool MeshAnimatorCropMediator::IsValid() const {
  const MeshAnimationAsset* animation = GetAnimation();
  // Compares exactly, number by number, so the slightest move counts.
  return animation && Transform && animation->GetCrop() == AnimationCrop &&
         std::ranges::equal(Transform->GetMatrix().M, AnimatorMatrix.M);
}

Bounds MeshAnimatorCropMediator::Invalidate() {
  AnimatorMatrix = {};
  return AnimatorCrop = AnimationCrop = {};
}

Bounds MeshAnimatorCropMediator::Update() {
  if (IsValid()) return AnimatorCrop;
  const MeshAnimationAsset* animation = GetAnimation();
  if (!animation || !Transform) return Invalidate();
  AnimationCrop = animation->GetCrop();
  AnimatorMatrix = Transform->GetMatrix();
  auto flatten = [](Bounds box, float z) {
    box.Center.Z = z;
    box.Extents.Z = 0;
    return box;
  };
  // Flattened before the transform so that depth cannot turn into width under a rotation, and
  // after it to lie at the animator's own depth: at Z 5 the box has Center.Z 5 and Extents.Z 0.
  return AnimatorCrop =
             flatten(flatten(AnimationCrop, 0).Transformed(AnimatorMatrix), AnimatorMatrix.Translation().Z);
}

}  // namespace KippoEngine
