#pragma once

#include "playset/core/motion/IForceable.h"
#include "playsets/glimmet/audio/AudioArming.h"

namespace Glimmet::Spots::StrongMan {

// The strongman's tower. Its lights climb as high as a force is strong, all the way from 1 on, stay or blink,
// and fall back. Until they are down, only a stronger force counts.
class ScoreAnimationOnForce final : public Engine::Component, public virtual KippoPlayset::Core::IForceable {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void ApplyForce(Engine::Vector2 force) override;
  void OnEnable() override;

 private:
  enum class AnimationState { Ascend, Blink, Descend, Idle };

  Engine::FrameTask ActivateTiers();
  void PlayAudio(Engine::SceneObject* audio, float volume) const;

  // The lights, bottom first.
  std::vector<Engine::Ref<Engine::SceneObject>> m_Tiers;
  // In seconds. The second is also the stay at the end of a climb.
  float m_IntervalBetweenTiers = 0.1f, m_BlinkTime = 0.2f;
  // The top light goes off and on once less than this.
  int m_NumMaxPrizeBlinks = 1;
  Engine::Ref<Engine::SceneObject> m_DingAudio, m_PrizeAudio;
  // At the bottom, and at the top.
  Engine::Vector2 m_DingVolume{1, 1};

  Audio::AudioArming m_Arming;
  Engine::TaskHandle m_ActivateTiersTask;
  float m_TargetProgress = 0;
  AnimationState m_State = AnimationState::Idle;
};

}  // namespace Glimmet::Spots::StrongMan
