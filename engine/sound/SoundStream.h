#pragma once

#include <array>
#include <cstdint>
#include <memory>

#include "engine/sound/SampleReader.h"

namespace Engine {

class BackgroundJob;

// Feeds a long sound to one channel of the SoundDevice, most of a second ahead of what is heard (streaming).
class SoundStream {
 public:
  // The channel is set up, but must not loop by itself. Another thread opens the sound, as that takes longer
  // than a frame has room for, and the first Feed after that plays it from the given frame on. One that is in
  // step with others then skips what it missed.
  SoundStream(unsigned channel, std::shared_ptr<const SoundData> sound, size_t frame, bool isLoop,
              bool isInStep);
  // Stops the channel.
  ~SoundStream();
  SoundStream(const SoundStream&) = delete;
  SoundStream& operator=(const SoundStream&) = delete;

  bool IsOpening() const { return m_Opening != nullptr; }
  void WaitUntilOpen() const;
  void SetLoop(bool isLoop) { m_IsLoop = isLoop; }
  // Whether it went on from the end to the start, which may be waiting to be heard.
  bool HasLooped() const { return m_HasLooped; }
  // The one that is heard next.
  size_t GetFrame() const;
  // Once a frame.
  void Feed();

 private:
  // The frames that a sound in step has missed so far.
  size_t CountMissed(int64_t now) const;
  // False at the end of the sound.
  bool Queue(unsigned buffer);

  unsigned m_Channel;
  // Whoever opens it has a share in it.
  std::shared_ptr<SampleReader> m_Reader;
  std::shared_ptr<BackgroundJob> m_Opening;
  // When m_QueueFrame was to be heard, by the device's clock. Only until the sound begins.
  int64_t m_StartTime;
  bool m_IsLoop, m_IsInStep, m_HasLooped = false;
  // Where the channel's queue begins.
  size_t m_QueueFrame;
  // The first ones are free, the others in the channel's queue.
  std::array<unsigned, 8> m_Buffers;
  size_t m_FreeCount = m_Buffers.size();
};

// Gives samples to a buffer of the device.
void FillSoundBuffer(unsigned buffer, const SoundData& format, std::span<const int16_t> samples);

}  // namespace Engine
