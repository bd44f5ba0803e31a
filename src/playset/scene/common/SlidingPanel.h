#pragma once

#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/motion/Moveable.h"
#include "playset/core/snapping/SnappingForce.h"

namespace KippoPlayset::Spots::Common {

// Slides along one axis between two stops: after a finger, to the far stop at a tap, and when pieces land on
// it. Its object has a Moveable, and may have a Grabbable and a SnappingForce. A SlidingPanelDriver steps it.
class SlidingPanel final : public Engine::Component {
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
  void ApplyTap();
  // One step.
  void UpdateSlider();

  void OnEnable() override;

 private:
  Engine::Vector2 GetAxis() const {
    return m_Orientation == Orientations::Horizontal ? Engine::Vector2(1, 0) : Engine::Vector2(0, 1);
  }
  float Along(Engine::Vector2 vector) const { return Engine::Vector2::Dot(vector, GetAxis()); }
  float GetVolumeFactor(float range) const;
  Engine::Vector2 ClampedDragForce(Engine::Vector2 force) const;
  void ApplyStops();
  void OnRelease(Core::Grabbable&, KippoTouch::Touch& touch);
  void OnForceAt(Engine::Vector2 force, Engine::Vector2) { ApplyForce(force); }

  Orientations m_Orientation = Orientations::Horizontal;
  float m_Mass = 1;
  // Shares: of the way to the finger that a step covers, and of the speed that goes in it.
  float m_DragStiffness = 0.5f, m_Friction = 0.08f;
  // In its parent's space; A is the lower.
  float m_StopA = 0, m_StopB = 1;
  // Above friction / (1 - friction) a tap carries it into the stop.
  float m_TapStrength = 0.4f;
  Engine::Ref<Engine::SceneObject> m_ImpactAudio, m_SwipeAudio;
  // The speeds at which they have their full volume.
  float m_ImpactVolumeRange = 0.1f, m_SwipeVolumeRange = 0.2f;
  Engine::OnSelf<Core::Grabbable> m_Grabbable{this};
  Engine::OnSelf<Core::Moveable> m_Moveable{this};
  Engine::OnSelf<Sockets::SnappingForce> m_SnappingForce{this};
  bool m_IsStopped = false;
};

}  // namespace KippoPlayset::Spots::Common
