#pragma once

#include <array>
#include <memory>

#include "engine/sound/SampleReader.h"

namespace Engine {

// Feeds a long sound to one channel of the SoundDevice, most of a second ahead of what is heard (streaming).
class SoundStream {
 public:
  // Plays from that frame on. The channel is set up, but must not loop by itself.
  SoundStream(unsigned channel, std::shared_ptr<const SoundData> sound, size_t frame, bool isLoop);
  // Stops the channel.
  ~SoundStream();
  SoundStream(const SoundStream&) = delete;
  SoundStream& operator=(const SoundStream&) = delete;

  void SetLoop(bool isLoop) { m_IsLoop = isLoop; }
  // Whether it went on from the end to the start, which may be waiting to be heard.
  bool HasLooped() const { return m_HasLooped; }
  // The one that is heard next.
  size_t GetFrame() const;
  // Once a frame.
  void Feed();

 private:
  // False at the end of the sound.
  bool Queue(unsigned buffer);

  unsigned m_Channel;
  SampleReader m_Reader;
  bool m_IsLoop, m_HasLooped = false;
  // Where the channel's queue begins.
  size_t m_QueueFrame;
  // The first ones are free, the others in the channel's queue.
  std::array<unsigned, 8> m_Buffers;
  size_t m_FreeCount = m_Buffers.size();
};

// Gives samples to a buffer of the device.
void FillSoundBuffer(unsigned buffer, const SoundData& format, std::span<const int16_t> samples);

}  // namespace Engine
