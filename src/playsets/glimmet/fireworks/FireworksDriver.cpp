/*
 * Counts down a random interval, then launches a show and lets some watchers react, provided that
 * it is night, the sky is in view and no show is running. Touches work apart from this: each one
 * adds a collider to m_Triggers, tells the listeners, and starts a task that takes it away again.
 */
#include "playsets/glimmet/fireworks/FireworksDriver.h"

#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "playset/characters/reactions/TriggerRigReaction.h"
#include "playset/core/spots/SpotManager.h"
#include "playsets/glimmet/utils/ListExtension.h"

using namespace Engine;

namespace Glimmet::Spots::Fireworks {

void FireworksDriver::Declare(ClassBuilder& c) {
  c.Field("Interval", &FireworksDriver::m_Interval);
  c.Field("ParticleTriggerTemplate", &FireworksDriver::m_ParticleTriggerTemplate);
  c.Field("ProximityMaps", &FireworksDriver::m_ProximityMaps);
  c.Field("FaceReactionProbability", &FireworksDriver::m_FaceReactionProbability);
  c.Field("MaxFaceReactions", &FireworksDriver::m_MaxFaceReactions);
  c.Field("TouchSensor", &FireworksDriver::m_TouchSensor);
  c.Field("FireworkBehaviours", &FireworksDriver::m_FireworkBehaviours);
}

void FireworksDriver::OnEnable() {
  // Their tasks have ended if the object was switched off.
  for (const Ref<Collider>& trigger : std::exchange(m_Triggers, {}))
    if (trigger) Destroy(&trigger->GetSceneObject());
  DrawRemainingInterval();
  RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance());
  auto* time = KippoPlayset::Time::TimeStateManager::GetInstance();
  RegisterWith(time);
  // Takes over the present state, so that m_IsActive need not wait for a change.
  if (time) TimeStateChanged(time->GetTimeState());
  Subscribe<&FireworksTouchSensor::OnFireworksTouchBegan, &FireworksDriver::AddTrigger>(m_TouchSensor);
}

void FireworksDriver::DrawRemainingInterval() {
  m_RemainingInterval = Random::Range(m_Interval.X, m_Interval.Y);
}

bool FireworksDriver::IsBusy() const {
  for (const FireworksBehaviour& show : m_FireworkBehaviours)
    if (show.IsBusy()) return true;
  return false;
}

void FireworksDriver::UpdateDriver() {
  // This also runs by day and out of view, so a launch can be due the moment the other conditions
  // hold.
  if (m_RemainingInterval > 0) m_RemainingInterval -= Time::GetFrameStep();
  if (!m_IsActive || m_RemainingInterval > 0 || IsBusy() || !m_TouchSensor->IsVisible()) return;
  Fire();
  // The next interval counts while the show still runs. If the show lasts longer, the next launch
  // follows right after it.
  DrawRemainingInterval();
}

void FireworksDriver::Fire() {
  if (FireworksBehaviour* show = PickShow()) show->Fire();
  TriggerFaceReactions();
}

// Takes the weights off a random draw until it falls below zero. With weights 1, 2 and 1, a draw
// of 2.5 becomes 1.5 and then -0.5, which gives the second show.
FireworksBehaviour* FireworksDriver::PickShow() const {
  float sum = 0;
  for (const FireworksBehaviour& show : m_FireworkBehaviours) sum += show.GetWeight();
  float draw = Random::Range(0.0f, sum);
  for (FireworksBehaviour& show : m_FireworkBehaviours)
    if ((draw -= show.GetWeight()) < 0) return &show;
  // Reached when the draw equals the sum, as when all weights are 0. The first show then stands
  // in; null means that there is none.
  return m_FireworkBehaviours.empty() ? nullptr : m_FireworkBehaviours[0].Get();
}

void FireworksDriver::TriggerFaceReactions() const {
  using KippoPlayset::Pieces::TriggerRigReaction;
  const Vector2 bounds = m_TouchSensor->GetHorizontalBounds();
  auto points =
      KippoPlayset::Sockets::SocketProximityUtil::GetPoints({bounds.X, -10}, {bounds.Y, 10}, m_ProximityMaps);
  // The loop stops at a maximum, so without this the points at the front of the list would be
  // favoured.
  Utils::ListExtension::Shuffle(points);
  int asked = 0;
  for (const auto* point : points) {
    auto* watcher = TriggerRigReaction::FindInstance(
        As<KippoPlayset::Sockets::ISocketable>(point->GetSocket()->GetOwner()));
    if (!watcher) continue;
    // Points without a watcher do not count. With a maximum of 10 the eleventh watcher ends the
    // loop, however few of the ten reacted.
    if (++asked > m_MaxFaceReactions) break;
    if (Random::Value() < m_FaceReactionProbability) watcher->TriggerFaceReaction();
  }
}

void FireworksDriver::AddTrigger(KippoTouch::Touch&, Vector2 point) {
  if (!m_ParticleTriggerTemplate) return;
  Collider& trigger = Clone(*m_ParticleTriggerTemplate, &GetSceneObject());
  trigger.SetEnabled(true);
  trigger.GetTransform().SetPosition({point, 0});
  // Listed before the event, because FireworksTriggerInitializer answers it by reading
  // GetTriggers.
  m_Triggers.push_back(&trigger);
  OnAddCollider.Raise(trigger);
  StartTask(WaitAndRemoveTrigger(&trigger));
}

FrameTask FireworksDriver::WaitAndRemoveTrigger(Ref<Collider> trigger) {
  co_await NextFrame();
  co_await NextFrame();
  if (trigger) {
    // Raised while the collider still exists and is still in GetTriggers.
    OnRemoveCollider.Raise(*trigger);
    Destroy(&trigger->GetSceneObject());
  }
  std::erase(m_Triggers, trigger);
}

}  // namespace Glimmet::Spots::Fireworks

ENGINE_CLASS(Glimmet::Spots::Fireworks::FireworksDriver)
