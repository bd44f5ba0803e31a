#pragma once

#include "audio/AudioSet.h"
#include "engine/scene/Lookup.h"
#include "touch/Touch.h"

namespace KippoTouch {
class TouchArea;
}

namespace Kestrow::PitStop {

// Base of the sponge and the nozzles: a tool that rests at its parent's origin, glides after one finger and
// back home, and pulses when it is its turn.
class PitStopTool : public Engine::Component {
 public:
  void OnEnable() override;
  void OnDisable() override;

  // Keeps z.
  void MoveInstant(Engine::Vector2 target);

 protected:
  // Seconds of critically damped smoothing.
  static constexpr float SmoothTimeNonDrag = 0.2f, SmoothTimeDrag = 0.1f;

  virtual bool CanBePickedUp() const { return !m_Touch; }
  // Warns when no finger holds it: then it cannot be dragged.
  bool CheckTouch() const;
  virtual void ReturnHome() = 0;
  // Leaves the stop. If that is refused, the tool returns home.
  Engine::FrameTask ExitAsync();
  virtual void OnPickedUp() = 0;
  // Only for an area that the tool had to add: one of the scene keeps its settings.
  virtual void SetUpTouchArea(KippoTouch::TouchArea& area) const = 0;
  KippoTouch::TouchArea& GetTouchArea();

  void Hold(KippoTouch::Touch& touch);
  // Where the finger wants it. The offset at which it was taken melts into this one.
  Engine::Vector2 FollowFinger(Engine::Vector2 offsetTarget);
  void MoveTowards(Engine::Vector2 target, float smoothTime);
  // The shorter way round, about a point of the scene.
  void RotateTowards(float angle, Engine::Vector3 pivot, float smoothTime = 0.25f);
  Engine::Vector2 GetHome() const;
  // Upright from either side, and within that squared distance.
  bool IsAtHome(float distanceSquared) const;

  void RestartPulse();
  // In every frame. Without the pulse it shrinks or grows back to its size.
  void UpdatePulse(bool isPulsing);

  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
  // Until the tool lets go of it, also after the finger has lifted.
  KippoTouch::TouchRef m_Touch;

 private:
  void OnTouchDown(KippoTouch::TouchArea& area, KippoTouch::Touch& touch);
  Engine::Vector2 GetTouchPoint();

  Engine::Ref<KippoTouch::TouchArea> m_TouchArea;
  Engine::Vector2 m_TouchOffset, m_TouchOffsetVelocity, m_Velocity;
  Engine::Vector3 m_InitialScale = Engine::Vector3::One(), m_ScaleVelocity;
  float m_AngularVelocity = 0, m_PulseStartTime = 0;
};

}  // namespace Kestrow::PitStop
