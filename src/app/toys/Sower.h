#pragma once

#include <vector>

#include "depth/Layer.h"
#include "engine/assets/AssetHandle.h"
#include "touch/TouchAreaObserver.h"
#include "utils/pools/SceneObjectPool.h"

namespace KippoApp::Toys {

// Answers the touches that nobody else wanted: on the lawn a flower grows, and in the sky a balloon rises. A
// finger that moves on leaves a row of them. Its touch area is the whole screen, below all others.
class Sower final : public KippoTouch::TouchAreaObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // At a point of the scene.
  void Sow(Engine::Vector2 position);

  void OnTouchDown(KippoTouch::TouchArea&, KippoTouch::Touch& touch) override;
  void OnStart() override;
  void OnFrame() override;

 private:
  using Templates = std::vector<Engine::AssetHandle<Engine::SceneObject>>;
  struct Row {
    KippoTouch::TouchRef Finger;
    Engine::Vector2 End;
  };

  KippoUtils::SceneObjectPool* CreatePool(const Templates& templates, int size);
  Engine::Vector2 GetScenePosition(const KippoTouch::Touch& touch) const;
  float GetDepthOnLawn(float y) const;

  // Without flowers all is sky.
  Templates m_Flowers, m_Balloons;
  // Where the lawn ends and the sky begins.
  float m_Horizon = 0;
  // Its children stand on the lawn, from back to front. Flowers grow between them.
  Engine::Ref<KippoUtils::Depth::Layer> m_Lawn;

  Engine::Ref<KippoUtils::SceneObjectPool> m_FlowerPool, m_BalloonPool;
  std::vector<Row> m_Rows;
};

}  // namespace KippoApp::Toys
