/*
 * Wraps progress, then moves the tread onto the belt's point for it and steps the parts after it.
 */
#include "playsets/vimmel/escalator/EscalatorTread.h"

#include "playsets/vimmel/escalator/EscalatorBelt.h"

using namespace Engine;

namespace Vimmel::Spots {

void EscalatorTread::SetProgress(float progress) {
  // Just below 0 the difference rounds to 1.
  const float wrapped = std::min(progress - std::floor(progress), std::nextafter(1.0f, 0.0f));
  // Raised before anything changes, for listeners that read the old velocity. 1.1 becomes 0.1, and
  // -0.1 becomes 0.9.
  if (wrapped != progress) OnWillWrap.Raise(*this);
  m_Progress = wrapped;
  // The whole way in one step, so ApplyVelocity lands on the point.
  m_Moveable->SetVelocity(m_Belt ? m_Belt->CalculateTreadPosition(wrapped) - m_Moveable->GetPosition()
                                 : Vector2());
  m_Moveable->ApplyVelocity();
  for (KippoPlayset::Rigs::PartDriver& part : m_PartDrivers) part.UpdateDriver();
}

}  // namespace Vimmel::Spots

ENGINE_CLASS(Vimmel::Spots::EscalatorTread)
