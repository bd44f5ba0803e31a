/*
 * Throws the platform by raising the frequency of its spring joints to 10, and lowers it to 0.01
 * half a second later in a task. The trigger starts this through Launch.
 */
#include "playsets/kestrow/road/stunts/LaunchBox.h"

#include "engine/drawing/Renderer.h"
#include "engine/physics/joints/SpringJoint.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"
#include "playsets/kestrow/road/stunts/VehicleContact.h"

using namespace Engine;

namespace Kestrow::Terrain {

void LaunchBox::Launch() {
  constexpr float Stiff = 10;
  if (!m_Platform) return;
  const Renderer* renderer = GetComponentInChildren<Renderer>();
  if (renderer && renderer->IsVisible() && m_AudioSet) m_AudioSet->Play("Launch");
  SetFrequency(Stiff);
  // Drops the pending Unlaunch of an earlier launch, which would otherwise slacken the springs too
  // early in this one.
  StopAllTasks();
  StartTask(Unlaunch());
}

FrameTask LaunchBox::Unlaunch() {
  constexpr float Slack = 0.01f;
  co_await Seconds(0.5f);
  SetFrequency(Slack);
}

// Needs a platform. Launch checks for one before it calls this or starts Unlaunch.
void LaunchBox::SetFrequency(float frequency) {
  m_Platform->GetSceneObject().VisitComponentsInChildren<SpringJoint>(false, [&](SpringJoint& spring) {
    spring.SetFrequency(frequency);
    return false;
  });
}

void LaunchBoxTrigger::OnOverlapBegan(Collider& other) {
  // The layer is not enough: the collider must also belong to a VehicleController.
  if (VehicleContact::IsBody(other) && other.GetComponentInParents<Driving::VehicleController>())
    m_LaunchBox->Launch();
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::LaunchBox)
ENGINE_CLASS(Kestrow::Terrain::LaunchBoxPlatform)
ENGINE_CLASS(Kestrow::Terrain::LaunchBoxTrigger)
