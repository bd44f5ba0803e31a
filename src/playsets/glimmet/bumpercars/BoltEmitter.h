#pragma once

#include "playsets/glimmet/audio/ViewRolloffAudio.h"
#include "playsets/glimmet/bumpercars/Bolt.h"

namespace Glimmet::Spots::BumperCars {

// Throws sparks from the origin of its pool's parent, with a crackle that fades towards the edges of the
// view.
class BoltEmitter final : public Audio::ViewRolloffAudio {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // It is smaller when the pool runs out.
  void CreateBurst();

  void OnStart() override { m_Pool->GetSceneObject().SetActive(false); }

 private:
  int m_BurstSize = 0;
  Engine::Ref<Engine::SceneObject> m_Audio;
  Engine::InChildren<BoltPool> m_Pool{this};
};

}  // namespace Glimmet::Spots::BumperCars
