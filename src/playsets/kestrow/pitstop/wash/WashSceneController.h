#pragma once

#include "engine/physics/Collider.h"
#include "playsets/kestrow/pitstop/scene/PitStopSceneController.h"
#include "touch/ISingleTouchObserver.h"

namespace Kestrow::PitStop::Wash {

class WashDirtSplat;
class WashingVehicle;
class WashNozzle;
class WashSponge;

// Marks the mesh animator that plays when the vehicle is clean. It must not loop: the exit waits for its end.
class Sparkle final : public Engine::Component {};

// The car wash, scenes/kestrow/wash.yaml. It covers the story's vehicle with dirt. After the last splat the
// sparkle plays, and when the screen has not been touched for the auto-exit time, the drive goes on.
//
// It is also the mediator through which the parts of the wash find each other, so it lies on the top object.
class WashSceneController final : public PitStopSceneController,
                                  public virtual KippoTouch::ISingleTouchObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  WashSponge& GetSponge() const;
  WashNozzle& GetNozzle() const;
  // Null until the story has a vehicle.
  WashingVehicle* GetCurrentWashingVehicle() const;
  // The nozzle stays above the collider; drops and bubbles end at the height.
  const Engine::Collider& GetFloorCollider() const { return *m_FloorCollider; }
  float GetFloorY() const { return m_FloorY; }
  // In the scene: how far the vehicle can be pulled.
  Engine::Bounds GetDragBounds() const;

  const std::vector<Engine::Ref<WashDirtSplat>>& GetSpawnedDirtSplats() const { return m_SpawnedDirtSplats; }
  // Replaces the list by the splats that cover a point. Cleaning them does not change that list.
  void FindDirtSplatsAt(Engine::Vector2 point, std::vector<Engine::Ref<WashDirtSplat>>& splats) const;
  void OnDirtSplatCleaned(WashDirtSplat& splat);

  void OnVehicleDidChange(Core::IStory& story) override;
  void OnEnable() override;
  void OnDisable() override { DeleteDirtSplats(); }

  // It sees every touch first, and only notes the time.
  bool OnTouchBegan(KippoTouch::Touch& touch) override;
  void OnTouchMoved(KippoTouch::Touch&) override;
  void OnTouchEnded(KippoTouch::Touch& touch) override { OnTouchMoved(touch); }
  void OnTouchCancelled(KippoTouch::Touch& touch) override { OnTouchMoved(touch); }

 private:
  Engine::FrameTask RespawnDirtSplatsAsync();
  void RespawnDirtSplats();
  void DeleteDirtSplats();
  // The side of a cell, which takes one splat at most.
  float GetGridSize() const { return 0.88f * (m_DirtSplatScaleRange.X + m_DirtSplatScaleRange.Y) / 2; }
  // The middles of the cells that lie on the body and clear of the wheels.
  std::vector<Engine::Vector2> BuildGrid(WashingVehicle& vehicle) const;
  Engine::FrameTask ExitAsync();

  Engine::InChildren<WashSponge> m_Sponge{this};
  Engine::InChildren<WashNozzle> m_Nozzle{this};
  Engine::InChildren<Sparkle> m_Sparkle{this};
  Engine::Ref<Engine::Collider> m_FloorCollider;
  float m_FloorY = 0;
  std::vector<Engine::AssetHandle<Engine::SceneObject>> m_DirtSplatTemplates;
  Engine::Vector2 m_DirtSplatScaleRange{0.0625f, 0.1f};
  int m_DirtSplatCountMin = 20, m_DirtSplatCountMax = 30;
  Engine::Vector2 m_DragBoundsCenter, m_DragBoundsExtents;

  std::vector<Engine::Ref<WashDirtSplat>> m_SpawnedDirtSplats;
  Engine::Ref<WashingVehicle> m_CurrentWashingVehicle;
  float m_LastTouchTime = 0;
};

}  // namespace Kestrow::PitStop::Wash
