#include "engine/sound/SoundStream.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>

#include "engine/assets/BackgroundJob.h"
#include "engine/sound/Seam.h"

namespace Engine {

// What a buffer holds, but for the last one of a sound that ends.
static constexpr size_t BufferFrames = 4096;

// In nanoseconds. It goes on in the same steps as the places of all sounds do.
static int64_t GetDeviceTime() {
  ALCdevice* device = alcGetContextsDevice(alcGetCurrentContext());
  static const auto getInteger =
      reinterpret_cast<LPALCGETINTEGER64VSOFT>(alcGetProcAddress(device, "alcGetInteger64vSOFT"));
  ALCint64SOFT time = 0;
  getInteger(device, ALC_DEVICE_CLOCK_SOFT, 1, &time);
  return time;
}

void FillSoundBuffer(unsigned buffer, const SoundData& format, std::span<const int16_t> samples) {
  alBufferData(buffer, format.Channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
               static_cast<ALsizei>(samples.size_bytes()), format.Rate);
}

SoundStream::SoundStream(unsigned channel, std::shared_ptr<const SoundData> sound, size_t frame, bool isLoop,
                         bool isInStep)
    : m_Channel(channel),
      m_Reader(std::make_shared<SampleReader>(std::move(sound))),
      m_StartTime(GetDeviceTime()),
      m_IsLoop(isLoop),
      m_IsInStep(isInStep),
      m_QueueFrame(frame) {
  alGenBuffers(static_cast<ALsizei>(m_Buffers.size()), m_Buffers.data());
  m_Opening = BackgroundJob::Start([reader = m_Reader, frame, frameCount = m_Buffers.size() * BufferFrames] {
    reader->Seek(frame);
    reader->ReadAhead(frameCount);
  });
}

SoundStream::~SoundStream() {
  alSourceStop(m_Channel);
  alSourcei(m_Channel, AL_BUFFER, 0);
  alDeleteBuffers(static_cast<ALsizei>(m_Buffers.size()), m_Buffers.data());
}

void SoundStream::WaitUntilOpen() const { m_Opening->Wait(); }

size_t SoundStream::CountMissed(int64_t now) const {
  constexpr int64_t second = 1'000'000'000;
  if (!m_IsInStep) return 0;
  return static_cast<size_t>(((now - m_StartTime) * m_Reader->GetSound().Rate + second / 2) / second);
}

size_t SoundStream::GetFrame() const {
  ALint offset;
  alGetSourcei(m_Channel, AL_SAMPLE_OFFSET, &offset);
  return (m_QueueFrame + (m_Opening ? CountMissed(GetDeviceTime()) : static_cast<size_t>(offset))) %
         m_Reader->GetSound().FrameCount;
}

void SoundStream::Feed() {
  const bool isBeginning = IsOpening();
  if (isBeginning) {
    if (!m_Opening->IsDone()) return;
    m_Opening.reset();
    const int64_t now = GetDeviceTime();
    m_QueueFrame += CountMissed(now);
    if (const size_t end = m_Reader->GetSound().FrameCount; m_QueueFrame >= end)
      m_QueueFrame = m_IsLoop ? m_QueueFrame % end : end;
    m_StartTime = now;
    m_Reader->Seek(m_QueueFrame);
  }
  // Asked first: a channel that stops in between would play its last buffers again.
  ALint state, heardCount;
  alGetSourcei(m_Channel, AL_SOURCE_STATE, &state);
  alGetSourcei(m_Channel, AL_BUFFERS_PROCESSED, &heardCount);
  for (ALuint heard; heardCount > 0; --heardCount) {
    alSourceUnqueueBuffers(m_Channel, 1, &heard);
    std::iter_swap(std::ranges::find(m_Buffers, heard), m_Buffers.begin() + m_FreeCount++);
    m_QueueFrame += BufferFrames;
  }
  // A buffer is decoded over several frames, as a whole one takes up much of a frame. The fewer are queued,
  // the more is decoded at once.
  if (!m_Reader->HasAhead(BufferFrames)) m_Reader->ReadAhead(BufferFrames * m_FreeCount / m_Buffers.size());
  while (m_FreeCount > 0 && m_Reader->HasAhead(BufferFrames) && Queue(m_Buffers[m_FreeCount - 1]))
    --m_FreeCount;
  // It has not begun, or ran dry during a long frame.
  if (state == AL_PLAYING || m_FreeCount == m_Buffers.size()) return;
  if (!isBeginning || !m_IsInStep) return alSourcePlay(m_Channel);
  // The device takes its steps beside this thread, also between these calls.
  int64_t time;
  do {
    time = GetDeviceTime();
    alSourcei(m_Channel, AL_SAMPLE_OFFSET, static_cast<ALint>(CountMissed(time)));
    if (state != AL_PLAYING) alSourcePlay(m_Channel);
    state = AL_PLAYING;
  } while (time != GetDeviceTime());
}

bool SoundStream::Queue(unsigned buffer) {
  std::array<int16_t, BufferFrames * 2> room;
  const std::span samples(room.data(), BufferFrames * static_cast<size_t>(m_Reader->GetSound().Channels));
  size_t count = m_Reader->Read(samples);
  if (count < samples.size() && m_IsLoop) {
    m_HasLooped = true;
    m_Reader->Seek(0);
    const size_t moreCount = m_Reader->Read(samples.subspan(count));
    CloseSeam(m_Reader->GetSound(), samples.first(count), samples.subspan(count, moreCount));
    count += moreCount;
  }
  if (count == 0) return false;
  FillSoundBuffer(buffer, m_Reader->GetSound(), samples.first(count));
  alSourceQueueBuffers(m_Channel, 1, &buffer);
  return true;
}

}  // namespace Engine
