/*
 * Spreads dirt over the mask of the current vehicle and leaves the stop when all of it is gone. A
 * change of vehicle clears the old splats and, a frame later, puts new ones into cells of a grid
 * that miss the wheels. Each cleaned splat reports to OnDirtSplatCleaned, and the last one starts
 * ExitAsync, which waits until touches have rested for long enough.
 */
#include "playsets/kestrow/pitstop/wash/WashSceneController.h"

#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "mesh/MeshAnimator.h"
#include "playsets/kestrow/pitstop/wash/WashDirtSplat.h"
#include "playsets/kestrow/pitstop/wash/WashNozzle.h"
#include "playsets/kestrow/pitstop/wash/WashSponge.h"
#include "playsets/kestrow/pitstop/wash/WashingVehicle.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;

namespace Kestrow::PitStop::Wash {

void WashSceneController::Declare(ClassBuilder& c) {
  PitStopSceneController::Declare(c);
  c.Field("FloorCollider", &WashSceneController::m_FloorCollider);
  c.Field("FloorY", &WashSceneController::m_FloorY);
  c.Field("DirtSplatTemplates", &WashSceneController::m_DirtSplatTemplates);
  c.Field("DirtSplatScaleRange", &WashSceneController::m_DirtSplatScaleRange);
  c.Field("DirtSplatCountMin", &WashSceneController::m_DirtSplatCountMin);
  c.Field("DirtSplatCountMax", &WashSceneController::m_DirtSplatCountMax);
  c.Field("DragBoundsCenter", &WashSceneController::m_DragBoundsCenter);
  c.Field("DragBoundsExtents", &WashSceneController::m_DragBoundsExtents);
}

WashSponge& WashSceneController::GetSponge() const { return *m_Sponge; }
WashNozzle& WashSceneController::GetNozzle() const { return *m_Nozzle; }
WashingVehicle* WashSceneController::GetCurrentWashingVehicle() const {
  return m_CurrentWashingVehicle.Get();
}

Bounds WashSceneController::GetDragBounds() const {
  return {GetTransform().PointToScene(m_DragBoundsCenter), m_DragBoundsExtents};
}

void WashSceneController::OnEnable() {
  PitStopSceneController::OnEnable();
  RegisterWith(KippoTouch::TouchDispatcher::GetInstance(), 99999, false);
}

bool WashSceneController::OnTouchBegan(KippoTouch::Touch& touch) {
  OnTouchMoved(touch);
  return true;
}

// Each touch puts off the exit, as ExitAsync counts its idle time from here.
void WashSceneController::OnTouchMoved(KippoTouch::Touch&) { m_LastTouchTime = Time::GetTime(); }

void WashSceneController::OnVehicleDidChange(Core::IStory& story) {
  // Before the multiplexer switches vehicles, as the splats are children of the old one's mask.
  DeleteDirtSplats();
  m_Sponge->DestroyAllSoapBubbles();
  PitStopSceneController::OnVehicleDidChange(story);
  if (auto* vehicle = GetVehicleMultiplexer().GetComponentInChildren<WashingVehicle>())
    m_CurrentWashingVehicle = vehicle;
  // A respawn or an exit still waiting from the vehicle before must not run on: that exit would
  // leave while the new dirt is there.
  StopAllTasks();
  StartTask(RespawnDirtSplatsAsync());
}

// ---- The dirt ----

FrameTask WashSceneController::RespawnDirtSplatsAsync() {
  // The vehicle lists its wheels at its start, and the circles of the splats must not be among them.
  co_await NextFrame();
  RespawnDirtSplats();
}

void WashSceneController::RespawnDirtSplats() {
  DeleteDirtSplats();
  WashingVehicle* vehicle = GetCurrentWashingVehicle();
  SceneObject* mask = vehicle ? vehicle->GetMask() : nullptr;
  if (!mask || m_DirtSplatTemplates.empty()) return;

  // The list must not be empty, which the check above and the loop's condition see to.
  auto pick = [](auto& list) { return list.begin() + Random::Range(0, static_cast<int>(list.size())); };
  std::vector<Vector2> grid = BuildGrid(*vehicle);
  const float jitter = GetGridSize() / 8;
  // With 3 and 5 this draws 3, 4 or 5, as the upper bound is left out. A small grid ends the loop
  // sooner, since each cell is used once.
  for (int left = Random::Range(m_DirtSplatCountMin, m_DirtSplatCountMax + 1); left > 0 && !grid.empty();
       --left) {
    SceneObject& splat = Clone(**pick(m_DirtSplatTemplates), &GetSceneObject());
    const auto cell = pick(grid);
    const Vector2 position = *cell + Vector2{Random::Range(-jitter, jitter), Random::Range(-jitter, jitter)};
    // Only after the position is worked out, as cell is an iterator into grid and is invalid from
    // here on.
    grid.erase(cell);

    Transform& transform = splat.GetTransform();
    transform.SetPosition({position, mask->GetTransform().GetPosition().Z - 0.1f});
    transform.SetAngle(Random::Range(-180.0f, 180.0f));
    transform.SetLocalScale(Vector3::One() * Random::Range(m_DirtSplatScaleRange.X, m_DirtSplatScaleRange.Y));
    splat.SetParent(mask);
    m_SpawnedDirtSplats.push_back(&splat.GetOrAddComponent<WashDirtSplat>());
  }
}

std::vector<Vector2> WashSceneController::BuildGrid(WashingVehicle& vehicle) const {
  std::vector<Vector2> grid;
  const float side = GetGridSize();
  // A side of 0 would keep the loops below from ever ending.
  if (side <= 0) return grid;

  constexpr float Margin = 0.125f;
  constexpr Vector2 Corners[] = {{-Margin, -Margin}, {-Margin, Margin}, {Margin, -Margin}, {Margin, Margin}};
  const Bounds bounds = vehicle.GetMaskBounds();
  // Cell centres begin half a side in: a width of 2 with a side of 0.75 gives 0.375, 1.125 and
  // 1.875.
  for (float x = side / 2; x < bounds.Size().X; x += side)
    for (float y = side / 2; y < bounds.Size().Y; y += side) {
      const Vector3 origin = bounds.Min() + Vector3(x, y, -10);
      auto isOnWheel = [&](Vector2 corner) { return vehicle.IsOverWheel(origin.XY() + corner); };
      // The centre must hit the mask, and the corners of a square 0.25 wide around it must all
      // miss the wheels.
      if (vehicle.CastAtMask(origin) && std::ranges::none_of(Corners, isOnWheel)) grid.push_back(origin.XY());
    }
  return grid;
}

void WashSceneController::DeleteDirtSplats() {
  // These splats do not go through OnDirtSplatCleaned, so clearing them starts no exit.
  for (const auto& splat : std::exchange(m_SpawnedDirtSplats, {}))
    if (splat) Destroy(&splat->GetSceneObject());
}

// Copies the references, so a caller can clean what it gets while OnDirtSplatCleaned shortens the
// list.
void WashSceneController::FindDirtSplatsAt(Vector2 point, std::vector<Ref<WashDirtSplat>>& splats) const {
  splats.clear();
  for (const auto& splat : m_SpawnedDirtSplats)
    if (splat->Contains(point)) splats.push_back(splat);
}

void WashSceneController::OnDirtSplatCleaned(WashDirtSplat& splat) {
  // A splat that is no longer in the list has been dealt with before, and must not start a second
  // exit.
  if (std::erase(m_SpawnedDirtSplats, &splat) == 0) return;
  Destroy(&splat.GetSceneObject());
  if (!m_SpawnedDirtSplats.empty()) return;
  Log::Message(this, "All clean! - auto exiting, {0:F1}s after idle", GetAutoExitTime());
  StartTask(ExitAsync());
}

FrameTask WashSceneController::ExitAsync() {
  Ref<KippoMesh::MeshAnimator> sparkle =
      m_Sparkle ? m_Sparkle->GetComponent<KippoMesh::MeshAnimator>() : nullptr;
  if (sparkle) sparkle->Play();
  // With an idle time of 6, a last touch at 20 holds the exit until 26, and another at 24 until
  // 30. A sparkle that is still playing holds it longer, a missing one does not.
  while (Time::GetTime() < m_LastTouchTime + GetAutoExitTime() || (sparkle && sparkle->IsPlaying()))
    co_await NextFrame();
  NavigateToAutoExitScene();
}

}  // namespace Kestrow::PitStop::Wash

ENGINE_CLASS(Kestrow::PitStop::Wash::Sparkle)
ENGINE_CLASS(Kestrow::PitStop::Wash::WashSceneController)
