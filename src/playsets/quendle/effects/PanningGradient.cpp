/*
 * Sets the gradient's progress anew in each frame from where the dragged land lies between its
 * margins.
 */
#include "playsets/quendle/effects/PanningGradient.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle {

void PanningGradient::Declare(ClassBuilder& c) {
  c.Field("PanDragger", &PanningGradient::m_PanDragger);
  c.Field("PanBounds", &PanningGradient::m_PanBounds);
  c.Field("Gradient", &PanningGradient::m_Gradient);
}

void PanningGradient::OnFrame() {
  // The right margin comes first, so it gives 0 and the left one 1: with margins at 8 and -8, a
  // position of 4 gives 0.25.
  m_Gradient->SetProgress(InverseLerp(m_PanBounds->GetMarginRight().X, m_PanBounds->GetMarginLeft().X,
                                      m_PanDragger->GetMoveable()->GetPosition().X));
}

}  // namespace Quendle

ENGINE_CLASS(Quendle::PanningGradient)
