#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/sound/SoundStream.h"

namespace Engine {

class AudioClip;
class BackgroundJob;

// How a sound is to be heard.
struct SoundSettings {
  float Volume = 1, Pitch = 1, Pan = 0;
  bool IsLoop = false;
  // See AudioSource::IsInStep.
  bool IsInStep = false;
};

// Mixes sounds, on the sound card by itself or in memory when told to. It has a fixed number of channels,
// each for one sound. There is one device at a time. A short sound is decoded once, on another thread, and
// kept for as long as its clip is; a long one is streamed.
class SoundDevice {
 public:
  static constexpr int Rate = 44100;
  static constexpr size_t ChannelCount = 256;

  static bool IsStreamed(const AudioClip& clip);

  // Null when there is no sound card. It waits for the sound server, as closing the card does; another thread
  // may do both.
  static std::unique_ptr<SoundDevice> OpenCard();
  // The card always has a limiter, which keeps peaks from clipping. It delays all by a millisecond.
  static std::unique_ptr<SoundDevice> OpenMemory(bool hasLimiter);
  ~SoundDevice();
  SoundDevice(const SoundDevice&) = delete;
  SoundDevice& operator=(const SoundDevice&) = delete;

  // Decodes a clip beside the frames that follow, so that it is ready when it is to be heard.
  void Prepare(const AudioClip& clip);
  // Plays a clip from one of its sample frames on. The answer is the channel, or 0 when none is free. On the
  // sound card one that is not decoded yet begins some frames late, and skips what it missed if it is in step
  // with others. In memory it is waited for, so that a recording repeats exactly.
  unsigned Start(AudioClip& clip, int frame, const SoundSettings& settings);
  void Change(unsigned channel, const SoundSettings& settings);
  // All of these free the channel. Cut ends the sound softly, in an instant.
  void Cut(unsigned channel);
  void CutAtOnce(unsigned channel);
  void PlayToEnd(unsigned channel);
  // The sample frame of its clip that a channel plays next.
  size_t GetFrame(unsigned channel);
  // The mean square of the samples about that frame, full scale being 1. 0 for a clip that is streamed.
  float GetPower(const AudioClip& clip, size_t frame);
  // Once a frame.
  void Update(double seconds);

  void SetVolume(float volume);
  // False when the sound card went away.
  bool IsConnected() const;
  // Mixes the next pairs of left and right samples; only in memory.
  void Render(std::vector<int16_t>& samples, size_t frameCount);

 private:
  struct Ending {
    unsigned Channel;
    double SecondsLeft;
  };
  struct Decoded {
    std::vector<int16_t> Samples;
    // For each stretch of PowerFrames.
    std::vector<float> Powers;
  };
  struct Buffer {
    unsigned Name = 0;
    std::vector<float> Powers;
    // Both are null once the device has the samples.
    std::shared_ptr<BackgroundJob> Decoding;
    std::shared_ptr<Decoded> Result;
  };
  // A channel whose sound is still being decoded.
  struct Late {
    unsigned Channel;
    std::shared_ptr<const SoundData> Sound;
    int Frame;
  };
  struct Api;

  SoundDevice(void* device, const int* attributes, bool isCard);
  unsigned TakeChannel();
  static void Decode(const std::shared_ptr<const SoundData>& sound, Decoded& result);
  Buffer& AddBuffer(const std::shared_ptr<const SoundData>& sound);
  // Null while it is being decoded.
  const Buffer* FindBuffer(const std::shared_ptr<const SoundData>& sound);
  // Gives the device the samples of one sound. If all of them waited until they are first heard, frames with
  // several new sounds would be long.
  void TakeNextDecoded();
  // False when it must wait.
  bool TryStarting(const Late& late);
  void DropUnusedBuffers();
  SoundStream* FindStream(unsigned channel);

  std::unique_ptr<Api> m_Api;
  bool m_IsCard;
  std::vector<unsigned> m_FreeChannels;
  size_t m_UsedChannelCount = 0;
  std::vector<Ending> m_Ending;
  std::vector<Late> m_Late;
  // The short sounds.
  std::map<std::weak_ptr<const SoundData>, Buffer, std::owner_less<>> m_Buffers;
  // By their channels.
  std::map<unsigned, SoundStream> m_Streams;
};

}  // namespace Engine
