#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/KeyframeState.h"
#include "engine/scene/Component.h"

namespace Engine {

// Moves objects along key frames: a state machine whose states are animations.
//
//   Engine.KeyframeAnimator:
//     States:
//       - Name: Rest
//         Blend: 0.2
//         Tracks: [{Target: Arm, Angle: [[0, 0]]}]
//         Transitions: [{To: Wave, If: Play}]
//       - Name: Wave
//         Tracks: [{Target: Arm, Angle: [[0, 0, 0], [0.3, 40, 0], [0.6, 0, 0]]}]
//         Events: [{Time: 0.3, Calls: [{Target: Bell, Method: Play}]}]
//         Transitions: [{To: Rest, AtEnd: true}]
//
// Whenever it is switched on it starts in its first state, unless PlayOnEnable is false; its parameters stay.
// A state that is no loop holds its last keys. Objects keep what a state left them with.
class KeyframeAnimator final : public Component {
 public:
  static void Declare(ClassBuilder& c);

  // Shows the start of the state at once, and plays it. An unknown name is logged.
  void Play(std::string_view state);
  // Goes on after Stop.
  void Resume() { m_IsPlaying = true; }
  // All stays as it is, and no transition is taken.
  void Stop() { m_IsPlaying = false; }
  // Shows the start of the present state.
  void Rewind() { Enter(m_State); }
  // Empty without states.
  std::string_view GetStateName() const;

  // For all states. Time does not run backwards: below 0 counts as 0.
  void SetSpeed(float speed) { m_Speed = speed; }
  // Parameters need no declaration. One that was never set is off, and as a speed 1.
  void SetFloat(std::string_view name, float value) { SetParameter(name, {value, false}); }
  void SetBool(std::string_view name, bool isOn) { SetFloat(name, isOn ? 1 : 0); }
  // It stays set until a transition uses it up.
  void SetTrigger(std::string_view name) { SetParameter(name, {1, true}); }

  void OnCreate() override;
  void OnFrame() override;

 protected:
  void OnPresenceChanged(bool isPresent) override;

 private:
  struct Parameter {
    float Value;
    bool IsTrigger;
  };
  void SetParameter(std::string_view name, Parameter parameter);
  float GetParameter(std::string_view name, float otherwise = 0) const;
  // Logs an unknown name, and answers the number of states for it.
  size_t FindState(std::string_view name) const;
  void Enter(size_t state);
  void Show();
  // Answers whether the state came to its end.
  bool Advance(float seconds);
  void TakeTransition(bool isAtEnd);

  std::vector<KeyframeState> m_States;
  bool m_PlayOnEnable = true;
  float m_Speed = 1;

  std::map<std::string, Parameter, std::less<>> m_Parameters;
  bool m_IsPlaying = false, m_MustEnter = true;
  size_t m_State = 0;
  float m_Length = 0, m_Time = 0, m_BlendTime = 0;
  // Events up to this time were called.
  float m_CalledTime = -1;
  // Counts the entries into a state: the calls of an event may cause one.
  uint32_t m_Entries = 0;
  // For each track of the state.
  std::vector<KeyframePose> m_Poses;
};

}  // namespace Engine
