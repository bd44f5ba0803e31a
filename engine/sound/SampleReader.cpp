/*
 * Learns the format of a Vorbis file from its pages alone, and later turns the sound into 16-bit
 * samples on demand. A read takes what was decoded ahead first, then gets the rest from the
 * decoder or from the plain samples. The methods share one rule: the decoder stands right after
 * the last frame in m_Ahead, or at m_Frame when that is empty. So reading, reading ahead and
 * skipping within m_Ahead can follow each other without a seek in the file.
 */
#include "engine/sound/SampleReader.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstring>

namespace Engine {

// The library reads the bytes as it would a file.
struct SampleReader::Decoder {
  explicit Decoder(std::span<const uint8_t> bytes) : Bytes(bytes) {
    // The library keeps this pointer for later calls, so a Decoder must stay where it was made.
    // There is nothing to close, as Bytes only looks at memory that the SoundData owns.
    IsOpen = ov_open_callbacks(this, &File, nullptr, 0, {Read, Seek, nullptr, Tell}) == 0;
  }
  ~Decoder() {
    if (IsOpen) ov_clear(&File);
  }

  static size_t Read(void* target, size_t size, size_t count, void* decoder) {
    Decoder& self = *static_cast<Decoder*>(decoder);
    // Only whole items are handed over. Position never passes the end, as Seek turns such places
    // down, so the subtraction cannot wrap.
    count = std::min(count, (self.Bytes.size() - self.Position) / size);
    std::memcpy(target, self.Bytes.data() + self.Position, count * size);
    self.Position += count * size;
    return count;
  }
  static int Seek(void* decoder, ogg_int64_t offset, int from) {
    Decoder& self = *static_cast<Decoder*>(decoder);
    offset += static_cast<ogg_int64_t>(from == SEEK_SET   ? 0
                                       : from == SEEK_CUR ? self.Position
                                                          : self.Bytes.size());
    if (offset < 0 || offset > std::ssize(self.Bytes)) return -1;
    self.Position = static_cast<size_t>(offset);
    return 0;
  }
  static long Tell(void* decoder) { return static_cast<long>(static_cast<Decoder*>(decoder)->Position); }

