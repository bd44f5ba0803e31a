/*
 * Reads MIDI files as a stream of events, either to measure a piece in whole bars or to write a
 * new file with its notes played one by one. Reader decodes bytes, ForEachEvent walks the tracks
 * and hands events to a callback, and Track collects events and writes them. Tracks come one after
 * the other, although they sound together, so events of different tracks do not arrive in order of
 * time.
 */
#include "tools/sounds/Midi.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <fstream>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <tuple>
#include <utility>
#include <vector>

namespace Sounds {

namespace {

// Reads on from a place; everything past the end is zero.
class Reader {
 public:
  explicit Reader(std::istream& in) : m_Bytes(std::istreambuf_iterator<char>(in), {}) {}

  std::size_t GetPosition() const { return m_Position; }
  bool IsAtEnd() const { return m_Position >= m_Bytes.size(); }
  void Skip(std::size_t count) { m_Position += count; }
  std::uint8_t Peek() const { return IsAtEnd() ? 0 : static_cast<std::uint8_t>(m_Bytes[m_Position]); }

  // Highest byte first, as in MIDI and unlike WAV. The position moves on even past the end, so
  // loops that wait for the end do stop.
  std::uint32_t Take(int count) {
    std::uint32_t value = 0;
    for (int i = 0; i < count; i++, m_Position++) value = value << 8 | Peek();
    return value;
  }

  // Seven bits from each byte, with the top bit set on those that another follows: 81 48 gives 1 *
  // 128 + 72 = 200. Past the end Peek gives 0, which ends the loop.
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
  std::size_t m_Position = 0;
};

// What happens at one moment of a track. A status from 0x80 to 0xef is for the channel in its last four bits.
struct Event {
  // Counted from the start of the track, not from the event before.
  std::uint32_t Ticks;
  std::uint8_t Status;
  // Only of tempo and meter, else 0.
  std::uint8_t MetaKind = 0;
  std::uint32_t Value = 0;
};

constexpr std::uint8_t NoteOn = 0x90, Control = 0xb0, Program = 0xc0, Meta = 0xff;
constexpr std::uint8_t Tempo = 0x51, Meter = 0x58;

// A program change and the pressure of a channel carry one byte; the other channel messages carry
// two.
int CountValueBytes(std::uint8_t status) {
  return (status & 0xf0) == Program || (status & 0xf0) == 0xd0 ? 1 : 2;
}

// One track after the other. Answers how many ticks a quarter has.
template <class Function>
int ForEachEvent(const std::filesystem::path& midi, const Function& function) {
  std::ifstream in(midi, std::ios::binary);
  Reader reader(in);
  // Skips the name and length of the header, the format and the number of tracks. The least value
  // of 1 below keeps later divisions from failing.
  reader.Skip(12);
  const int ticksPerQuarter = std::max(static_cast<int>(reader.Take(2)), 1);
  while (!reader.IsAtEnd()) {
    reader.Skip(4);
    const std::size_t size = reader.Take(4);
    const std::size_t end = reader.GetPosition() + size;
    // A fresh event for each track, so that its ticks start at zero and no status carries over.
    Event event{};
    while (reader.GetPosition() < end && !reader.IsAtEnd()) {
      event.Ticks += reader.TakeVariable();
      // A byte without its top bit is already data: the status of the event before still holds, as
      // MIDI allows.
      if (reader.Peek() & 0x80) event.Status = static_cast<std::uint8_t>(reader.Take(1));
      event.MetaKind = event.Status == Meta ? static_cast<std::uint8_t>(reader.Take(1)) : 0;
      if (event.Status >= 0xf0) {
        const std::uint32_t length = reader.TakeVariable();
        const std::size_t next = reader.GetPosition() + length;
        event.Value = event.MetaKind == Tempo || event.MetaKind == Meter ? reader.Take(3) : 0;
        // Goes to the end that the length gives, whatever was read of the content. Should that be
        // fewer than three bytes, the unsigned difference wraps and the position moves back.
        reader.Skip(next - reader.GetPosition());
      } else {
        event.Value = reader.Take(CountValueBytes(event.Status));
      }
      function(std::as_const(event));
    }
  }
  return ticksPerQuarter;
}

// A thousand ticks last a second.
class Track {
 public:
  // The ticks take two bytes of seven bits each, so they must stay below 16384: 550 becomes 84 26.
  // A leading 80 for small values is valid.
  void Add(int ticks, int status, std::uint32_t value, int count) {
    Append(0x80 | ticks >> 7, 1);
    Append(ticks & 0x7f, 1);
    Append(status, 1);
    Append(value, count);
  }
  // As the only one of a file.
  void Write(const std::filesystem::path& file) {
    constexpr std::uint32_t end = 0x2f00;
    Add(0, Meta, end, 2);
    // Takes the events out and begins the header in their place, because the length of the track
    // must be written before them. The track cannot be continued afterwards.
    const std::string events = std::exchange(m_Bytes, "MThd");
    Append(6, 4);
    Append(0, 2);
    Append(1, 2);
    Append(500, 2);  // ticks in a quarter, which lasts half a second unless the track says otherwise
    m_Bytes += "MTrk";
    Append(events.size(), 4);
    std::ofstream(file, std::ios::binary) << m_Bytes << events;
  }

