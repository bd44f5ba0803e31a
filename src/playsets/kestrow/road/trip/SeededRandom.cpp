#include "playsets/kestrow/road/trip/SeededRandom.h"

#include <cstdint>
#include <cstdlib>
#include <limits>

namespace Kestrow::Terrain {

namespace {

constexpr int Modulus = std::numeric_limits<int>::max();

int Subtract(int a, int b) { return a < b ? a - b + Modulus : a - b; }

}  // namespace

SeededRandom::SeededRandom(int seed) {
  // The constants are Knuth's: digits of the golden ratio, a stride that scatters the seed over the table,
  // and the lag.
  int last = static_cast<int>(std::abs(161803398 - std::abs(int64_t{seed})) % Modulus), next = 1;
  m_State[Size - 1] = last;
  for (size_t i = 1; i < Size; ++i) {
    int& slot = m_State[21 * i % Size - 1];
    slot = next;
    next = Subtract(last, next);
    last = slot;
  }
  for (size_t i = 0; i < 4 * Size; ++i) Next();
}

int SeededRandom::Next() {
  int& slot = m_State[m_Index];
  slot = Subtract(slot, m_State[(m_Index + 31) % Size]);
  m_Index = (m_Index + 1) % Size;
  return slot;
}

int SeededRandom::Next(int lower, int upper) {
  return static_cast<int>(lower + static_cast<int64_t>(NextSample() * (static_cast<double>(upper) - lower)));
}

double SeededRandom::NextSample() { return Next() / static_cast<double>(Modulus); }

}  // namespace Kestrow::Terrain
