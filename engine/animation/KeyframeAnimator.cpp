/*
 * Plays the states of an animator. In each frame OnFrame enters a state if one is due, advances
 * its time, shows its tracks, calls the events it has passed and then looks for a transition.
 * Showing and calling can run other components' code, which may play another state or switch the
 * object off. Both raise m_Entries, and whoever compares it with an earlier copy stops working on
 * the old state.
 */
#include "engine/animation/KeyframeAnimator.h"

#include "engine/core/Log.h"
#include "engine/frame/Clock.h"

namespace Engine {

void KeyframeAnimator::Declare(ClassBuilder& c) {
  c.Field("States", &KeyframeAnimator::m_States);
  c.Field("PlayOnEnable", &KeyframeAnimator::m_PlayOnEnable);
  c.Field("Speed", &KeyframeAnimator::m_Speed);
  c.Method("Play", &KeyframeAnimator::Play);
}

void KeyframeAnimator::OnCreate() {
  // Called only for what it logs, so that a wrong name shows up at the start and not when the
  // transition is taken.
  for (const KeyframeState& state : m_States)
    for (const KeyframeTransition& transition : state.Transitions) FindState(transition.To);
}

// Not in OnEnable: other components may call Play from theirs before that.
void KeyframeAnimator::OnPresenceChanged(bool isPresent) {
  if (isPresent) {
    m_IsPlaying |= m_PlayOnEnable;
  } else {
    m_IsPlaying = false;
    // The first state is entered in a later frame, not now, so its poses are taken from where the
    // objects are by then.
    m_MustEnter = true;
    m_State = 0;
    ++m_Entries;
  }
}

void KeyframeAnimator::Play(std::string_view state) {
  size_t index = FindState(state);
  if (index == m_States.size()) return;
  m_IsPlaying = true;
  Enter(index);
}

std::string_view KeyframeAnimator::GetStateName() const {
  return m_States.empty() ? std::string_view() : m_States[m_State].Name;
}

void KeyframeAnimator::SetParameter(std::string_view name, Parameter parameter) {
  if (auto found = m_Parameters.find(name); found != m_Parameters.end())
    found->second = parameter;
  else
    m_Parameters.emplace(name, parameter);
}

float KeyframeAnimator::GetParameter(std::string_view name, float otherwise) const {
  auto found = m_Parameters.find(name);
  // A value that is not finite counts as never set, which keeps it out of m_Time.
  return found != m_Parameters.end() && std::isfinite(found->second.Value) ? found->second.Value : otherwise;
}

size_t KeyframeAnimator::FindState(std::string_view name) const {
  auto found = std::ranges::find(m_States, name, &KeyframeState::Name);
  if (found == m_States.end()) Log::Error(this, "There is no animation state \"{0}\".", name);
  return static_cast<size_t>(found - m_States.begin());
}

void KeyframeAnimator::Enter(size_t index) {
  if (index >= m_States.size()) return;
  const KeyframeState& state = m_States[index];
  m_State = index;
  m_MustEnter = false;
  ++m_Entries;
  m_Length = state.GetLength();
  m_Time = m_BlendTime = 0;
  // Below 0, so that an event at time 0 is still due in the first Advance.
  m_CalledTime = -1;
  m_Poses.clear();
  for (const KeyframeTrack& track : state.Tracks) m_Poses.push_back(track.GetPose());
  Show();
}

void KeyframeAnimator::Show() {
  const KeyframeState& state = m_States[m_State];
  // The share starts fast and ends gently: with a Blend of 0.2, after 0.1 seconds the way is 0.5
  // and the share 0.75. A Blend of 0 gives 1 without a division.
  const float way = m_BlendTime < state.Blend ? m_BlendTime / state.Blend : 1;
  // Switching an object runs callbacks.
  const uint32_t entries = m_Entries;
  for (size_t i = 0; i < state.Tracks.size() && entries == m_Entries; ++i)
    state.Tracks[i].Apply(m_Time, m_Poses[i], way * (2 - way));
}

void KeyframeAnimator::OnFrame() {
  if (!m_IsPlaying || m_States.empty()) return;
  // The count to expect after an Enter. If it differs, a callback inside Show has already changed
  // the state, and the rest of the frame is left out.
  const uint32_t entries = m_Entries + m_MustEnter;
  if (m_MustEnter) Enter(m_State);
  if (entries != m_Entries) return;
  bool isAtEnd = Advance(Time::GetFrameStep());
  if (entries == m_Entries && m_IsPlaying) TakeTransition(isAtEnd);
}

bool KeyframeAnimator::Advance(float seconds) {
  const KeyframeState& state = m_States[m_State];
  const float time = !state.TimeParameter.empty()
                         ? Clamp01(GetParameter(state.TimeParameter)) * m_Length
                         : m_Time + seconds * std::max(0.0f, m_Speed * GetParameter(state.SpeedParameter, 1));
  const bool isAtEnd = time >= m_Length;
  const bool comesRound = isAtEnd && state.Loop && m_Length > 0 && state.TimeParameter.empty();
  // With a length of 0.6, a time of 0.65 becomes 0.05 in a loop and 0.6 otherwise.
  m_Time = comesRound ? std::fmod(time, m_Length) : std::min(time, m_Length);
  m_BlendTime += seconds;

  const uint32_t entries = m_Entries;
  // Moved on before anything is called, as an Enter from a callback sets it back to -1 and that
  // must last.
  const float called = std::exchange(m_CalledTime, m_Time);
  Show();
  for (const KeyframeEvent& event : state.Events) {
    bool isAfter = event.Time > called, isReached = event.Time <= m_Time;
    // When a loop goes from 0.55 round to 0.05, events at 0.58 and 0.02 are due, but one at 0.3 is
    // not.
    bool isDue = comesRound ? isAfter || isReached : isAfter && isReached;
    if (isDue && entries == m_Entries) event.Calls.Invoke();
  }
  return isAtEnd;
}

void KeyframeAnimator::TakeTransition(bool isAtEnd) {
  for (const KeyframeTransition& transition : m_States[m_State].Transitions) {
    if ((transition.AtEnd && !isAtEnd) || GetParameter(transition.Unless) != 0) continue;
    if (!transition.If.empty()) {
      if (GetParameter(transition.If) == 0) continue;
      // The find succeeds, because a parameter that is missing would have counted as 0 above. A
      // trigger that Unless holds back is not used up.
      if (Parameter& used = m_Parameters.find(transition.If)->second; used.IsTrigger) used.Value = 0;
    }
    // OnCreate has logged a name that is unknown.
    auto next = std::ranges::find(m_States, transition.To, &KeyframeState::Name);
    // An unknown name gives the number of states, for which Enter does nothing.
    return Enter(static_cast<size_t>(next - m_States.begin()));
  }
}

}  // namespace Engine

ENGINE_CLASS(Engine::KeyframeAnimator)
