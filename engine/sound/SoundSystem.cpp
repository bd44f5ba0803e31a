/*
 * Counts the position of the sounds that play and gives those that can be heard a channel of the
 * device. Play appends a Voice to m_Voices, and its source keeps the index. Once a frame OnInput
 * renews the card or mixes in memory, then hands the voices to Advance, which moves them on, ends
 * them or tries Hear again. OnFrameEnd works out the ducking afterwards. A nonzero Channel belongs
 * to the current m_Device, so a change of device has to go through UseDevice, which clears them.
 */
#include "engine/sound/SoundSystem.h"

#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>

#include "engine/core/Log.h"
#include "engine/frame/World.h"
#include "engine/threads/Thread.h"

namespace Engine {
namespace {

// Sound servers that work have answered by then.
constexpr std::chrono::seconds Timeout{1};

// Rounds the whole time and not each frame's share, so the differences that OnInput takes add up
// without drift.
int64_t CountFrames() { return std::llround(World::Current().GetClock().RealTime * SoundDevice::Rate); }

// Scene files may hold any number.
float GetHeardPitch(const AudioSource& source) {
  return source.GetPitch() > 0 ? std::min(source.GetPitch(), 100.0f) : 0;
}

double GetLength(const AudioClip& clip) { return static_cast<double>(clip.GetFrameCount()); }

}  // namespace

SoundSystem& SoundSystem::Get() { return World::Current().GetSystem<SoundSystem>(); }

SoundSystem::SoundSystem() : m_FrameCount(CountFrames()) {}

SoundSystem::~SoundSystem() {
  // The card was given back when the app paused, right before its end. A thread that still waits for the
  // sound server then stays behind.
  if (!m_NextCard.valid() || m_NextCard.wait_for(Timeout) == std::future_status::ready) return;
  // Otherwise the destructor of the jthread would join the thread, and wait as long as the sound
  // server does.
  m_CardThread.detach();
  // An answer may come at any moment, so the process must not end the libraries before that thread.
  on_exit(
      [](int status, void*) {
        std::fflush(nullptr);
        _exit(status);
      },
      nullptr);
}

void SoundSystem::UseDevice(std::unique_ptr<SoundDevice> device) {
  // The new one takes over all sounds in the next frame.
  for (Voice& voice : m_Voices) voice.Channel = 0;
  m_Device = std::move(device);
  if (m_Device) m_Device->SetVolume(m_Volume);
}

void SoundSystem::ChangeCard(bool isWanted) {
  constexpr float secondsBetween = 5;
  // When no card is wanted this is 0, so KeepCard searches again in the frame after it took the
  // empty answer.
  m_NextSearch = isWanted ? Time::GetRealTime() + secondsBetween : 0;
  auto change = [old = std::move(m_Device), isWanted]() mutable {
    old.reset();
    return isWanted ? SoundDevice::OpenCard() : nullptr;
  };
  UseDevice(nullptr);
  auto task = std::make_shared<std::packaged_task<std::unique_ptr<SoundDevice>()>>(std::move(change));
  m_NextCard = task->get_future();
  // Assigning joins the thread before. KeepCard and OnPause get here only after its answer was
  // taken, so that wait is short.
  m_CardThread = StartThread([task] { (*task)(); });
}

bool SoundSystem::UseCard() {
  m_IsCard = true;
  ChangeCard(true);
  m_NextCard.wait_for(Timeout);
  KeepCard();
  if (!m_Device) Log::Warning(nullptr, "There is no sound card: nothing will be heard until there is one");
  return m_Device != nullptr;
}

void SoundSystem::KeepCard() {
  if (m_Device) {
    if (m_Device->IsConnected()) return;
    Log::Warning(nullptr, "The sound card went away: nothing will be heard until there is one");
    ChangeCard(true);
  } else if (m_NextCard.valid()) {
    // Only polls, so that the frame is not held up. After get the future is no longer valid; if
    // the answer was null, the branch below searches again when m_NextSearch is reached.
    if (m_NextCard.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    UseDevice(m_NextCard.get());
    if (m_Device) Log::Message(nullptr, "There is a sound card now");
  } else if (Time::GetRealTime() >= m_NextSearch) {
    ChangeCard(true);
  }
}

bool SoundSystem::UseMemory() {
  UseDevice(nullptr);
  UseDevice(SoundDevice::OpenMemory(m_Recording != nullptr));
  m_IsCard = false;
  return m_Device != nullptr;
}

bool SoundSystem::Record(const std::string& path) {
  m_Recording = WavWriter::Open(path, SoundDevice::Rate, 2);
  return m_Recording && UseMemory();
}

void SoundSystem::SetVolume(float volume) {
  m_Volume = Clamp01(volume);
  if (m_Device) m_Device->SetVolume(m_Volume);
}

void SoundSystem::SetSceneVolume(float volume) {
  if (std::exchange(m_SceneVolume, Clamp01(volume)) == m_SceneVolume) return;
  for (const Voice& voice : m_Voices)
    if (voice.Source) Change(*voice.Source);
}

float SoundSystem::GetVolumeOf(const AudioSource& source) const {
  if (!(source.GetVolume() > 0)) return 0;
  return std::min(source.GetVolume(), 1.0f) * (source.OutlivesScene() ? 1 : m_SceneVolume);
}

// A source without a voice gets one and begins at its m_StartTime, one that plays begins again at
// 0, and a paused one goes on where it stopped.
void SoundSystem::Play(AudioSource& source) {
  if (source.m_Voice < 0) {
    source.m_Voice = static_cast<int>(m_Voices.size());
    m_Voices.push_back({&source});
    return SetTime(source, source.m_StartTime);
  }
  Voice& voice = m_Voices[source.m_Voice];
  if (!voice.IsPaused) return SetTime(source, 0);
  voice.IsPaused = false;
  Hear(voice);
}

void SoundSystem::Pause(AudioSource& source) {
  Voice& voice = m_Voices[source.m_Voice];
  voice.IsPaused = true;
  Silence(voice);
}

void SoundSystem::Stop(AudioSource& source) {
  Voice& voice = m_Voices[source.m_Voice];
  // Comes first, as End overwrites the voice, and its channel would sound on with nobody to cut
  // it.
  Silence(voice);
  End(voice);
}

bool SoundSystem::IsPaused(const AudioSource& source) const { return m_Voices[source.m_Voice].IsPaused; }

double SoundSystem::GetTime(const AudioSource& source) const {
  const AudioClip* clip = source.GetClip();
  return clip ? m_Voices[source.m_Voice].Position / clip->GetRate() : 0;
}

// A time at or past the end leaves the voice unheard; unless it is paused, the next Advance ends
// it or, in a loop, wraps it to the start.
void SoundSystem::SetTime(AudioSource& source, double seconds) {
  Voice& voice = m_Voices[source.m_Voice];
  Silence(voice);
  voice.IsCrowdedOut = false;
  if (const AudioClip* clip = source.GetClip())
    voice.Position = std::min(seconds * clip->GetRate(), GetLength(*clip));
  Hear(voice);
}

void SoundSystem::Change(AudioSource& source) {
  Voice& voice = m_Voices[source.m_Voice];
  if (voice.Channel)
    m_Device->Change(voice.Channel, GetSettings(source));
  else
    Hear(voice);
}

SoundSettings SoundSystem::GetSettings(const AudioSource& source) const {
  const AudioClip* clip = source.GetClip();
  return {GetVolumeOf(source) * (clip && SoundDevice::IsStreamed(*clip) ? 1 : m_Ducking),
          GetHeardPitch(source), std::clamp(source.GetPan(), -1.0f, 1.0f), source.IsLoop(),
          source.IsInStep()};
}

// A heard copy of the same pitch within 0.03 seconds, 1323 frames at 44100 a second, leaves only
// the louder of the two, or the one already heard when they are equal. Otherwise, when three are
// heard, the one furthest on goes, as this voice, which has no channel yet and is not counted,
// would be the fourth.
void SoundSystem::ThinOutCopies(Voice& voice) {
  constexpr int maxCopies = 3;
  // Copies that start together add up wave by wave, and sound like one that is too loud.
  constexpr double sameMoment = 0.03;
  const AudioSource& source = *voice.Source;
  Voice* surplus = nullptr;
  int count = 0;
  for (Voice& other : m_Voices) {
    const AudioSource* copy = other.Source.Get();
    if (!other.Channel || !copy || copy->GetClip() != source.GetClip() || copy->IsLoop()) continue;
    if (copy->GetPitch() == source.GetPitch() &&
        std::abs(other.Position - voice.Position) < sameMoment * source.GetClip()->GetRate()) {
      surplus = copy->GetVolume() < source.GetVolume() ? &other : &voice;
      count = maxCopies;
      break;
    }
    if (!surplus || other.Position > surplus->Position) surplus = &other;
    ++count;
  }
  if (count < maxCopies) return;
  // Stays set until SetTime, so that the Hear of the next frame does not bring the copy back.
  surplus->IsCrowdedOut = true;
  Silence(*surplus);
}

void SoundSystem::Hear(Voice& voice) {
  if (!m_Device || voice.Channel || voice.IsPaused) return;
  const AudioSource& source = *voice.Source;
  AudioClip* clip = source.GetClip();
  float volume = GetVolumeOf(source);
  if (volume == 0 || !clip || voice.Position >= GetLength(*clip)) return;
  if (!source.IsLoop() && !voice.IsCrowdedOut) ThinOutCopies(voice);
  if (!source.IsLoop() && voice.IsCrowdedOut) return;
  if (source.IsInStep()) CatchUp(voice);
  SoundSettings settings = GetSettings(source);
  voice.Channel = m_Device->Start(*clip, static_cast<int>(voice.Position), settings);
  if (voice.Channel) return;

  // All channels are taken: the quietest sound makes room.
  Voice* quietest = nullptr;
  // The bar falls with each find: at 0.5 against 0.8, 0.3 and 0.2, it takes 0.3 and then 0.2.
  // Equal volumes do not count, or two such sounds would take the channel from each other frame
  // after frame.
  for (Voice& other : m_Voices)
    if (other.Channel && GetVolumeOf(*other.Source) < volume) {
      volume = GetVolumeOf(*other.Source);
      quietest = &other;
    }
  if (!quietest) return;
  // The loser keeps its voice and goes on counting, so Hear can bring it back at the right place
  // later.
  m_Device->CutAtOnce(std::exchange(quietest->Channel, 0));
  voice.Channel = m_Device->Start(*clip, static_cast<int>(voice.Position), settings);
}

// Takes over the time of the first sound in step that is heard, wrapped to this clip's length: 5
// seconds into the other is 1 second into a clip of 2 seconds. With no such sound, the position
// stays.
void SoundSystem::CatchUp(Voice& voice) const {
  const AudioClip& clip = *voice.Source->GetClip();
  for (const Voice& other : m_Voices) {
    const AudioSource* source = other.Source.Get();
    if (!other.Channel || !source || !source->IsInStep() || !source->GetClip()) continue;
    // The device is asked, as the counted time strays from what a sound card plays.
    const double seconds =
        static_cast<double>(m_Device->GetFrame(other.Channel)) / source->GetClip()->GetRate();
    voice.Position = std::fmod(seconds * clip.GetRate(), GetLength(clip));
    return;
  }
}

void SoundSystem::Silence(Voice& voice) {
  if (voice.Channel) m_Device->Cut(std::exchange(voice.Channel, 0));
}

// Fills the gap with the last voice, so afterwards the reference means another voice or none, and
// callers must return. The channel has to be dealt with before.
void SoundSystem::End(Voice& voice) {
  if (AudioSource* source = voice.Source.Get()) {
    source->m_Voice = -1;
    source->m_StartTime = 0;
  }
  // For the last voice itself, the steps below would give its source the index back that was just
  // cleared.
  if (&voice != &m_Voices.back()) {
    voice = m_Voices.back();
    if (AudioSource* moved = voice.Source.Get()) moved->m_Voice = static_cast<int>(&voice - m_Voices.data());
  }
  m_Voices.pop_back();
}

void SoundSystem::Advance(Voice& voice, int64_t frameCount) {
  AudioSource* source = voice.Source.Get();
  AudioClip* clip = source ? source->GetClip() : nullptr;
  double length = clip ? GetLength(*clip) : 0;
  if (length == 0) {
    Silence(voice);
    return End(voice);
  }
  if (voice.IsPaused) return;
  voice.Position +=
      static_cast<double>(frameCount) * clip->GetRate() * GetHeardPitch(*source) / SoundDevice::Rate;
  if (voice.Position >= length) {
    if (!source->IsLoop()) {
      // The sound card may be a moment behind.
      if (voice.Channel) m_Device->PlayToEnd(voice.Channel);
      return End(voice);
    }
    voice.Position = std::fmod(voice.Position, length);
  }
  // In a frame this long, streamed sounds may run dry (buffer underrun), each at another place.
  constexpr int64_t longFrame = SoundDevice::Rate / 2;
  // Hear starts a sound in step again right away, and CatchUp puts it in line with another that is
  // still heard.
  if (GetVolumeOf(*source) == 0 || (source->IsInStep() && frameCount > longFrame)) Silence(voice);
  Hear(voice);
}

// Each frame sees the sounds as they are after the time that it took, as it does with fingers.
void SoundSystem::OnInput() {
  int64_t before = std::exchange(m_FrameCount, CountFrames());
  int64_t frameCount = m_FrameCount - before;
  if (m_IsCard) {
    KeepCard();
  } else if (m_Device) {
    m_Device->Render(m_Samples, static_cast<size_t>(frameCount));
    if (m_Recording) m_Recording->Write(m_Samples);
  }
  if (m_Device) m_Device->Update(static_cast<double>(frameCount) / SoundDevice::Rate);
  // Backwards, as End moves the last voice into the gap: that one had its turn already, and none
  // is skipped or moved twice.
  for (size_t i = m_Voices.size(); i-- > 0;) Advance(m_Voices[i], frameCount);
}

void SoundSystem::OnFrameEnd() {
  // As powers: 3 dB above the loudest, and what is below -24 dB of full scale is left alone.
  constexpr float headroom = 2, softest = 0.004f;
  // It takes a third of a second to come back by 3 dB.
  constexpr float recoveryPerSecond = 2.8f;
  float sum = 0, loudest = 0;
  for (const Voice& voice : m_Voices) {
    const AudioSource* source = voice.Source.Get();
    if (!voice.Channel || !source || !source->GetClip()) continue;
    const float volume = GetVolumeOf(*source);
    const float power =
        volume * volume * m_Device->GetPower(*source->GetClip(), static_cast<size_t>(voice.Position));
    sum += power;
    loudest = std::max(loudest, power);
  }
  // Four equal sounds of power 0.1 make 0.4 where 0.2 is allowed; the root turns that into a
  // factor of 0.71 for the volume. The level drops at once but recovers slowly: from 0.5 it may
  // reach 0.84 after half a second.
  const float allowed = std::max(loudest * headroom, softest);
  const float ducking = std::min(sum > allowed ? std::sqrt(allowed / sum) : 1,
                                 m_Ducking * std::pow(recoveryPerSecond, Time::GetRealFrameStep()));
  if (std::exchange(m_Ducking, ducking) == ducking) return;
  for (const Voice& voice : m_Voices)
    if (voice.Channel && voice.Source) m_Device->Change(voice.Channel, GetSettings(*voice.Source));
}

void SoundSystem::OnPause(bool isPaused) {
  // Time in the background does not count for sounds.
  if (!isPaused) m_FrameCount = CountFrames();
  // Who is not heard needs no sound card.
  if (isPaused && m_IsCard && m_Device) ChangeCard(false);
}

}  // namespace Engine
