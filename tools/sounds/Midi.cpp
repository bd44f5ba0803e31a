#include "tools/sounds/Midi.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <fstream>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

namespace Sounds {

namespace {

// Reads on from a place; everything past the end is zero.
class Reader {
 public:
  explicit Reader(std::istream& in) : m_Bytes(std::istreambuf_iterator<char>(in), {}) {}

  std::size_t GetPlace() const { return m_Place; }
  bool IsAtEnd() const { return m_Place >= m_Bytes.size(); }
  void Skip(std::size_t count) { m_Place += count; }
  std::uint8_t Peek() const { return IsAtEnd() ? 0 : static_cast<std::uint8_t>(m_Bytes[m_Place]); }

  std::uint32_t Take(int count) {
    std::uint32_t value = 0;
    for (int i = 0; i < count; i++, m_Place++) value = value << 8 | Peek();
    return value;
  }

  std::uint32_t TakeVariable() {
    std::uint32_t value = 0;
    std::uint8_t byte = 0;
    do {
      byte = static_cast<std::uint8_t>(Take(1));
      value = value << 7 | (byte & 0x7f);
    } while (byte & 0x80);
    return value;
  }

 private:
  std::vector<char> m_Bytes;
  std::size_t m_Place = 0;
};

void Keep(std::optional<std::uint32_t>& known, std::uint32_t value, const char* what) {
  if (known && *known != value) throw std::invalid_argument(std::string("a loop keeps one ") + what);
  known = value;
}

}  // namespace

double GetWholeBars(const std::filesystem::path& midi) {
  std::ifstream in(midi, std::ios::binary);
  Reader reader(in);
  reader.Skip(12);
  const double ticksPerQuarter = std::max(reader.Take(2), 1U);
  std::optional<std::uint32_t> tempo;
  std::optional<std::uint32_t> meter;
  std::uint32_t longest = 0;

  while (!reader.IsAtEnd()) {
    reader.Skip(4);
    const std::size_t size = reader.Take(4);
    const std::size_t end = reader.GetPlace() + size;
    std::uint32_t ticks = 0;
    std::uint8_t status = 0;
    while (reader.GetPlace() < end && !reader.IsAtEnd()) {
      ticks += reader.TakeVariable();
      if (reader.Peek() & 0x80) status = static_cast<std::uint8_t>(reader.Take(1));
      if (status == 0xff) {
        const std::uint32_t kind = reader.Take(1);
        const std::uint32_t length = reader.TakeVariable();
        const std::size_t next = reader.GetPlace() + length;
        if (kind == 0x51) Keep(tempo, reader.Take(3), "tempo");
        if (kind == 0x58) Keep(meter, reader.Take(2), "meter");
        reader.Skip(next - reader.GetPlace());
      } else if (status >= 0xf0) {
        reader.Skip(reader.TakeVariable());
      } else {
        reader.Skip(status >> 4 == 0xc || status >> 4 == 0xd ? 1 : 2);
      }
    }
    longest = std::max(longest, ticks);
  }

  const std::uint32_t beats = meter.value_or(0x0402);
  const double bar = ticksPerQuarter * 4 * (beats >> 8) / (1 << (beats & 0xff));
  // A track ends a moment after its last note or rest; that moment begins no bar.
  const double slack = ticksPerQuarter / 8;
  return std::max(1.0, std::ceil((longest - slack) / bar)) * bar / ticksPerQuarter * tempo.value_or(500000) /
         1e6;
}

}  // namespace Sounds
