#include "engine/sound/SoundDevice.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <SDL2/SDL.h>
#include <dlfcn.h>
#include <pulse/simple.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>

#include "engine/assets/AssetLibrary.h"
#include "engine/assets/BackgroundJob.h"
#include "engine/assets/LoadPace.h"
#include "engine/core/Math.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/Seam.h"

namespace Engine {
namespace {

constexpr size_t PowerFrames = 2048;

template <class Function>
Function Find(ALCdevice* device, const char* name) {
  return reinterpret_cast<Function>(alcGetProcAddress(device, name));
}

void IgnoreAlsaMessage(const char*, int, const char*, int, const char*, ...) {}

// Sounds follow the user's choice of speakers, also to one that was unplugged and is back. OpenAL takes that
// only from a file; this one is in memory. The answer is its name.
std::string LetSoundsMove() {
  constexpr std::string_view settings = "[pulse]\nallow-moves=true\n";
  const int file = memfd_create("sound settings", MFD_CLOEXEC);
  if (write(file, settings.data(), settings.size()) != std::ssize(settings)) return {};
  return "/proc/self/fd/" + std::to_string(file);
}

// The environment is for libraries, which read it on any thread, so it may change only before there is a
// second one.
const std::string s_OwnSettings = [] {
  setenv("ALSOFT_LOGLEVEL", "0", 0);
  setenv("PIPEWIRE_DEBUG", "0", 0);
  std::string settings = LetSoundsMove();
  if (!settings.empty()) setenv("ALSOFT_CONF", settings.c_str(), 0);
  return settings;
}();

// Whether the user, or a test, has chosen the way to the speakers.
bool IsWayChosen() {
  const char* settings = std::getenv("ALSOFT_CONF");
  return std::getenv("ALSOFT_DRIVERS") || (settings && settings != s_OwnSettings);
}

// When there is no sound card, this library writes many lines as soon as the first device is asked for.
void SilenceAlsa() {
  static void* const alsa = dlopen("libasound.so.2", RTLD_NOW);
  if (!alsa) return;
  using SetHandler = int (*)(decltype(&IgnoreAlsaMessage));
  if (auto setHandler = reinterpret_cast<SetHandler>(dlsym(alsa, "snd_lib_error_set_handler")))
    setHandler(&IgnoreAlsaMessage);
}

// OpenAL chooses its way to the speakers only once. Asked before there is any, it would not find the sound
// server that starts after the app.
bool HasSpeakers() {
  const pa_sample_spec format{PA_SAMPLE_S16LE, SoundDevice::Rate, 2};
  if (pa_simple* stream = pa_simple_new(nullptr, "Search for speakers", PA_STREAM_PLAYBACK, nullptr,
                                        "Silence", &format, nullptr, nullptr, nullptr)) {
    pa_simple_free(stream);
    return true;
  }
  // Not the sound server: SDL crashes when that has no speakers yet.
  if (SDL_AudioInit("alsa") != 0) return false;
  constexpr int isRecording = 0;
  // Below 0 when it cannot tell.
  const int count = SDL_GetNumAudioDevices(isRecording);
  SDL_AudioQuit();
  return count != 0;
}

}  // namespace

struct SoundDevice::Api {
  ALCdevice* Device;
  ALCcontext* Context;
  LPALCRENDERSAMPLESSOFT Render;
};

std::unique_ptr<SoundDevice> SoundDevice::OpenCard() {
  SilenceAlsa();
  ALCdevice* device = IsWayChosen() || HasSpeakers() ? alcOpenDevice(nullptr) : nullptr;
  if (!device) return nullptr;
  // Left is left, also in headphones. Many sounds at once get quieter instead of harsh.
  const ALCint attributes[] = {
      ALC_MONO_SOURCES, ChannelCount, ALC_HRTF_SOFT, ALC_FALSE, ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
  std::unique_ptr<SoundDevice> result(new SoundDevice(device, attributes, true));
  return result->m_Api->Context ? std::move(result) : nullptr;
}

std::unique_ptr<SoundDevice> SoundDevice::OpenMemory(bool hasLimiter) {
  SilenceAlsa();
  auto open = Find<LPALCLOOPBACKOPENDEVICESOFT>(nullptr, "alcLoopbackOpenDeviceSOFT");
  ALCdevice* device = open ? open(nullptr) : nullptr;
  if (!device) return nullptr;
  const ALCint attributes[] = {// clang-format off
      ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT,
      ALC_FORMAT_TYPE_SOFT, ALC_SHORT_SOFT,
      ALC_FREQUENCY, Rate,
      ALC_MONO_SOURCES, ChannelCount,
      ALC_HRTF_SOFT, ALC_FALSE,
      ALC_OUTPUT_LIMITER_SOFT, hasLimiter,
                               // clang-format on
                               0};
  std::unique_ptr<SoundDevice> result(new SoundDevice(device, attributes, false));
  return result->m_Api->Context ? std::move(result) : nullptr;
}

SoundDevice::SoundDevice(void* handle, const int* attributes, bool isCard)
    : m_Api(std::make_unique<Api>()), m_IsCard(isCard) {
  auto* device = static_cast<ALCdevice*>(handle);
  *m_Api = {device, alcCreateContext(device, attributes),
            Find<LPALCRENDERSAMPLESSOFT>(device, "alcRenderSamplesSOFT")};
  alcMakeContextCurrent(m_Api->Context);
  alDistanceModel(AL_NONE);
}

SoundDevice::~SoundDevice() {
  m_Streams.clear();
  alcMakeContextCurrent(nullptr);
  if (m_Api->Context) alcDestroyContext(m_Api->Context);
  alcCloseDevice(m_Api->Device);
}

unsigned SoundDevice::TakeChannel() {
  ALuint channel = 0;
  if (!m_FreeChannels.empty()) {
    channel = m_FreeChannels.back();
    m_FreeChannels.pop_back();
  } else if (m_UsedChannelCount < ChannelCount) {
    alGetError();
    alGenSources(1, &channel);
    if (alGetError() != AL_NO_ERROR) return 0;
    ++m_UsedChannelCount;
    alSourcei(channel, AL_SOURCE_RELATIVE, AL_TRUE);
    // A step better than the default, for sounds of other rates and pitches.
    if (alGetInteger(AL_NUM_RESAMPLERS_SOFT) > 2) alSourcei(channel, AL_SOURCE_RESAMPLER_SOFT, 2);
  }
  return channel;
}

unsigned SoundDevice::Start(AudioClip& clip, int frame, const SoundSettings& settings) {
  unsigned channel = TakeChannel();
  if (!channel) return 0;
  Change(channel, settings);
  if (IsStreamed(clip)) {
    alSourcei(channel, AL_LOOPING, false);
    SoundStream& stream =
        m_Streams.try_emplace(channel, channel, clip.GetData(), frame, settings.IsLoop, settings.IsInStep)
            .first->second;
    if (!m_IsCard) stream.WaitUntilOpen();
    stream.Feed();
    return channel;
  }
  if (const Late late{channel, clip.GetData(), frame}; !TryStarting(late)) m_Late.push_back(late);
  return channel;
}

bool SoundDevice::TryStarting(const Late& late) {
  const Buffer* buffer = FindBuffer(late.Sound);
  if (!buffer) return false;
  alSourcei(late.Channel, AL_BUFFER, static_cast<ALint>(buffer->Name));
  alSourcei(late.Channel, AL_SAMPLE_OFFSET, late.Frame);
  alSourcePlay(late.Channel);
  return true;
}

void SoundDevice::Change(unsigned channel, const SoundSettings& settings) {
  alSourcef(channel, AL_GAIN, settings.Volume);
  alSourcef(channel, AL_PITCH, settings.Pitch);
  if (SoundStream* stream = FindStream(channel))
    stream->SetLoop(settings.IsLoop);
  else
    alSourcei(channel, AL_LOOPING, settings.IsLoop);
  // One channel moves from side to side. Of two, one goes over to the other side, so that nothing gets lost.
  // The device puts what comes from 60 degrees and beyond on one side alone, with two channels from 30 on.
  float side = settings.Pan * 60 * DegreesToRadians;
  alSource3f(channel, AL_POSITION, std::sin(side), 0, -std::cos(side));
  const float edge = 30 * DegreesToRadians;
  const float angles[] = {edge - std::max(side, 0.0f), -edge - std::min(side, 0.0f)};
  alSourcefv(channel, AL_STEREO_ANGLES, angles);
}

void SoundDevice::Cut(unsigned channel) {
  // The device fades, for a millisecond at least.
  alSourcef(channel, AL_GAIN, 0);
  m_Ending.push_back({channel, 0.05});
}

void SoundDevice::CutAtOnce(unsigned channel) {
  m_Streams.erase(channel);
  std::erase_if(m_Late, [=](const Late& late) { return late.Channel == channel; });
  alSourceStop(channel);
  alSourcei(channel, AL_BUFFER, 0);
  m_FreeChannels.push_back(channel);
}

void SoundDevice::PlayToEnd(unsigned channel) {
  if (SoundStream* stream = FindStream(channel); stream && stream->HasLooped()) return Cut(channel);
  m_Ending.push_back({channel, std::numeric_limits<double>::infinity()});
}

void SoundDevice::TakeNextDecoded() {
  // Both in one frame of play would be too much.
  if (AssetLibrary::Get().IsLoading() && !LoadHurry::IsOn()) return;
  for (const auto& [known, buffer] : m_Buffers)
    if (buffer.Decoding && buffer.Decoding->IsDone()) {
      if (const std::shared_ptr<const SoundData> sound = known.lock()) {
        FindBuffer(sound);
        return;
      }
    }
}

void SoundDevice::Update(double seconds) {
  TakeNextDecoded();
  for (auto& [channel, stream] : m_Streams) stream.Feed();
  std::erase_if(m_Late, [&](const Late& late) { return TryStarting(late); });
  std::erase_if(m_Ending, [&](Ending& ending) {
    ALint state;
    alGetSourcei(ending.Channel, AL_SOURCE_STATE, &state);
    ending.SecondsLeft -= seconds;
    const SoundStream* stream = FindStream(ending.Channel);
    const bool isLate = (stream && stream->IsOpening()) ||
                        std::ranges::find(m_Late, ending.Channel, &Late::Channel) != m_Late.end();
    if ((state == AL_PLAYING || isLate) && ending.SecondsLeft > 0) return false;
    CutAtOnce(ending.Channel);
    return true;
  });
}

bool SoundDevice::IsStreamed(const AudioClip& clip) { return clip.GetDuration() > 4; }

size_t SoundDevice::GetFrame(unsigned channel) {
  if (const SoundStream* stream = FindStream(channel)) return stream->GetFrame();
  ALint frame;
  alGetSourcei(channel, AL_SAMPLE_OFFSET, &frame);
  return static_cast<size_t>(frame);
}

float SoundDevice::GetPower(const AudioClip& clip, size_t frame) {
  const Buffer* buffer = IsStreamed(clip) ? nullptr : FindBuffer(clip.GetData());
  if (!buffer) return 0;
  const std::vector<float>& powers = buffer->Powers;
  // The next stretch counts too, as it will have begun before anybody asks again.
  const size_t now = frame / PowerFrames;
  return now + 1 < powers.size() ? std::max(powers[now], powers[now + 1]) : 0;
}

SoundStream* SoundDevice::FindStream(unsigned channel) {
  auto found = m_Streams.find(channel);
  return found == m_Streams.end() ? nullptr : &found->second;
}

void SoundDevice::Prepare(const AudioClip& clip) {
  if (!IsStreamed(clip)) AddBuffer(clip.GetData());
}

void SoundDevice::Decode(const std::shared_ptr<const SoundData>& sound, Decoded& result) {
  std::vector<int16_t>& samples = result.Samples;
  samples.resize(sound->FrameCount * static_cast<size_t>(sound->Channels));
  SampleReader(sound).Read(samples);
  CloseSeam(*sound, samples, samples);
  const size_t stretch = PowerFrames * static_cast<size_t>(sound->Channels);
  result.Powers.resize(samples.size() / stretch + 2);
  for (size_t i = 0; i < samples.size(); ++i)
    result.Powers[i / stretch] +=
        static_cast<float>(samples[i] * samples[i]) / (0x1p30f * static_cast<float>(stretch));
}

SoundDevice::Buffer& SoundDevice::AddBuffer(const std::shared_ptr<const SoundData>& sound) {
  if (auto known = m_Buffers.find(sound); known != m_Buffers.end()) return known->second;
  DropUnusedBuffers();
  Buffer& buffer = m_Buffers[sound];
  buffer.Result = std::make_shared<Decoded>();
  buffer.Decoding = BackgroundJob::Start([sound, result = buffer.Result] { Decode(sound, *result); });
  return buffer;
}

const SoundDevice::Buffer* SoundDevice::FindBuffer(const std::shared_ptr<const SoundData>& sound) {
  Buffer& buffer = AddBuffer(sound);
  if (!buffer.Decoding) return &buffer;
  if (m_IsCard && !buffer.Decoding->IsDone()) return nullptr;
  buffer.Decoding->Wait();
  alGenBuffers(1, &buffer.Name);
  FillSoundBuffer(buffer.Name, *sound, buffer.Result->Samples);
  buffer.Powers = std::move(buffer.Result->Powers);
  buffer.Decoding.reset();
  buffer.Result.reset();
  return &buffer;
}

void SoundDevice::DropUnusedBuffers() {
  std::erase_if(m_Buffers, [](const auto& entry) {
    if (!entry.first.expired()) return false;
    if (entry.second.Decoding) return true;
    // One that still sounds cannot go yet.
    alGetError();
    alDeleteBuffers(1, &entry.second.Name);
    return alGetError() == AL_NO_ERROR;
  });
}

void SoundDevice::SetVolume(float volume) { alListenerf(AL_GAIN, volume); }

bool SoundDevice::IsConnected() const {
  ALCint isConnected = ALC_TRUE;
  alcGetIntegerv(m_Api->Device, ALC_CONNECTED, 1, &isConnected);
  return isConnected;
}

void SoundDevice::Render(std::vector<int16_t>& samples, size_t frameCount) {
  samples.resize(frameCount * 2);
  m_Api->Render(m_Api->Device, samples.data(), static_cast<ALCsizei>(frameCount));
}

}  // namespace Engine
