/*
 * Counts the fingers that are down and asks for a bonus trip after a long enough hold. The touch
 * callbacks keep the list, and OnFrame measures how long it has been full enough.
 */
#include "playsets/kestrow/road/trip/EasterEggActivator.h"

#include "engine/core/Log.h"
#include "engine/frame/Clock.h"
#include "playsets/kestrow/road/trip/MultiTripController.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using namespace KippoTouch;

namespace Kestrow::Terrain {

void EasterEggActivator::OnEnable() {
  constexpr int Priority = 100;
  RegisterWith(TouchDispatcher::GetInstance(), Priority, false);
}

void EasterEggActivator::OnFrame() {
  // The hold must be unbroken: a single frame with too few fingers starts the count again from 0.
  m_TouchCountTime = m_Touches.size() < REQUIRED_TOUCH_COUNT ? 0 : m_TouchCountTime + Time::GetFrameStep();
  if (m_TouchCountTime < REQUIRED_TOUCH_DURATION) return;
  Log::Message(this, "Activated Easter Egg Level");
  MultiTripController::ActivateBonusLevel();
  if (m_Sound) m_Sound->Play();
  // The same hold counts once.
  m_Touches.clear();
}

bool EasterEggActivator::OnTouchBegan(Touch& touch) {
  m_Touches.emplace_back(&touch);
  return true;
}

// After a hold has counted, its fingers are no longer in the list, and lifting them changes
// nothing.
void EasterEggActivator::OnTouchEnded(Touch& touch) { std::erase(m_Touches, TouchRef(&touch)); }

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::EasterEggActivator)
