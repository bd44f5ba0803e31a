#pragma once

#include <array>
#include <optional>

#include "engine/core/Fields.h"
#include "engine/scene/Lookup.h"

namespace KippoMesh {
class MeshAnimator;
class MeshAnimatorMultiplexer;
}  // namespace KippoMesh

namespace Kestrow::PitStop {

// The attendant beside a pit stop, a state machine: she sleeps until the vehicle comes near, and waves while
// it stays. templates/kestrow/pitstop/quella.yaml has the five animations that she needs.
class PitStopQuella final : public Engine::Component {
 public:
  enum class State { Unknown, Idle, Wave, LongWave, FallAsleep, Sleeping, WakeUp };

  static void Declare(Engine::ClassBuilder& c);

  // These three work only while she is idle.
  void Wave() { LeaveIdle(State::Wave); }
  void LongWave() { LeaveIdle(State::LongWave); }
  void Sleep() { LeaveIdle(State::FallAsleep); }

  void OnStart() override { SetState(State::Idle); }
  void OnFrame() override;

 private:
  void SetState(State state);
  void LeaveIdle(State state);
  State ChooseWhileIdle() const;
  KippoMesh::MeshAnimator& Show(std::string_view animation);
  // Since that state last ended; infinite if it never has.
  float TimeSince(State state) const;
  bool IsVehicleInRange(float range) const;

  // Seconds from the end of one to the next.
  float m_MinWaveRepeatInterval = 5, m_MinLongWaveRepeatInterval = 8, m_MinSleepRepeatInterval = 5;
  // With the vehicle nearer than the first she waves; nearer than either, she wakes.
  float m_WaveReactionDistance = 2, m_MinSleepDistance = 2.25f;

  Engine::InChildren<KippoMesh::MeshAnimatorMultiplexer> m_Multiplexer{this};
  Engine::Ref<KippoMesh::MeshAnimator> m_CurrentAnimator;
  State m_CurrentState = State::Unknown;
  float m_CurrentStateStartTime = 0;
  std::array<std::optional<float>, static_cast<size_t>(State::WakeUp) + 1> m_StateLastEndTimes;
};

}  // namespace Kestrow::PitStop

template <>
struct Engine::EnumNames<Kestrow::PitStop::PitStopQuella::State> {
  using E = Kestrow::PitStop::PitStopQuella::State;
  static constexpr std::pair<std::string_view, E> Values[] = {{"Unknown", E::Unknown},
                                                              {"Idle", E::Idle},
                                                              {"Wave", E::Wave},
                                                              {"LongWave", E::LongWave},
                                                              {"FallAsleep", E::FallAsleep},
                                                              {"Sleeping", E::Sleeping},
                                                              {"WakeUp", E::WakeUp}};
};
