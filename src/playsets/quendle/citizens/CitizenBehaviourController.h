#pragma once

#include "playsets/quendle/citizens/CitizenViewController.h"
#include "playsets/quendle/citizens/CitizenVoice.h"

namespace Quendle::Citizens {

// A citizen's own life: it idles, now and then reacts, walks for a while, and idles again.
class CitizenBehaviourController final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Its place decides whether it takes the step.
  Engine::Event<> RequestWalk;

  bool IsWalking() const { return m_IsWalking; }
  // -1 is left, 1 right.
  int GetWalkDirection() const { return m_WalkDirection; }
  float GetWalkSpeed() const { return m_WalkSpeed; }

  void UpdateCitizenBehaviourController();
  void BeganIdle();
  void ForceReaction();

  void OnEnable() override;

 private:
  void BeganWalk();
  void FinishedIdle();

  // Units a second.
  float m_WalkSpeed = 0.5f;
  // Least and most seconds.
  Engine::Vector2 m_IdleTime{1, 4}, m_WalkTime{1.5f, 4};
  Engine::InChildren<CitizenViewController> m_View{this};
  Engine::InChildren<CitizenVoice> m_Voice{this};

  bool m_IsWalking = false;
  int m_WalkDirection = 0;
  // Of the present walk or rest.
  float m_TimeLeft = 0;
};

}  // namespace Quendle::Citizens
