/*
 * Moves a swelling along the hose, one frame at a time. Init has to come first, as it notes the
 * full scale and puts the bulge at the start. UpdateBulge works out how much of the segment is
 * passed, adds the frame's way, places the bulge and pushes the segment's joints. When it answers
 * false, destroying the object is left to the caller.
 */
#include "playsets/kestrow/pitstop/fuel/FuelHoseBulge.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"

using namespace Engine;

namespace Kestrow::PitStop::Fuel {
namespace {

constexpr float SmallScale = 0.25f;

// How far from the segment's start a point lies when it is projected on its line, in lengths of the segment.
float GetShare(const FuelHoseSegment& segment, Vector3 point) {
  const Vector2 span = segment.GetSpan().XY();
  if (span.IsNearZero()) return 1;
  // For a span of (2, 0) and a point 1 along it this is 2 / 4 = 0.5.
  return std::abs(Vector2::Dot((point - segment.StartJoint->GetPosition()).XY(), span)) /
         span.LengthSquared();
}

Vector3 GetPointAt(const FuelHoseSegment& segment, float share) {
  return segment.StartJoint->GetPosition() + segment.GetSpan() * share;
}

}  // namespace

void FuelHoseBulge::Declare(ClassBuilder& c) {
  c.Field("Speed", &FuelHoseBulge::m_Speed);
  c.Field("JiggleStrength", &FuelHoseBulge::m_JiggleStrength);
}

void FuelHoseBulge::Init(Segments segments) {
  // The copy's own scale is the size to swell to, so it is read before it is replaced below.
  m_InitialScale = GetTransform().GetLocalScale().X;
  GetTransform().SetPosition(GetPointAt(*segments.front(), 0));
  GetTransform().SetLocalScale(Vector3::One() * SmallScale);
}

bool FuelHoseBulge::UpdateBulge(Segments segments) {
  const float step = Time::GetFrameStep();
  const bool isLast = m_CurrentSegmentIndex + 1 == segments.size();
  const float scale = SmoothTowards(GetTransform().GetLocalScale().X, isLast ? SmallScale : m_InitialScale,
                                    m_ScaleSpeed, isLast ? 0.25f : 0.125f, step);
  GetTransform().SetLocalScale(Vector3::One() * scale);

  const FuelHoseSegment* segment = &*segments[m_CurrentSegmentIndex];
  // A segment of no length is passed at once.
  const float length = std::max(segment->GetSpan().XY().Length(), VectorEpsilon);
  // The share is measured afresh, since the joints may have moved. At speed 2, a step of 0.02
  // covers 0.04, which is 0.08 of a segment 0.5 long.
  float share = GetShare(*segment, GetTransform().GetPosition()) + m_Speed * step / length;
  if (share > 1) {
    if (isLast) return false;
    const Vector3 beyond = GetPointAt(*segment, share);
    segment = &*segments[++m_CurrentSegmentIndex];
    share = GetShare(*segment, beyond);
  }
  GetTransform().SetPosition(GetPointAt(*segment, share));
  Jiggle(*segment, share);
  return true;
}

void FuelHoseBulge::Jiggle(const FuelHoseSegment& segment, float share) const {
  const Vector3 span = segment.GetSpan();
  const Vector3 push =
      Vector3(span.Y, -span.X) * (m_CurrentSegmentIndex % 2 ? -1.0f : 1.0f) * m_JiggleStrength;
  // The two pushes are opposite: at a share of 0.25 the start gets -0.75 and the end 0.25. The
  // mass cancels the division in ApplyForce.
  segment.StartJoint->ApplyForce(push * ((share - 1) * segment.StartJoint->GetMass()));
  segment.EndJoint->ApplyForce(push * (share * segment.EndJoint->GetMass()));
}

}  // namespace Kestrow::PitStop::Fuel

ENGINE_CLASS(Kestrow::PitStop::Fuel::FuelHoseBulge)
