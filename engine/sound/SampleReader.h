#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace Engine {

// A sound as it is kept in memory.
struct SoundData {
  int Rate = 44100, Channels = 1;
  // A frame is one sample of each channel.
  size_t FrameCount = 0;
  // Either an Ogg Vorbis file, or 16-bit samples with the channels side by side.
  std::vector<uint8_t> Vorbis;
  std::vector<int16_t> Samples;
};

// Gives the samples of a sound one stretch after the other, and decodes only those. It keeps the sound alive.
// One thread at a time may use it. The first call that needs samples opens the decoder, which takes a while.
class SampleReader {
 public:
  // Null for what is no whole Ogg Vorbis file of one or two channels. Nothing is decoded yet.
  static std::shared_ptr<const SoundData> ReadVorbis(std::span<const uint8_t> file);

  explicit SampleReader(std::shared_ptr<const SoundData> sound);
  ~SampleReader();

  const SoundData& GetSound() const { return *m_Sound; }
  void Seek(size_t frame);
  // Decodes the next frames already now. Later calls find them at once.
  void ReadAhead(size_t frameCount);
  // Whether so many frames, or all up to the end, are decoded already.
  bool HasAhead(size_t frameCount) const;
  // Fills in whole frames and answers the number of samples, which is smaller only at the end. What cannot be
  // decoded is silence.
  size_t Read(std::span<int16_t> samples);

 private:
  struct Decoder;

  // False for plain samples, and when the decoder does not open.
  bool HasDecoder();
  void DropAhead(size_t count);
  void Decode(size_t frame, std::span<int16_t> samples);

  std::shared_ptr<const SoundData> m_Sound;
  std::unique_ptr<Decoder> m_Decoder;
  size_t m_Frame = 0;
  // What was read ahead, from that frame on.
  std::vector<int16_t> m_Ahead;
};

}  // namespace Engine
