#pragma once

#include "engine/assets/AssetHandle.h"
#include "playsets/kestrow/road/creatures/Creature.h"

namespace Kestrow::Driving::Interactive {

// Flies off the way it faces when the vehicle comes near, and sits in its place again once nobody looks. Its
// animations are "Idle", "Takeoff", "FlyingLoop" and the empty "None". It has no touch area.
class Pigeon final : public Creature {
 public:
  enum class State { Unknown = 0, Standing = 1, Takeoff = 2, Flying = 3, Reset = 4, Die = 5 };

  static void Declare(Engine::ClassBuilder& c);

  State GetCurrentState() const { return m_CurrentState; }
  void SetState(State state);

  void OnStart() override;
  void OnFrame() override;

 private:
  void OnTouchDown() override {}
  void TakeOff();
  void OnMeshAnimatorJump(KippoMesh::MeshAnimator& animator);
  void UpdatePosition();
  bool HasFlownAway() const;
  void CleanUpFeathers();

  float m_ReactionDistance = 2;
  // With a mesh animator that plays by itself. May be none.
  Engine::AssetHandle<Engine::SceneObject> m_FeathersTemplate;
  // Of "Takeoff".
  int m_LiftOffFrame = 4;

  State m_CurrentState = State::Unknown;
  float m_CurrentStateStartTime = 0;
  Engine::Vector3 m_StartingPosition;
  Engine::Vector2 m_Velocity, m_Acceleration;
  Engine::Ref<KippoMesh::MeshAnimator> m_FeathersAnimator;
};

}  // namespace Kestrow::Driving::Interactive
