/*
 * Lets a leaf fall in swings, measured in frames. OnStart draws the speed, swing length and first
 * side, OnFrame waits for the vehicle, and Sail then moves the leaf until it is low enough to be
 * put back.
 */
#include "playsets/kestrow/road/creatures/LeafMove.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "playsets/kestrow/road/creatures/Passing.h"
#include "utils/math/Easing.h"

using namespace Engine;

namespace Kestrow::Driving::Interactive {

void LeafMove::OnStart() {
  m_Gravity = Random::Range(-0.02f, -0.005f);
  m_SwingLength = Random::Range(100, 300);
  m_StartAngle = Random::Range(30.0f, 45.0f);
  if (Random::Range(0, 2) == 1) m_StartAngle = -m_StartAngle;
}

void LeafMove::OnFrame() {
  if (m_CurrentState == State::Hit)
    Sail();
  else if (m_CurrentState == State::Unknown)
    m_CurrentState = State::Idle;
  else if (IsVehiclePassing(GetTransform()))
    m_CurrentState = State::Hit;
}

void LeafMove::Sail() {
  constexpr float LowestY = -4;
  Transform& leaf = GetTransform();
  // Along its own axes, so that the swing steers it.
  leaf.SetPosition(leaf.GetPosition() + leaf.DirectionToScene({-0.005f, m_Gravity, 0.0001f}));
  if (m_SwingCounter < m_SwingLength) {
    // Counting up first makes the last step reach exactly 1. A swing from 40 thus ends at -40, and
    // the flip below starts the next one there.
    float progress = static_cast<float>(++m_SwingCounter) / static_cast<float>(m_SwingLength);
    leaf.SetAngles({0, 0, KippoEasing::Cubic::EaseInOut(m_StartAngle, -m_StartAngle, progress)});
  } else {
    m_SwingCounter = 0;
    m_StartAngle = -m_StartAngle;
  }
  if (leaf.GetLocalPosition().Y < LowestY) {
    // The swing counter and angle are kept, so the next fall goes on in the middle of a swing.
    leaf.SetLocalPosition({});
    m_CurrentState = State::Idle;
  }
}

}  // namespace Kestrow::Driving::Interactive

ENGINE_CLASS(Kestrow::Driving::Interactive::LeafMove)
