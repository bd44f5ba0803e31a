/*
 * Turns the stored rotation and skew of a marker into Euler angles.
 */
#include "mesh/animations/MarkerAnimationFrame.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoMesh {

void MarkerAnimationFrame::Declare(ClassBuilder& c) {
  c.Field("Active", &MarkerAnimationFrame::Active);
  c.Field("Position", &MarkerAnimationFrame::Position);
  c.Field("Rotation", &MarkerAnimationFrame::Rotation);
  c.Field("Scale", &MarkerAnimationFrame::Scale);
  c.Field("Skew", &MarkerAnimationFrame::Skew);
}

bool MarkerAnimationFrame::IsFlipped() const {
  // A skew of (0, 180) sums to 180 and is a flip; (180, 180) sums to 360 and is none.
  float skew = std::abs(Skew.X) + std::abs(Skew.Y);
  return skew > 90 && skew < 270;
}

Vector3 MarkerAnimationFrame::GetEulerAngles() const {
  // A flipped marker ignores Rotation: Skew (0, 180) gives the angles (180, 0, 180).
  return IsFlipped() ? Vector3(180, 0, Skew.Y) : Vector3(0, 0, Rotation);
}

}  // namespace KippoMesh
