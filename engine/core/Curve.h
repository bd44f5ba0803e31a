#pragma once

#include <vector>

#include "engine/core/Fields.h"

namespace Engine {

struct CurveKey {
  float Time = 0, Value = 0;
  // How steeply the curve comes in from the left and leaves to the right: value per time.
  float SlopeIn = 0, SlopeOut = 0;
  bool operator==(const CurveKey&) const = default;
};

// A value that changes smoothly from key to key. Before the first key and after the last one it stays. In
// files, keys are [time, value] for straight lines between them, or [time, value, slope] or [time, value, in,
// out]:
//
//   Bounce: [[0, 0, 0], [0.3, 1.2, 0], [1, 1, 0]]
class Curve {
 public:
  Curve() = default;
  // In order of time.
  explicit Curve(std::vector<CurveKey> keys) : m_Keys(std::move(keys)) {}
  static Curve Linear(float startTime, float startValue, float endTime, float endValue);
  // Flat at both ends.
  static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue);

  const std::vector<CurveKey>& GetKeys() const { return m_Keys; }
  // 0 without keys.
  float Evaluate(float time) const;
  bool operator==(const Curve&) const = default;

 private:
  std::vector<CurveKey> m_Keys;
};

template <>
struct FieldKind<Curve> : PlainFieldKind<Curve> {
  static void Read(const Json& json, Curve& value, FieldReader& reader);
};

}  // namespace Engine
