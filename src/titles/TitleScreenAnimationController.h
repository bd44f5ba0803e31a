#pragma once

#include "engine/scene/Lookup.h"
#include "mesh/MeshAnimatorMultiplexer.h"

namespace Pellish::TitleScreen {

// Plays a title's intro once, and then its idle loop.
class TitleScreenAnimationController final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The intro again, from its start. A scene binds it to a touch.
  void Play_React();
  void Play_Idle() { m_Multiplexer->Play(m_Animator_Idle.Get(), 0); }

  void OnStart() override { Play_React(); }

 private:
  Engine::FrameTask Task_Play_Intro();

  Engine::InChildren<KippoMesh::MeshAnimatorMultiplexer> m_Multiplexer{this};
  Engine::Ref<KippoMesh::MeshAnimator> m_Animator_Intro, m_Animator_Idle;
  Engine::TaskHandle m_IntroTask;
};

}  // namespace Pellish::TitleScreen
