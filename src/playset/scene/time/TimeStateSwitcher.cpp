/*
 * Sets the time of day when its grabbable is released after a tap, and then plays the sound.
 */
#include "playset/scene/time/TimeStateSwitcher.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace KippoPlayset::Time {

void TimeStateSwitcher::Declare(ClassBuilder& c) {
  c.Field("TimeState", &TimeStateSwitcher::m_TimeState);
  c.Field("Audio", &TimeStateSwitcher::m_Audio);
  c.Field("Grabbable", &TimeStateSwitcher::m_Grabbable);
}

void TimeStateSwitcher::OnEnable() {
  Subscribe<&Core::Grabbable::OnRelease, &TimeStateSwitcher::OnRelease>(m_Grabbable);
}

void TimeStateSwitcher::OnRelease(Core::Grabbable&, KippoTouch::Touch& touch) {
  auto* manager = TimeStateManager::GetInstance();
  // A release that is no tap changes nothing, and without a manager there is no sound either.
  if (!manager || !touch.IsTap()) return;
  // This also reaches the listeners when it is that time already.
  manager->SetTime(m_TimeState);
  Audio::AudioUtil::PlayAudio(m_Audio.Get());
}

}  // namespace KippoPlayset::Time

ENGINE_CLASS(KippoPlayset::Time::TimeStateSwitcher)
