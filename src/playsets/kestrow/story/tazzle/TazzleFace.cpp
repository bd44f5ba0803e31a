/*
 * Steps the eyes once per call, so blinking and drifting are timed in frames. The place of the
 * eyes is the anchor's middle plus an offset that is kept from frame to frame; they thus ride
 * along with the head while the offset moves towards the target.
 */
#include "playsets/kestrow/story/tazzle/TazzleFace.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "mesh/MeshAnimator.h"

using namespace Engine;
using KippoMesh::MeshAnimator;

namespace Kestrow::Tazzle {

void TazzleFace::Declare(ClassBuilder& c) {
  c.Field("MotionRange", &TazzleFace::m_MotionRange);
  c.Field("AnchorAnimator", &TazzleFace::m_AnchorAnimator);
  c.Field("Parts", &TazzleFace::m_Parts);
}

void TazzleFace::UpdateAnchor(int frame) { m_AnchorAnimator->Jump(frame); }

void TazzleFace::SetPartsOffset(Vector2 offset) {
  m_PartsOffset = offset;
  m_Parts->SetPosition(m_AnchorAnimator->GetBounds().Center + offset);
}

void TazzleFace::UpdateBlink() {
  // An interval of 30 blinks on the 30th call.
  if (--m_FramesBeforeBlink > 0) return;
  constexpr int count = std::ssize(BlinkIntervals);
  // A random step around the table: from index 3, a step of 2 leads to index 1, which is 90
  // frames.
  m_BlinkIntervalIndex = (m_BlinkIntervalIndex + Random::Range(0, count)) % count;
  m_FramesBeforeBlink = BlinkIntervals[m_BlinkIntervalIndex];
  m_Parts->GetSceneObject().VisitComponentsInChildren<MeshAnimator>(false, [](MeshAnimator& eye) {
    eye.Play(0);
    return false;
  });
}

void TazzleFace::TrackLookTarget() {
  Vector2 toTarget = m_LookTarget ? (m_LookTarget->GetPosition() - m_Parts->GetPosition()).XY() : Vector2();
  // The goal is a tenth of the distance, held within the ellipse, and each frame covers 30% of
  // what is left: towards 0.1 the offset goes 0, 0.03, 0.051. Without a target the goal is zero,
  // and the eyes drift back.
  SetPartsOffset(Vector2::Lerp(GetPartsOffset(), ClampPartsOffset(toTarget * 0.1f), 0.3f));
}

Vector2 TazzleFace::ClampPartsOffset(Vector2 offset) const {
  // An axis without range allows no movement, and is never divided by below.
  if (m_MotionRange.X == 0) offset.X = 0;
  if (m_MotionRange.Y == 0) offset.Y = 0;
  // 1 on the ellipse.
  float reach = std::hypot(offset.X == 0 ? 0 : offset.X / m_MotionRange.X,
                           offset.Y == 0 ? 0 : offset.Y / m_MotionRange.Y);
  // Shortened along its own direction: with half axes 0.2 and 0.1, an offset of (0.4, 0) has reach
  // 2 and becomes (0.2, 0).
  return reach > 1 ? offset / reach : offset;
}

}  // namespace Kestrow::Tazzle

ENGINE_CLASS(Kestrow::Tazzle::TazzleFace)
