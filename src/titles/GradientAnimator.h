#pragma once

#include "mesh/MeshAnimator.h"
#include "titles/Gradient.h"

namespace Branding::Fennow {

// Keeps the progress of the gradient on its object in step with an animation, such as the way of the sun.
class GradientAnimator final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnFrame() override { m_Gradient->SetProgress(m_Animator->GetProgress()); }

 private:
  Engine::OnSelf<Gradient> m_Gradient{this};
  Engine::Ref<KippoMesh::MeshAnimator> m_Animator;
};

}  // namespace Branding::Fennow
