/*
 * Shows a force as a climb, a stay and a fall of lights. ApplyForce stores the strength in
 * m_TargetProgress and starts ActivateTiers, which moves m_State through its phases and clears the
 * target at the end. A stronger force during the climb only raises the target, while one during
 * the fall starts the task again from the bottom.
 */
#include "playsets/glimmet/strongman/ScoreAnimationOnForce.h"

#include "engine/core/Fields.h"
#include "engine/scene/SceneObject.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace Glimmet::Spots::StrongMan {

void ScoreAnimationOnForce::Declare(ClassBuilder& c) {
  c.Field("Tiers", &ScoreAnimationOnForce::m_Tiers);
  c.Field("IntervalBetweenTiers", &ScoreAnimationOnForce::m_IntervalBetweenTiers);
  c.Field("BlinkTime", &ScoreAnimationOnForce::m_BlinkTime);
  c.Field("NumMaxPrizeBlinks", &ScoreAnimationOnForce::m_NumMaxPrizeBlinks);
  c.Field("DingAudio", &ScoreAnimationOnForce::m_DingAudio);
  c.Field("PrizeAudio", &ScoreAnimationOnForce::m_PrizeAudio);
  c.Field("DingVolume", &ScoreAnimationOnForce::m_DingVolume);
}

void ScoreAnimationOnForce::OnEnable() {
  m_Arming.Start(*this);
  // A task cut short leaves its target and state behind. A leftover Ascend would keep ApplyForce
  // from starting another climb, so both are reset below.
  StopTask(m_ActivateTiersTask);
  for (const Ref<SceneObject>& tier : m_Tiers) tier->SetActive(false);
  m_TargetProgress = 0;
  m_State = AnimationState::Idle;
}

void ScoreAnimationOnForce::ApplyForce(Vector2 force) {
  float progress = Clamp01(force.Length());
  if (progress <= m_TargetProgress || m_Tiers.empty() || !GetSceneObject().IsActive()) return;
  m_TargetProgress = progress;
  if (m_State == AnimationState::Ascend || m_State == AnimationState::Blink) return;
  StopTask(m_ActivateTiersTask);
  m_ActivateTiersTask = StartTask(ActivateTiers());
}

void ScoreAnimationOnForce::PlayAudio(SceneObject* audio, float volume) const {
  if (m_Arming.IsArmed()) KippoPlayset::Audio::AudioUtil::PlayAudio(audio, volume);
}

FrameTask ScoreAnimationOnForce::ActivateTiers() {
  const size_t count = m_Tiers.size();
  size_t lit = 0;
  m_State = AnimationState::Ascend;
  // The target is read on each pass, so it can still rise during the climb. With 5 tiers a
  // progress of 0.5 gives 2.5, which lights 3, and the third ding is 0.4 of the way between the
  // two volumes.
  while (lit < m_TargetProgress * count) {
    PlayAudio(m_DingAudio.Get(), Lerp(m_DingVolume.X, m_DingVolume.Y, static_cast<float>(lit) / count));
    m_Tiers[lit++]->SetActive(true);
    if (lit == count) break;
    co_await Seconds(m_IntervalBetweenTiers);
  }

  m_State = AnimationState::Blink;
  if (lit == count) PlayAudio(m_PrizeAudio.Get(), 1);
  co_await Seconds(m_BlinkTime);
  for (int blink = 1; lit == count && blink < m_NumMaxPrizeBlinks; ++blink)
    for (bool isOn : {false, true}) {
      m_Tiers.back()->SetActive(isOn);
      co_await Seconds(m_BlinkTime);
    }

  m_State = AnimationState::Descend;
  // From the very top the first light goes at once, from below it one interval later.
  for (size_t step = 0, tier = std::min(lit, count - 1); step < lit; ++step) {
    // With 3 of 5 lit this switches off tier 3, which is dark already, then 2 and 1. It stops at
    // 0, where the unsigned index would wrap, and leaves the bottom light for last.
    if (tier >= 1) m_Tiers[tier--]->SetActive(false);
    co_await Seconds(m_IntervalBetweenTiers);
  }
  m_Tiers.front()->SetActive(false);
  m_TargetProgress = 0;
  m_State = AnimationState::Idle;
}

}  // namespace Glimmet::Spots::StrongMan

ENGINE_CLASS(Glimmet::Spots::StrongMan::ScoreAnimationOnForce)
