#pragma once

#include <vector>

#include "engine/core/Fields.h"

namespace Engine {

struct GradientKey {
  float Time = 0;
  Color Value;
  bool operator==(const GradientKey&) const = default;
};

// A colour that changes evenly from key to key. In files: [[0, "#ff7b6b"], [1, "#ffd16600"]].
class Gradient {
 public:
  Gradient() = default;
  // In order of time.
  explicit Gradient(std::vector<GradientKey> keys) : m_Keys(std::move(keys)) {}

  const std::vector<GradientKey>& GetKeys() const { return m_Keys; }
  // White without keys.
  Color Evaluate(float time) const;
  bool operator==(const Gradient&) const = default;

 private:
  std::vector<GradientKey> m_Keys;
};

template <>
struct FieldKind<Gradient> : PlainFieldKind<Gradient> {
  static void Read(const Json& json, Gradient& value, FieldReader& reader);
};

}  // namespace Engine
