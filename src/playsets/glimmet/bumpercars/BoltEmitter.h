#pragma once

#include "playsets/glimmet/audio/ViewRolloffAudio.h"
#include "playsets/glimmet/bumpercars/Bolt.h"

namespace Glimmet::Spots::BumperCars {

// Throws sparks, with a crackle that fades towards the edges of the view.
class BoltEmitter final : public Audio::ViewRolloffAudio {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // At the origin of the pool's parent, or at a point of that one's space. It is smaller when the pool runs
  // out.
  void CreateBurst() { CreateBurstAt({}); }
  void CreateBurstAt(Engine::Vector2 point);

  void OnStart() override { m_Pool->GetSceneObject().SetActive(false); }

 private:
  int m_BurstSize = 0;
  Engine::Ref<Engine::SceneObject> m_Audio;
  Engine::InChildren<BoltPool> m_Pool{this};
};

}  // namespace Glimmet::Spots::BumperCars
