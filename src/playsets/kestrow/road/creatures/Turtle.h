#pragma once

#include "engine/sound/AudioSource.h"
#include "playsets/kestrow/road/creatures/Creature.h"

namespace Kestrow::Driving::Interactive {

// Walks along its tile at the height above the road at which it was put, and turns at the tile's end. It
// hides from the vehicle: its animation "Hit" draws it in, and lets it out when played backwards. A tap turns
// it round, or brings it out. The audio source on its object is the sound of hiding.
class Turtle final : public Creature {
 public:
  enum class State { Unknown = 0, Walking = 1, Hide = 2, Unhide = 3, TurnAround = 4 };

  static void Declare(Engine::ClassBuilder& c);

  State GetCurrentState() const { return m_CurrentState; }
  void OnFrame() override;

 private:
  void OnTouchDown() override;
  void SetState(State state);
  void StartWalking();
  // False where its tile ends.
  bool UpdateMovement();
  // None beyond the tile that it was first asked about since the walk began.
  std::optional<float> GetRoadY(float x);
  bool ShouldHide() const;
  void PlayHideSound();

  float m_HideDistance = 1, m_UnhideDistance = 2;
  float m_MaxSpeed = 0.1f, m_MaxAcceleration = 10;

  Engine::OnSelf<Engine::AudioSource> m_HideSound{this};
  State m_CurrentState = State::Unknown;
  float m_CurrentStateStartTime = 0;
  Engine::Ref<Engine::SceneObject> m_StartingTile;
  Engine::LayerMask m_RoadMask;
  float m_Speed = 0, m_OffsetY = 0;
};

}  // namespace Kestrow::Driving::Interactive
