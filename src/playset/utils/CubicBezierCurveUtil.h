#pragma once

#include "engine/core/Math.h"

namespace KippoPlayset::Utils {

namespace CubicBezierCurveUtil {

// The parameter, from 0 to 1 and to within the threshold, of the curve's point that is nearest to a place. It
// is a bisection: where the curve passes the place twice, it may find the farther one.
float GetClosestParam(Engine::Vector3 position, Engine::Vector3 p0, Engine::Vector3 p1, Engine::Vector3 p2,
                      Engine::Vector3 p3, float threshold);
// The same for a part of the curve.
float GetClosestParamRec(Engine::Vector3 position, Engine::Vector3 p0, Engine::Vector3 p1, Engine::Vector3 p2,
                         Engine::Vector3 p3, float begin, float end, float threshold);

}  // namespace CubicBezierCurveUtil

}  // namespace KippoPlayset::Utils
