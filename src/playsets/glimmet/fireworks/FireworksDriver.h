#pragma once

#include <vector>

#include "playset/core/proximity/SocketProximityMap.h"
#include "playset/core/spots/ISpotDriver.h"
#include "playset/scene/time/TimeStateManager.h"
#include "playsets/glimmet/fireworks/FireworksBehaviour.h"
#include "playsets/glimmet/fireworks/FireworksTouchSensor.h"

namespace Glimmet::Spots::Fireworks {

// Starts one of the shows below it now and then, at night and while its patch of sky is in view. Each touch
// of that sky leaves a collider for two frames, in which rockets burst.
class FireworksDriver final : public Engine::Component,
                              public virtual KippoPlayset::Spots::ISpotDriver,
                              public virtual KippoPlayset::Time::ITimeStateListener {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // After a collider has come, and before one goes.
  Engine::Event<Engine::Collider&> OnAddCollider, OnRemoveCollider;
  const std::vector<Engine::Ref<Engine::Collider>>& GetTriggers() const { return m_Triggers; }

  // A show is running.
  bool IsBusy() const;
  // One launch: a show, drawn by weight, and faces on some who stand below.
  void Fire();

  void OnEnable() override;
  void UpdateDriver() override;
  void TimeStateChanged(KippoPlayset::Time::TimeState state) override {
    m_IsActive = state == KippoPlayset::Time::TimeState::Night;
  }

 private:
  FireworksBehaviour* PickShow() const;
  void TriggerFaceReactions() const;
  void DrawRemainingInterval();
  void AddTrigger(KippoTouch::Touch&, Engine::Vector2 point);
  Engine::FrameTask WaitAndRemoveTrigger(Engine::Ref<Engine::Collider> trigger);

  // The least and the most seconds between two launches.
  Engine::Vector2 m_Interval{1, 3};
  Engine::AssetHandle<Engine::Collider> m_ParticleTriggerTemplate;
  // Where the watchers are found, by the sockets on their heads.
  std::vector<Engine::Ref<KippoPlayset::Sockets::SocketProximityMap>> m_ProximityMaps;
  float m_FaceReactionProbability = 0.3f;
  // So many watchers at most get that chance.
  int m_MaxFaceReactions = 10;
  Engine::OnSelf<FireworksTouchSensor> m_TouchSensor{this};
  Engine::AllInChildren<FireworksBehaviour> m_FireworkBehaviours{this};

  std::vector<Engine::Ref<Engine::Collider>> m_Triggers;
  float m_RemainingInterval = 0;
  bool m_IsActive = false;
};

}  // namespace Glimmet::Spots::Fireworks
