/*
 * Blends colours between keys sorted by time and reads such keys from JSON, where their order is
 * checked.
 */
#include "engine/core/Gradient.h"

#include <algorithm>

namespace Engine {

Color Gradient::Evaluate(float time) const {
  // Finds the first key later than the time. With keys at 0 and 2, time 0.5 lies between them and
  // blends by 0.25.
  auto right = std::ranges::upper_bound(m_Keys, time, {}, &GradientKey::Time);
  if (m_Keys.empty()) return {};
  if (right == m_Keys.begin()) return right->Value;
  const GradientKey& from = right[-1];
  if (right == m_Keys.end()) return from.Value;
  return Color::Lerp(from.Value, right->Value, (time - from.Time) / (right->Time - from.Time));
}

void FieldKind<Gradient>::Read(const Json& json, Gradient& value, FieldReader& reader) {
  if (!json.IsArray()) return reader.Fail("list of keys expected");
  std::vector<GradientKey> keys;
  for (const Json& element : json.Elements()) {
    if (element.Size() != 2 || !element[0].IsNumber())
      return reader.Fail("keys of the form [time, colour] expected");
    GradientKey& key = keys.emplace_back();
    key.Time = static_cast<float>(element[0].AsNumber());
    FieldKind<Color>::Read(element[1], key.Value, reader);
    // Equal times are refused too, as Evaluate divides by their difference. The value is assigned
    // only after the loop, so a failure here leaves it unchanged.
    if (keys.size() > 1 && key.Time <= keys[keys.size() - 2].Time)
      return reader.Fail("keys in order of time expected");
  }
  value = Gradient(std::move(keys));
}

}  // namespace Engine
