#pragma once

#include <string>
#include <vector>

#include "engine/scene/Lookup.h"
#include "mesh/MeshAnimatorMultiplexer.h"
#include "playsets/kestrow/common/core/StoryTypes.h"

namespace Kestrow::Destination {

// The host who waits at the destination, and greets as is the custom there. Greetings are the names of
// animators in its multiplexer. One called "...Loop" begins with "...LoopIn", if there is such an animator;
// any other stays on its last picture.
class ArrivalCharacter final : public Engine::Component, public virtual ICharacter {
 public:
  enum class State { Unknown = 0, Idle = 1, Greeting = 2 };

  struct LocationGreeting {
    static void Declare(Engine::ClassBuilder& c);
    LocationType Location = LocationType::Unknown;
    std::vector<std::string> Greetings;
  };

  static void Declare(Engine::ClassBuilder& c);

  CharacterType GetCharacterType() const override { return m_CharacterType; }
  State GetCurrentState() const { return m_CurrentState; }
  // Without an animation to greet with, it stays idle.
  void Greet() { SetState(State::Greeting); }
  void Relax() { SetState(State::Idle); }

  void OnStart() override { Relax(); }
  void OnFrame() override;

 private:
  void SetState(State state);
  // A random one of the story's destination, or else of the defaults. May be null.
  KippoMesh::MeshAnimator* GetGreetingAnimation();
  void PlayOrRelax(KippoMesh::MeshAnimator* greeting);

  CharacterType m_CharacterType = CharacterType::Unknown;
  std::string m_IdleLoop = "Idle";
  std::vector<std::string> m_DefaultGreetings{"ExcitedLoop"};
  std::vector<LocationGreeting> m_LocationGreetings{{LocationType::Japan, {"Bow"}}};

  Engine::InChildren<KippoMesh::MeshAnimatorMultiplexer> m_AnimationMux{this};
  State m_CurrentState = State::Unknown;
};

}  // namespace Kestrow::Destination