  std::span<const uint8_t> Bytes;
  size_t Position = 0;
  OggVorbis_File File;
  bool IsOpen;
};

// Opening a decoder takes half a millisecond, and a scene has hundreds of sounds: this reads only the pages.
std::shared_ptr<const SoundData> SampleReader::ReadVorbis(std::span<const uint8_t> file) {
  if (file.empty()) return nullptr;
  ogg_sync_state pages;
  ogg_sync_init(&pages);
  const std::unique_ptr<ogg_sync_state, decltype(&ogg_sync_clear)> cleanUp(&pages, ogg_sync_clear);
  // Music is handed over in pieces, as a copy of all of it would fill fresh memory (page faults).
  auto readPage = [&pages, rest = file](ogg_page& page) mutable {
    int result;
    // 0 asks for more bytes and 1 is a page. Below 0, bytes had to be skipped; that ends the loop
    // too, and the file is turned down.
    while ((result = ogg_sync_pageout(&pages, &page)) == 0 && !rest.empty()) {
      const std::span piece = rest.first(std::min<size_t>(rest.size(), 1 << 16));
      std::memcpy(ogg_sync_buffer(&pages, std::ssize(piece)), piece.data(), piece.size());
      ogg_sync_wrote(&pages, std::ssize(piece));
      rest = rest.subspan(piece.size());
    }
    return result == 1;
  };

  // The first page: 1, "vorbis", 4 bytes of version, 1 of channels and 4 of rate.
  ogg_page page;
  if (!readPage(page) || page.body_len < 16 || std::memcmp(page.body, "\1vorbis", 7) != 0) return nullptr;
  auto sound = std::make_shared<SoundData>();
  sound->Channels = page.body[11];
  std::memcpy(&sound->Rate, page.body + 12, 4);
  while (!ogg_page_eos(&page))
    if (!readPage(page)) return nullptr;
  // The position of the last page counts the frames up to the end of the sound, so nothing needs
  // decoding for it.
  const ogg_int64_t frameCount = ogg_page_granulepos(&page);
  if (sound->Channels < 1 || sound->Channels > 2 || sound->Rate < 1 || frameCount < 0 ||
      frameCount > INT32_MAX)
    return nullptr;
  sound->FrameCount = static_cast<size_t>(frameCount);
  sound->Vorbis.assign(file.begin(), file.end());
  return sound;
}

SampleReader::SampleReader(std::shared_ptr<const SoundData> sound) : m_Sound(std::move(sound)) {}
SampleReader::~SampleReader() = default;

bool SampleReader::HasDecoder() {
  if (!m_Decoder && !m_Sound->Vorbis.empty()) m_Decoder = std::make_unique<Decoder>(m_Sound->Vorbis);
  return m_Decoder && m_Decoder->IsOpen;
}

void SampleReader::Seek(size_t frame) {
  // m_Frame stays within the sound; the other methods subtract it from FrameCount and rely on
  // that.
  frame = std::min(frame, m_Sound->FrameCount);
  const auto channels = static_cast<size_t>(m_Sound->Channels);
  // With m_Frame 1000 and 500 frames ahead, going to 1200 drops 200 of them, and going to 1500
  // drops all, as the decoder stands there already. Other places need a real seek.
  if (frame >= m_Frame && frame <= m_Frame + m_Ahead.size() / channels) {
    DropAhead((frame - m_Frame) * channels);
  } else {
    m_Ahead.clear();
    if (HasDecoder()) ov_pcm_seek(&m_Decoder->File, static_cast<ogg_int64_t>(frame));
  }
  m_Frame = frame;
}

void SampleReader::ReadAhead(size_t frameCount) {
  const auto channels = static_cast<size_t>(m_Sound->Channels);
  const size_t known = m_Ahead.size(), frame = m_Frame + known / channels;
  m_Ahead.resize(known + std::min(frameCount, m_Sound->FrameCount - frame) * channels);
  Decode(frame, std::span(m_Ahead).subspan(known));
}

bool SampleReader::HasAhead(size_t frameCount) const {
  return m_Ahead.size() / static_cast<size_t>(m_Sound->Channels) >=
         std::min(frameCount, m_Sound->FrameCount - m_Frame);
}

size_t SampleReader::Read(std::span<int16_t> samples) {
  const auto channels = static_cast<size_t>(m_Sound->Channels);
  const size_t frameCount = std::min(samples.size() / channels, m_Sound->FrameCount - m_Frame);
  samples = samples.first(frameCount * channels);
  const size_t known = std::min(m_Ahead.size(), samples.size());
  std::copy_n(m_Ahead.begin(), known, samples.begin());
  // For 100 frames with 30 ahead, 30 are copied and 70 are decoded straight into the caller's
  // room, from m_Frame + 30 on.
  if (known < samples.size()) Decode(m_Frame + known / channels, samples.subspan(known));
  DropAhead(known);
  m_Frame += frameCount;
  return samples.size();
}

void SampleReader::DropAhead(size_t count) {
  m_Ahead.erase(m_Ahead.begin(), m_Ahead.begin() + static_cast<std::ptrdiff_t>(count));
}

// Only plain samples use `frame`. The decoder goes on from where it stands, so callers must keep
// the two in agreement.
void SampleReader::Decode(size_t frame, std::span<int16_t> samples) {
  if (m_Sound->Vorbis.empty()) {
    std::copy_n(m_Sound->Samples.data() + frame * static_cast<size_t>(m_Sound->Channels), samples.size(),
                samples.data());
    return;
  }
  const bool isOpen = HasDecoder();
  while (isOpen && !samples.empty()) {
    constexpr int isBigEndian = 0, isSigned = 1;
    // One call may give fewer samples than asked for, and it answers in bytes, hence the loop and
    // the halving.
    const long size = ov_read(&m_Decoder->File, reinterpret_cast<char*>(samples.data()),
                              static_cast<int>(samples.size_bytes()), isBigEndian, 2, isSigned, nullptr);
    if (size <= 0) break;
    samples = samples.subspan(static_cast<size_t>(size) / 2);
  }
  std::ranges::fill(samples, 0);
}

}  // namespace Engine
