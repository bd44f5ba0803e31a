/*
 * Evaluates curves made of keys with slopes, and reads them from JSON. Between two keys the value
 * follows a cubic set by both values, the left key's SlopeOut and the right key's SlopeIn. Read
 * turns keys without a slope into straight lines by working out those slopes, so Evaluate needs no
 * special case.
 */
#include "engine/core/Curve.h"

#include <algorithm>

namespace Engine {

Curve Curve::Linear(float startTime, float startValue, float endTime, float endValue) {
  float slope = endTime > startTime ? (endValue - startValue) / (endTime - startTime) : 0;
  return Curve({{startTime, startValue, slope, slope}, {endTime, endValue, slope, slope}});
}

Curve Curve::EaseInOut(float startTime, float startValue, float endTime, float endValue) {
  return Curve({{startTime, startValue, 0, 0}, {endTime, endValue, 0, 0}});
}

float Curve::Evaluate(float time) const {
  auto right = std::ranges::upper_bound(m_Keys, time, {}, &CurveKey::Time);
  // Must come before the next test: without keys, begin is also the end and cannot be
  // dereferenced.
  if (m_Keys.empty()) return 0;
  if (right == m_Keys.begin()) return right->Value;
  const CurveKey& from = right[-1];
  if (right == m_Keys.end()) return from.Value;
  const CurveKey& to = *right;
  // Here from.Time <= time < to.Time, so length is above 0. An EaseInOut from (0, 0) to (1, 1)
  // gives 0.15625 at 0.25 and 0.5 at 0.5.
  float length = to.Time - from.Time, t = (time - from.Time) / length, rest = 1 - t;
  return rest * rest * ((1 + 2 * t) * from.Value + t * length * from.SlopeOut) +
         t * t * ((1 + 2 * rest) * to.Value - rest * length * to.SlopeIn);
}

void FieldKind<Curve>::Read(const Json& json, Curve& value, FieldReader& reader) {
  std::vector<CurveKey> keys;
  std::vector<bool> isStraight;
  for (const Json& element : json.Elements()) {
    auto number = [&](size_t i) { return static_cast<float>(element[i].AsNumber()); };
    size_t count = element.Size();
    bool isGood = element.IsArray() && count >= 2 && count <= 4;
    for (const Json& part : element.Elements()) isGood = isGood && part.IsNumber();
    if (!isGood) return reader.Fail("keys of the form [time, value] or [time, value, slope] expected");
    keys.push_back({number(0), number(1), number(2), number(count - 1)});
    isStraight.push_back(count == 2);
    if (keys.size() > 1 && keys.back().Time <= keys[keys.size() - 2].Time)
      return reader.Fail("keys in order of time expected");
  }
  if (!json.IsArray()) return reader.Fail("list of keys expected");
  for (size_t i = 1; i < keys.size(); ++i) {
    CurveKey &from = keys[i - 1], &to = keys[i];
    // Times rise strictly, as checked above, so this does not divide by zero. [0, 0] and [2, 1]
    // give 0.5.
    float slope = (to.Value - from.Value) / (to.Time - from.Time);
    if (isStraight[i - 1]) from.SlopeOut = slope;
    if (isStraight[i]) to.SlopeIn = slope;
  }
  value = Curve(std::move(keys));
}

}  // namespace Engine
