#pragma once

#include "playset/scene/time/TimeStateManager.h"

namespace KippoPlayset::Time {

// Base of the listeners that go over to the new time of day in many frames. A change on the way turns the
// transition round. One that is cut off by switching its object off goes on, to the time of then, when that
// is back.
class TimeStateTransition : public Engine::Component, public virtual ITimeStateListener {
 public:
  void TimeStateChanged(TimeState timeState) override;
  void OnEnable() override;

 protected:
  // The last that it was told.
  TimeState GetTimeState() const { return m_TimeState; }
  // Goes one step towards that time, and tells whether more are needed.
  virtual bool Step() = 0;
  // Arrives exactly.
  virtual void Finish() = 0;

 private:
  Engine::FrameTask Run();

  TimeState m_TimeState = TimeState::Day;
  Engine::TaskHandle m_Task;
  bool m_IsUnderWay = false, m_NeedsStep = false;
};

// Base of those that follow a damped spring.
class SprungTimeStateTransition : public TimeStateTransition {
 public:
  static void Declare(Engine::ClassBuilder& c);

 protected:
  // One step of the value; the answer is the gap before it.
  template <class T>
  T Spring(T& value, T& velocity, T target) const {
    T gap = target - value;
    velocity += gap * m_Response;
    value += velocity;
    velocity *= m_Damping;
    return gap;
  }

 private:
  // The share of the gap that is added to the velocity, and the share of that which is kept, in each step.
  float m_Response = 0.01f, m_Damping = 0.8f;
};

// Base of those that show a progress, which is 1 at one time of day and 0 at the other.
class TimeStateBlend : public SprungTimeStateTransition {
 protected:
  virtual void Show(float progress) = 0;
  void Finish() override;

  TimeState m_FullTime = TimeState::Night;
  float m_Progress = 0;

 private:
  bool Step() override;
  float GetTarget() const { return GetTimeState() == m_FullTime ? 1 : 0; }

  float m_Velocity = 0;
};

}  // namespace KippoPlayset::Time
