#pragma once

#include "engine/assets/Asset.h"

namespace KippoApp::Content {

// How time runs in a playset.
class TimeManager final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The times that were in force when the app started; null before CreateDefaultTimeManager.
  static TimeManager* GetDefaultTimeManager();
  static void SetDefaultTimeManager(TimeManager* record);
  // Notes them; only the first call does.
  static void CreateDefaultTimeManager();

  // Makes the record the times of the running engine, or the other way round.
  void Push();
  void Pull();

 private:
  // Seconds.
  float m_FixedTimestep = 0.02f;
  float m_MaximumAllowedTimestep = 0.3333333f;
  float m_TimeScale = 1;
};

}  // namespace KippoApp::Content
