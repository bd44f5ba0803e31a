/*
 * Makes the enabled vehicle known to its world, passes touches near its tank to the nozzle, and
 * moves the tank's cap. Opening and closing both go through PlayTank, which starts the animation
 * and a task that waits for its end and then lets the picture swell.
 */
#include "playsets/kestrow/pitstop/fuel/FuelingVehicle.h"

#include "engine/core/Log.h"
#include "engine/core/PerWorld.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioSource.h"
#include "layout/LayoutComponent.h"
#include "mesh/MeshAnimator.h"
#include "mesh/MeshAnimatorMultiplexer.h"
#include "playsets/kestrow/pitstop/fuel/FuelNozzle.h"
#include "touch/CameraUtils.h"
#include "touch/TouchArea.h"
#include "touch/TouchAreaObserver.h"

using namespace Engine;
using namespace KippoTouch;
using KippoMesh::MeshAnimator;

namespace Kestrow::PitStop::Fuel {
namespace {

PerWorld<Ref<FuelingVehicle>> s_CurrentVehicle;

}  // namespace

void FuelingVehicle::Declare(ClassBuilder& c) {
  c.Field("VehicleType", &FuelingVehicle::m_VehicleType);
  c.Field("FuelType", &FuelingVehicle::m_FuelType);
  c.Field("FuelTankPosition", &FuelingVehicle::m_FuelTankPosition);
}

FuelingVehicle* FuelingVehicle::GetCurrent() { return s_CurrentVehicle->Get(); }

void FuelingVehicle::OnEnable() { s_CurrentVehicle = this; }

void FuelingVehicle::OnDisable() {
  // If another vehicle was enabled before this one goes, the entry is already that one's and must
  // stay.
  if (GetCurrent() == this) s_CurrentVehicle = nullptr;
}

void FuelingVehicle::OnStart() {
  auto* area = GetComponent<TouchArea>();
  // An area that is already on the object keeps its own camera, priority and bounds.
  if (!area) {
    area = &GetSceneObject().AddComponent<TouchArea>();
    area->SetCamera(CameraUtils::FindRootCamera(GetTransform()));
    // Before the nozzle, which takes touches anywhere.
    area->SetPriority(1);
    area->SetUseUnboundTouches(true);
    area->SetUseRendererBounds(false);
    area->SetBounds({GetFuelTankPosition(), {1, 1, 0.5f}});
  }
  GetSceneObject().GetOrAddComponent<TouchAreaObserver>().SetTouchDownDelegate(
      TouchAreaObserver::Delegate::Method<&FuelingVehicle::OnTouchDown>(*this));
  area->SetEnabled(true);
  if (auto* layout = GetComponentInParents<KippoLayout::LayoutComponent>()) layout->Apply();
}

void FuelingVehicle::OnTouchDown(TouchArea&, Touch& touch) {
  if (auto* nozzle = FindComponent<FuelNozzle>()) nozzle->TouchedTank(touch);
}

Vector3 FuelingVehicle::GetFuelTankPosition() const {
  if (m_FuelTankPosition) return m_FuelTankPosition->GetTransform().GetPosition();
  Log::Warning(this, "Fuel Tank Position not set on {0}", GetName());
  return {};
}

void FuelingVehicle::CloseTank() {
  if (!PlayTank("Close")) return;
  // When the cap falls shut.
  if (auto* sound = GetComponent<AudioSource>()) sound->PlayAfter(0.8f);
}

bool FuelingVehicle::PlayTank(std::string_view animation) {
  Ref<MeshAnimator> tank = m_TankMux->GetAnimator(animation);
  // Being the current animation is not enough: one that has neither started nor finished still has
  // to be played.
  if (m_TankMux->GetAnimator() == tank.Get() && (tank->IsPlaying() || tank->IsComplete())) return false;
  m_TankMux->Play(tank.Get(), 0);
  // One bounce at a time, as a second on the same picture could take a swollen scale for the one
  // at rest.
  if (!m_Bounce.IsRunning()) m_Bounce = StartTask(BounceTank(tank));
  return true;
}

FrameTask FuelingVehicle::BounceTank(Ref<MeshAnimator> tank) {
  constexpr float Duration = 0.375f;
  // It also stops playing when the other animation takes over.
  while (tank->IsPlaying()) co_await NextFrame();

  Ref<Transform> picture = &tank->GetTransform();
  const Vector3 position = picture->GetPosition(), scale = picture->GetLocalScale();
  // Scaling works from the picture's position, so the opening would drift. With the opening 2 to
  // the right and a swell of 0.15, it would land at 2.3; moving the picture 0.3 to the left holds
  // it at 2.
  const Vector3 toOpening = GetFuelTankPosition() - position;
  for (float elapsed = 0; elapsed <= Duration; elapsed += Time::GetFrameStep()) {
    // One full sine wave: 1.15 times the size after a quarter of the time, 1 at half, 0.85 at
    // three quarters.
    float swell = 0.15f * std::sin(2 * Pi * elapsed / Duration);
    picture->SetLocalScale(scale * (1 + swell));
    picture->SetPosition(position - toOpening * swell);
    co_await NextFrame();
  }
  // Frames seldom end exactly on Duration, so the resting values are put back by hand.
  picture->SetLocalScale(scale);
  picture->SetPosition(position);
}

}  // namespace Kestrow::PitStop::Fuel

ENGINE_CLASS(Kestrow::PitStop::Fuel::FuelingVehicle)
