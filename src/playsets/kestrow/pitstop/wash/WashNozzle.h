#pragma once

#include "engine/scene/Transform.h"
#include "playsets/kestrow/pitstop/wash/WashTool.h"

namespace Kestrow::PitStop::Wash {

// The spray nozzle. It comes to any finger that nothing else has taken, and sprays along its -y for as long
// as that stays. It pulses while there is soap to rinse. Its sounds are "Pick Up" and "Spray Loop".
class WashNozzle final : public WashTool {
 public:
  // Exiting ends the scene. It never does that by itself.
  enum class State { Unknown = 0, Waiting = 1, ReturningToWait = 2, Dragging = 3, Exiting = 4 };

  static void Declare(Engine::ClassBuilder& c);

  State GetState() const { return m_State; }
  void SetState(State state);
  void Splash(Engine::Vector3 position) { PlayEffect(*m_WaterSplashPool, position); }
  // In each frame: turns about its output until it points at the target, or as near to it as 45 degrees
  // allow.
  void RotateTowards(const Engine::Transform& target);

  // Take drops back that are still under way.
  void DestroyWaterDrop(Engine::SceneObject& drop) { m_WaterDropPool->Destroy(drop); }
  void DestroyAllWaterDrops();

  void OnEnable() override;
  void OnFrame() override;

 private:
  void OnPickedUp() override;
  void SetUpTouchArea(KippoTouch::TouchArea& area) const override;
  void ReturnHome() override { SetState(State::ReturningToWait); }
  void UpdateDrag();
  // Keeps it above the floor.
  Engine::Vector2 ClampDragPoint(Engine::Vector2 point);
  void SpawnWaterDrop();
  void RotateTowards(float angle) { WashTool::RotateTowards(angle, m_OutputOffset->GetPosition()); }

  // The child where the water comes out.
  Engine::Ref<Engine::Transform> m_OutputOffset;
  // Drops a second, and their metres a second.
  float m_WaterSprayRate = 0, m_WaterSpraySpeed = 0;
  Engine::AssetHandle<Engine::SceneObject> m_WaterDropTemplate, m_WaterSplashTemplate;
  int m_WaterDropPoolSize = 0, m_WaterSplashPoolSize = 0;

  State m_State = State::Unknown;
  float m_WaterSprayAccumulator = 0;
  // The tallest that it has been.
  float m_BoundsMaxY = 0;
  Engine::Ref<SceneObjectPool> m_WaterDropPool, m_WaterSplashPool;
};

}  // namespace Kestrow::PitStop::Wash
