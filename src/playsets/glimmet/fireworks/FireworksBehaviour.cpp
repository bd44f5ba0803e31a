/*
 * Runs a show as a task that waits out each step's delay and then restarts its effect, with
 * m_IsBusy set meanwhile.
 */
#include "playsets/glimmet/fireworks/FireworksBehaviour.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Glimmet::Spots::Fireworks {

void FireworksTrigger::Declare(ClassBuilder& c) {
  c.Field("Delay", &FireworksTrigger::Delay);
  c.Field("ParticlesOnEnable", &FireworksTrigger::ParticlesOnEnable);
}

void FireworksBehaviour::Declare(ClassBuilder& c) {
  c.Field("FireworksTriggers", &FireworksBehaviour::m_FireworksTriggers);
  c.Field("Weight", &FireworksBehaviour::m_Weight);
}

void FireworksBehaviour::Fire() {
  StopAllTasks();
  if (IsActiveAndEnabled()) StartTask(Run());
}

FrameTask FireworksBehaviour::Run() {
  m_IsBusy = true;
  for (const FireworksTrigger& step : m_FireworksTriggers) {
    if (!step.ParticlesOnEnable) continue;
    // The delays add up: 1, 0.5 and 2 launch at 1, 1.5 and 3.5 seconds.
    co_await Seconds(step.Delay);
    // It may have been destroyed during the wait.
    if (!step.ParticlesOnEnable) continue;
    step.ParticlesOnEnable->GetSceneObject().SetActive(false);
    step.ParticlesOnEnable->GetSceneObject().SetActive(true);
  }
  m_IsBusy = false;
}

void FireworksBehaviour::OnDisable() {
  StopAllTasks();
  // A stopped task does not reach its own reset, and the show would seem busy until fired again.
  m_IsBusy = false;
}

}  // namespace Glimmet::Spots::Fireworks

ENGINE_CLASS(Glimmet::Spots::Fireworks::FireworksBehaviour)
