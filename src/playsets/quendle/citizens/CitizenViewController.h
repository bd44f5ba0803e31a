#pragma once

#include "mesh/MeshAnimator.h"
#include "mesh/MeshAnimatorMultiplexer.h"
#include "playsets/quendle/views/ViewController.h"

namespace Quendle::Citizens {

// Shows a citizen's animations, which face left. Only that of walking is a loop.
class CitizenViewController final : public Components::ViewController {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // When it starts; BeganWalk with each step.
  Engine::Event<> BeganIdle, BeganReaction, BeganWalk;
  // When it has played to its end.
  Engine::Event<> FinishedIdle, FinishedReaction;

  bool IsReacting() const;
  void Idle() { Show(m_IdleAnimator.Get(), BeganIdle); }
  void Walk(int direction);
  void React();

  void OnStart() override;

 private:
  void Show(KippoMesh::MeshAnimator* animator, const Engine::Event<>& began);
  void OnAnimationFinished(KippoMesh::MeshAnimator& animator);

  Engine::Ref<KippoMesh::MeshAnimator> m_IdleAnimator, m_WalkAnimator;
  // At least one.
  std::vector<Engine::Ref<KippoMesh::MeshAnimator>> m_IdleReactionAnimators;
  Engine::InChildren<KippoMesh::MeshAnimatorMultiplexer> m_Multiplexer{this};
};

}  // namespace Quendle::Citizens
