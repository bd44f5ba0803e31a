#pragma once

#include "engine/scene/Lookup.h"
#include "engine/scene/Transform.h"

namespace KippoMesh {
class MeshAnimator;
}

namespace Kestrow::Tazzle {

// The live eyes of the idle cat: they blink, and drift towards what it looks at. Its controller steps it.
//
// It needs an inactive child "Anchor", an animation whose middle is where the eyes belong in each frame of
// Idle, and a child "Parts" with the eyes, whose animations are one blink.
class TazzleFace final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Null for straight ahead, and after the target has gone.
  Engine::Transform* GetLookTarget() const { return m_LookTarget.Get(); }
  void SetLookTarget(Engine::Transform* target) { m_LookTarget = target; }

  // How far the eyes are from where they belong, in the scene.
  Engine::Vector2 GetPartsOffset() const { return m_PartsOffset; }

  void UpdateAnchor(int frame);
  void UpdateBlink();
  void TrackLookTarget();
  void LookForwardImmediate() { SetPartsOffset({}); }

 private:
  // In frames.
  static constexpr int BlinkIntervals[] = {30, 90, 180, 240};

  void SetPartsOffset(Engine::Vector2 offset);
  Engine::Vector2 ClampPartsOffset(Engine::Vector2 offset) const;

  // The half axes of the ellipse that the eyes stay in, in scene units.
  Engine::Vector2 m_MotionRange;
  Engine::Ref<KippoMesh::MeshAnimator> m_AnchorAnimator;
  Engine::Ref<Engine::Transform> m_Parts;
  Engine::Ref<Engine::Transform> m_LookTarget;
  Engine::Vector2 m_PartsOffset;
  int m_BlinkIntervalIndex = 0;
  int m_FramesBeforeBlink = BlinkIntervals[0];
};

}  // namespace Kestrow::Tazzle
