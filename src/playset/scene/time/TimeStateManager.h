#pragma once

#include "engine/core/Fields.h"
#include "engine/core/Registration.h"
#include "engine/scene/Singleton.h"
#include "playset/collections/RefSet.h"

namespace KippoPlayset::Time {

enum class TimeState { Day, Night };

class ITimeStateListener {
 public:
  virtual ~ITimeStateListener() = default;
  // Also when it was that time already.
  virtual void TimeStateChanged(TimeState timeState) = 0;
};

// The scene's singleton that knows whether it is day or night; each visit begins by day. A listener registers
// in OnEnable, and hears of nothing that was before. Within KippoPlayset this namespace hides the engine's
// clock: write Engine::Time for that.
class TimeStateManager final : public Engine::SceneSingleton<TimeStateManager> {
 public:
  void Add(ITimeStateListener& listener) { m_Listeners.Add(listener); }
  void Remove(ITimeStateListener& listener) { m_Listeners.Remove(listener); }
  using Registration = Engine::AddAndRemove<&TimeStateManager::Add, &TimeStateManager::Remove>;

  TimeState GetTimeState() const { return m_TimeState; }
  void SetTime(TimeState timeState);

 private:
  Utils::Collections::RefSet<ITimeStateListener> m_Listeners;
  TimeState m_TimeState = TimeState::Day;
};

}  // namespace KippoPlayset::Time

template <>
struct Engine::EnumNames<KippoPlayset::Time::TimeState> {
  using Kind = KippoPlayset::Time::TimeState;
  static constexpr std::pair<std::string_view, Kind> Values[] = {{"Day", Kind::Day}, {"Night", Kind::Night}};
};
