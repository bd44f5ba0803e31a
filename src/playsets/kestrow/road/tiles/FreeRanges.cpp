/*
 * Hands out places on a curve and takes away those that are used. A caller draws a middle with
 * GetRandomSpawnX, then passes the place to ExcludeRange, since drawing alone reserves nothing.
 */
#include "playsets/kestrow/road/tiles/FreeRanges.h"

#include "playsets/kestrow/road/trip/TripBuilder.h"

using namespace Engine;

namespace Kestrow::Terrain {

std::optional<float> FreeRanges::GetRandomSpawnX(SeededRandom& random, float width) const {
  float total = 0;
  for (auto [start, end] : m_Ranges)
    if (end - start >= width) total += end - start;
  // The draw runs over the wide enough stretches laid end to end. With 0 to 0.2 and 0.5 to 0.9, a
  // draw of 0.4 skips the first 0.2 and lands halfway through the second, at 0.7.
  float drawn = TripBuilder::RandomRange(random, 0.0f, total), passed = 0;
  for (auto [start, end] : m_Ranges) {
    if (end - start < width) continue;
    float before = std::exchange(passed, passed + (end - start));
    if (drawn > passed) continue;
    float x = Lerp(start, end, InverseLerp(before, passed, drawn));
    return std::max(start + width / 2, std::min(x, end - width / 2));
  }
  return std::nullopt;
}

void FreeRanges::ExcludeRange(float from, float to) {
  float low = Clamp01(std::min(from, to)), high = Clamp01(std::max(from, to));
  if (low == high) return;
  std::vector<Vector2> left;
  // A stretch that reaches past both sides is split: 0 to 1 without 0.4 to 0.6 leaves 0 to 0.4 and
  // 0.6 to 1.
  for (auto [start, end] : m_Ranges) {
    if (start < low) left.emplace_back(start, std::min(end, low));
    if (end > high) left.emplace_back(std::max(start, high), end);
  }
  m_Ranges = std::move(left);
}

}  // namespace Kestrow::Terrain
