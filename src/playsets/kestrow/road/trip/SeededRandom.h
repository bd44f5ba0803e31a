#pragma once

#include <array>

namespace Kestrow::Terrain {

// Knuth's subtractive generator of pseudo-random numbers. It is deterministic: a seed gives the same sequence
// on every machine, which the distributions of the standard library do not promise.
class SeededRandom {
 public:
  explicit SeededRandom(int seed);

  // From 0 up to, not including, the largest int.
  int Next();
  // Up to, not including, the upper bound.
  int Next(int lower, int upper);
  // From 0 up to, not including, 1.
  double NextSample();

 private:
  static constexpr size_t Size = 55;

  std::array<int, Size> m_State{};
  size_t m_Index = 0;
};

}  // namespace Kestrow::Terrain
