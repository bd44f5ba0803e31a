#pragma once

#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/motion/Moveable.h"
#include "playset/core/snapping/SnappingForce.h"

namespace KippoPlayset::Spots::Common {

// Base of what slides along one axis between two stops: after a finger, to the far stop at a tap, and when
// pieces land on it. Its object has a Moveable, and may have a Grabbable and a SnappingForce.
class Slider : public Engine::Component {
 public:
  enum class Orientations { Horizontal, Vertical };
  static constexpr float MIN_MASS = 1;

  static void Declare(Engine::ClassBuilder& c);

  // 0 at stop A, 1 at stop B.
  float GetProgress() const {
    return Engine::InverseLerp(m_StopA, m_StopB, Along(m_Moveable->GetLocalPosition()));
  }
  // It rests against a stop.
  bool IsStopped() const { return m_IsStopped; }

  void ApplyForce(Engine::Vector2 force);
  virtual void ApplyTap();
  // One step.
  void UpdateSlider();

  void OnEnable() override;

 protected:
  float GetMass() const { return std::max(MIN_MASS, m_Mass); }
  // In each step, after the friction and the drag.
  virtual void OnWillMove(bool /*isHeld*/) {}
  // It still has the speed with which it came.
  virtual void OnHitStop() = 0;
  virtual void OnLetGo() {}

  Orientations m_Orientation = Orientations::Horizontal;
  // In its parent's space; A is the lower.
  float m_StopA = 0, m_StopB = 1;
  Engine::OnSelf<Core::Moveable> m_Moveable{this};

 private:
  Engine::Vector2 GetAxis() const {
    return m_Orientation == Orientations::Horizontal ? Engine::Vector2(1, 0) : Engine::Vector2(0, 1);
  }
  float Along(Engine::Vector2 vector) const { return Engine::Vector2::Dot(vector, GetAxis()); }
  Engine::Vector2 ClampedDragForce(Engine::Vector2 force) const;
  void ApplyStops();
  void OnRelease(Core::Grabbable&, KippoTouch::Touch& touch);
  void OnForceAt(Engine::Vector2 force, Engine::Vector2) { ApplyForce(force); }

  float m_Mass = 1;
  // Shares: of the way to the finger that a step covers, and of the speed that goes in it.
  float m_DragStiffness = 0.5f, m_Friction = 0.08f;
  // Above friction / (1 - friction) a tap carries it into the stop.
  float m_TapStrength = 0.4f;
  Engine::OnSelf<Core::Grabbable> m_Grabbable{this};
  Engine::OnSelf<Sockets::SnappingForce> m_SnappingForce{this};
  bool m_IsStopped = false;
};

}  // namespace KippoPlayset::Spots::Common
