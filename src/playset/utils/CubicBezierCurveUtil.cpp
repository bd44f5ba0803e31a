/*
 * Finds the place on a cubic curve that is nearest to a position by halving the range of the
 * parameter until it is short enough.
 */
#include "playset/utils/CubicBezierCurveUtil.h"

#include "utils/math/MathUtil.h"

using namespace Engine;

namespace KippoPlayset::Utils {

float CubicBezierCurveUtil::GetClosestParam(Vector3 position, Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3,
                                            float threshold) {
  return GetClosestParamRec(position, p0, p1, p2, p3, 0, 1, threshold);
}

float CubicBezierCurveUtil::GetClosestParamRec(Vector3 position, Vector3 p0, Vector3 p1, Vector3 p2,
                                               Vector3 p3, float begin, float end, float threshold) {
  auto gap = [&](float t) {
    return (KippoUtils::MathUtil::Bezier(p0, p1, p2, p3, t) - position).LengthSquared();
  };
  // Keeps the half whose middle is nearer: from 0 to 1 it compares 0.25 and 0.75, and goes on with
  // 0 to 0.5 if 0.25 wins. A tie keeps the upper half.
  for (;;) {
    float middle = (begin + end) / 2;
    // A float cannot be halved for ever.
    if (end - begin < threshold || middle == begin || middle == end) return middle;
    (gap((begin + middle) / 2) < gap((middle + end) / 2) ? end : begin) = middle;
  }
}

}  // namespace KippoPlayset::Utils
