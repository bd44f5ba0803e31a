/*
 * Slows what enters and wobbles, then follows the driver from step to step while the overlap
 * lasts. OnOverlapBegan resets the driver's last position and m_IsValidEntry, which OnOverlapLasts
 * sets once the driver has reached or crossed the middle. When the driver then leaves the
 * collider, the flag is cleared and ApplyCupcakeToDriver runs.
 */
#include "playsets/kestrow/road/surprises/Cupcake.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/LayerMask.h"
#include "playsets/kestrow/driving/passengers/DriverController.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

using namespace Engine;

namespace Kestrow::Driving::Interactive {

namespace {

DriverController* FindDriver() {
  const VehicleController* vehicle = VehicleController::GetCurrent();
  return vehicle ? vehicle->GetDriver() : nullptr;
}

}  // namespace

void Cupcake::Declare(ClassBuilder& c) {
  c.Field("LayerMaskVehicle", &Cupcake::m_LayerMaskVehicle);
  c.Field("CollisionDamping", &Cupcake::m_CollisionDamping);
  c.Field("ScaleRoot", &Cupcake::m_ScaleRoot);
}

void Cupcake::OnStart() {
  if (!m_LayerMaskVehicle.Value) m_LayerMaskVehicle = Kestrow::LayerMask::GetMask({"VehicleBody"});
  GetSquish().SetEnabled(false);
  // DoSquish overwrites the amplitude, so the full value has to be kept before the first wobble.
  m_MaxSquish = GetSquish().AmplitudeInPercent;
  if (m_Particles) m_ParticleBaseAngles = m_Particles->GetTransform().GetLocalAngles();
}

SquishScaleBehaviour& Cupcake::GetSquish() {
  SceneObject& root = m_ScaleRoot ? *m_ScaleRoot : GetSceneObject();
  if (auto* squish = root.GetComponent<SquishScaleBehaviour>()) return *squish;
  auto& squish = root.AddComponent<SquishScaleBehaviour>();
  squish.AmplitudeInPercent = 30;
  squish.Strength = 0.05f;
  squish.Damping = 0.1f;
  squish.DurationInFrames = 120;
  return squish;
}

void Cupcake::DoSquish(float strength) {
  // Scales the kept maximum, so that weak wobbles do not shrink later ones. At 30 percent, a
  // strength of 0.5 gives 15, and rounding up leaves even the faintest hit 1.
  GetSquish().AmplitudeInPercent = std::ceil(m_MaxSquish * strength);
  GetSquish().Trigger();
  if (m_AudioSet) m_AudioSet->Play("Squish");
}

void Cupcake::OnOverlapBegan(Collider& other) {
  constexpr float FullSquishSpeed = 5;
  RigidBody* body = other.GetBody();
  if (!body || !m_LayerMaskVehicle.Has(other.GetSceneObject().GetLayer())) return;
  // Mass and step length cancel out over one physics step: with a damping of 0.1, a body at speed
  // 10 is slowed by 1.
  body->ApplyForce(body->GetVelocity() * (-m_CollisionDamping * body->GetMass() / Time::GetFixedStep()));
  DoSquish(Clamp01(body->GetVelocity().Length() / FullSquishSpeed));
  // Starts the crossing test from here, not from where the driver was on an earlier pass.
  if (const DriverController* driver = FindDriver())
    m_LastDriverPosition = driver->GetTransform().GetPosition();
  m_IsValidEntry = false;
}

void Cupcake::OnOverlapLasts(Collider& other) {
  const DriverController* driver = FindDriver();
  if (!driver || !m_LayerMaskVehicle.Has(other.GetSceneObject().GetLayer())) return;
  Vector3 position = driver->GetTransform().GetPosition();
  // Inside, the flag can only turn on. Outside, it is cleared as it is read, so one pass covers
  // the driver once.
  if (m_Collider->Contains(position.XY()))
    m_IsValidEntry = m_IsValidEntry || IsDeepEnoughInCupcake(position);
  else if (std::exchange(m_IsValidEntry, false))
    ApplyCupcakeToDriver();
  m_LastDriverPosition = position;
}

bool Cupcake::IsDeepEnoughInCupcake(Vector3 driverPosition) const {
  // In local space the middle is at 0. A step from -0.4 to 0.3 gives a negative product, which
  // counts as having crossed it.
  float x = GetTransform().PointFromScene(driverPosition).X;
  // A fast driver is never near the middle, but before it in one step and beyond it in the next.
  return std::abs(x) < 0.125f || x * GetTransform().PointFromScene(m_LastDriverPosition).X < 0;
}

void Cupcake::ApplyCupcakeToDriver() {
  // OnOverlapLasts has already found a driver, so neither the driver nor the current vehicle is
  // null here.
  DriverController* driver = FindDriver();
  driver->DoCupcake();
  if (!m_Particles) return;
  float speed = VehicleController::GetCurrent()->GetSpeed();
  Transform& crumbs = m_Particles->GetTransform();
  // Takes the driver's place but keeps the depth of the particles.
  crumbs.SetPosition({driver->GetTransform().GetPosition().XY(), crumbs.GetPosition().Z});
  // Undoes the turn of an earlier pass, or a second one in reverse would turn the crumbs forward
  // again.
  crumbs.SetLocalAngles(m_ParticleBaseAngles);
  if (speed < 0) crumbs.RotateAround(crumbs.GetPosition(), {0, 1, 0}, 180);
  // Ten crumbs for each unit of speed, rounded up: 2.35 gives 24.
  m_Particles->Emit(static_cast<int>(std::ceil(std::abs(speed) * 10)));
}

}  // namespace Kestrow::Driving::Interactive

ENGINE_CLASS(Kestrow::Driving::Interactive::Cupcake)
