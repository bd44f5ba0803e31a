/*
 * Plays the random clips of one vehicle sound on a small set of audio sources. Connect has to come
 * first, since it looks up the clip set that PlayOnce and KeepPlaying draw from and without which
 * they do nothing. The voices are put in order only when GetVoices sorts them by age, so code that
 * takes the front or the back relies on a sort just before it.
 */
#include "playsets/kestrow/driving/audio/VehicleAudioChannel.h"

#include <algorithm>
#include <limits>

#include "engine/core/Math.h"

using namespace Engine;

namespace Kestrow::Driving {
namespace {

constexpr size_t MaxVoices = 3;

// A stopped source counts as infinitely old, which sorts it behind all that play.
float GetAge(const AudioSource& source) {
  return source.IsPlaying() ? source.GetTime() : std::numeric_limits<float>::infinity();
}

}  // namespace

void VehicleAudioChannel::Connect(const SceneObject& parent, float masterGain) {
  const SceneObject* child = parent.FindChild(m_Name);
  m_ClipSet = child ? child->GetComponent<VehicleAudioClipSet>() : nullptr;
  m_Gain = masterGain * (m_ClipSet ? m_ClipSet->GetGain() : 1);
}

std::span<VehicleAudioChannel::Voice> VehicleAudioChannel::GetVoices() {
  std::ranges::sort(m_Voices, {}, [](const Voice& voice) { return GetAge(*voice.Source); });
  return m_Voices;
}

AudioSource* VehicleAudioChannel::FindAnySource() {
  return m_Voices.empty() ? nullptr : GetVoices().front().Source.Get();
}

AudioSource* VehicleAudioChannel::FindNewestPlaying() {
  AudioSource* source = FindAnySource();
  return source && source->IsPlaying() ? source : nullptr;
}

float VehicleAudioChannel::GetTimeSinceLastPlayed() {
  const AudioSource* source = FindAnySource();
  return source ? GetAge(*source) : std::numeric_limits<float>::infinity();
}

float VehicleAudioChannel::GetFxMultiplier(float min, float max) {
  const AudioSource* source = FindNewestPlaying();
  if (!source || !source->GetClip()) return 1;
  // With min 0.2 and max 0.6, a source that is 1 s into a 2.5 s clip has a share of 0.4, which
  // gives 0.5.
  return Clamp01(InverseLerp(min, max, source->GetTime() / source->GetClip()->GetDuration()));
}

AudioSource* VehicleAudioChannel::PlayOnce(VehicleAudioRevType revType) {
  if (!m_ClipSet) return nullptr;
  // The last voice is a free one if there is any, else the oldest.
  const bool needsVoice =
      m_Voices.empty() || (GetVoices().back().Source->IsPlaying() && m_Voices.size() < MaxVoices);
  // The check above has sorted the voices unless there were none, so the back is the right one to
  // take. With two playing a third is added; with three playing the oldest gets a new clip.
  Voice& voice = needsVoice ? AddVoice() : m_Voices.back();
  voice.RevType = revType;
  voice.Source->SetVolume(m_Gain);
  Start(*voice.Source, false);
  return voice.Source.Get();
}

void VehicleAudioChannel::KeepPlaying(bool isLoop) {
  if (!m_ClipSet || FindNewestPlaying()) return;
  // FindNewestPlaying has found nothing that plays, so whichever voice is at the front is free.
  Start(*(m_Voices.empty() ? AddVoice() : m_Voices.front()).Source, isLoop);
}

void VehicleAudioChannel::Stop() {
  for (const Voice& voice : m_Voices)
    if (voice.Source) voice.Source->Stop();
}

VehicleAudioChannel::Voice& VehicleAudioChannel::AddVoice() {
  // The source goes on the clip set's own object, so m_ClipSet must not be null; both callers
  // check that first.
  return m_Voices.emplace_back(Voice{&m_ClipSet->GetSceneObject().AddComponent<AudioSource>()});
}

void VehicleAudioChannel::Start(AudioSource& source, bool isLoop) {
  source.SetClip(m_ClipSet->GetRandomClip());
  source.SetLoop(isLoop);
  source.Play();
}

}  // namespace Kestrow::Driving
