#pragma once

#include "navigation/IPausableSceneController.h"
#include "playsets/kestrow/common/core/SceneController.h"
#include "playsets/kestrow/story/tazzle/TazzleController.h"

namespace Kestrow::Map {

enum class SceneState { Unknown = 0, Appear = 1, Ready = 2, Complete = 3 };

// The first scene of a journey. It deals the three hosts and three of the destinations to its spots, has them
// appear one by one, and goes on when the child has chosen one and the cat has left.
class SceneController final : public Core::SceneController,
                              public virtual KippoNavigation::IPausableSceneController {
 public:
  static void Declare(Engine::ClassBuilder& c);

  SceneState GetState() const { return m_State; }

  void OnChooseHostAndLocation(CharacterType host, LocationType location);

  // A pause stops touch and all animations, but not the steps of the appearance.
  bool IsPaused() const override { return m_IsPaused; }
  void SetPaused(bool isPaused) override;

  void OnStart() override;

 private:
  void InitCharactersAndDestinations();
  Engine::FrameTask Appear();
  void OnTazzleGone();

  SceneReference m_NextScene;
  Engine::InChildren<Tazzle::TazzleController> m_Tazzle{this};
  SceneState m_State = SceneState::Unknown;
  bool m_IsPaused = false;
  std::vector<Engine::Ref<KippoMesh::MeshAnimator>> m_PausedMeshAnimators;
};

}  // namespace Kestrow::Map