 private:
  void Append(std::uint32_t value, int count) {
    while (count-- > 0) m_Bytes += static_cast<char>(value >> 8 * count);
  }

  std::string m_Bytes;
};

// The first value is remembered; repeating it is fine, and a different one throws.
void Keep(std::optional<std::uint32_t>& known, std::uint32_t value, const char* what) {
  if (known && *known != value) throw std::invalid_argument(std::string("a loop keeps one ") + what);
  known = value;
}

}  // namespace

double GetWholeBars(const std::filesystem::path& midi) {
  std::optional<std::uint32_t> tempo;
  std::optional<std::uint32_t> meter;
  std::uint32_t longest = 0;
  const double ticksPerQuarter = ForEachEvent(midi, [&](const Event& event) {
    if (event.MetaKind == Tempo) Keep(tempo, event.Value, "tempo");
    // The lowest of the three bytes is about the metronome; without it the beats and the power of
    // two of their note value remain.
    if (event.MetaKind == Meter) Keep(meter, event.Value >> 8, "meter");
    longest = std::max(longest, event.Ticks);
  });

  // Without a meter 4/4 holds, and without a tempo 500000 microseconds for a quarter, as MIDI
  // defines.
  const std::uint32_t beats = meter.value_or(0x0402);
  const double bar = ticksPerQuarter * 4 * (beats >> 8) / (1 << (beats & 0xff));
  // A track ends a moment after its last note or rest; that moment begins no bar.
  const double slack = ticksPerQuarter / 8;
  // With 480 ticks to a quarter in 4/4, a bar has 1920. A piece of 3850 ticks less 60 of slack
  // rounds up to 2 bars, or 8 quarters, which last 4 s. Even an empty piece gets one bar.
  return std::max(1.0, std::ceil((longest - slack) / bar)) * bar / ticksPerQuarter * tempo.value_or(500000) /
         1e6;
}

std::vector<Note> WriteSolos(const std::filesystem::path& midi, const std::filesystem::path& target) {
  constexpr std::uint8_t drumChannel = 9, allSoundOff = 120;
  // The wood block. After it come drums and noises.
  constexpr int firstWithoutPitch = 115;
  Track track;
  std::vector<Note> notes;
  std::array<int, 16> programs{};
  // Channel and instrument belong to the key, since the same note may sound different with the
  // settings of another channel.
  std::set<std::tuple<int, int, std::uint32_t>> known;
  ForEachEvent(midi, [&](const Event& event) {
    const int kind = event.Status & 0xf0, channel = event.Status & 0x0f;
    int& program = programs[channel];
    // Tempo is left out with the other system events, so that a thousand ticks keep lasting a
    // second. The ends of notes are left out because each solo gets its own.
    if (event.Status >= 0xf0 || kind < NoteOn) return;
    if (kind != NoteOn) {
      if (kind == Program) program = static_cast<int>(event.Value);
      // Settings are copied without delay, so they apply before the next solo and take nothing
      // from its time.
      return track.Add(0, event.Status, event.Value, CountValueBytes(event.Status));
    }
    const std::uint32_t key = event.Value >> 8, strength = event.Value & 0xff;
    // A note struck with strength 0 is MIDI's other way to end one.
    if (strength == 0 || channel == drumChannel || program >= firstWithoutPitch ||
        !known.emplace(channel, program, key).second)
      return;
    constexpr int rest = 50;
    notes.push_back({program, static_cast<int>(key)});
    track.Add(0, event.Status, event.Value, 2);
    // All sound stops after 550 ticks, so that nothing rings into the next solo. The last 50 end
    // with the same note at strength 0, which releases it. With 600 ticks each, the note at index
    // n of the result starts at n * SoloSeconds.
    track.Add(static_cast<int>(SoloSeconds * 1000) - rest, Control | channel, allSoundOff << 8, 2);
    track.Add(rest, event.Status, key << 8, 2);
  });
  track.Write(target);
  return notes;
}

}  // namespace Sounds
