/*
 * Turns a clip and its settings into playing channels. Play prefers a player that the element
 * already has, and otherwise lets the AudioManager start one on a fresh source; either way clip,
 * loop and volume are set before the sound begins. The list of players is the shared state: Play
 * keeps it in the order of starting, and fading, stopping and the playing test walk through it.
 */
#include "audio/AudioSetElement.h"

#include <algorithm>

#include "audio/AudioManager.h"
#include "audio/AudioSetElementCollection.h"

using namespace Engine;
using KippoAudio::AudioSetElementType;

template <>
struct Engine::EnumNames<AudioSetElementType> {
  static constexpr std::pair<std::string_view, AudioSetElementType> Values[] = {
      {"AudioClip", AudioSetElementType::AudioClip}, {"AudioSource", AudioSetElementType::AudioSource}};
};

namespace KippoAudio {

void AudioSetElement::Declare(ClassBuilder& c) {
  c.Field("AudioClip", &AudioSetElement::m_AudioClip);
  c.Field("AudioSource", &AudioSetElement::m_AudioSource);
  c.Field("Loop", &AudioSetElement::m_Loop);
  c.Field("MaxChannels", &AudioSetElement::m_MaxChannels);
  c.Field("Type", &AudioSetElement::m_Type);
  c.Field("UseSourceClip", &AudioSetElement::m_UseSourceClip);
  c.Field("UseSourceLoop", &AudioSetElement::m_UseSourceLoop);
  c.Field("UseSourceVolume", &AudioSetElement::m_UseSourceVolume);
  c.Field("Volume", &AudioSetElement::m_Volume);
  c.Method("FadeOut", &AudioSetElement::FadeOut);
  c.Method("Stop", &AudioSetElement::Stop);
}

void AudioSetElement::OnCreate() {
  SceneObject& object = GetSceneObject();
  // Each element of the object runs this, but the second test keeps a further one from adding
  // another collection.
  if (object.GetComponents<AudioSetElement>().size() > 1 && !GetComponent<AudioSetElementCollection>())
    object.AddComponent<AudioSetElementCollection>();
}

AudioClip* AudioSetElement::GetPlaybackClip() const {
  // The template's clip counts only when both the type and the flag ask for it. Without a template
  // the answer is then null, and Play does nothing.
  if (!IsSourceType() || !m_UseSourceClip) return m_AudioClip.Get();
  return m_AudioSource ? m_AudioSource->GetClip() : nullptr;
}
AudioSetElementPlaybackMode AudioSetElement::GetPlaybackMode() const {
  // The condition is the type together with the flag. A missing template then means playing once,
  // whatever m_Loop says.
  bool isLoop = IsSourceType() && m_UseSourceLoop ? m_AudioSource && m_AudioSource->IsLoop() : m_Loop;
  return isLoop ? AudioSetElementPlaybackMode::Loop : AudioSetElementPlaybackMode::PlayOnce;
}
float AudioSetElement::GetPlaybackVolume() const {
  if (!IsSourceType() || !m_UseSourceVolume) return m_Volume;
  return m_AudioSource ? m_AudioSource->GetVolume() : 1;
}

AudioPlayerRef AudioSetElement::Play() {
  AudioManager* manager = AudioManager::GetInstance();
  // Tested before a channel is chosen, so that an element without a clip does not cut off a sound
  // that is running.
  if (!manager || !GetPlaybackClip()) return nullptr;
  AudioPlayer* player = GetExistingAudioPlayerForPlayback();
  if (player) {
    // Set again on each reuse, since the settings may have changed and a fade-out leaves the
    // volume at 0.
    SetUpForPlayback(player->GetSource());
    player->Play();
  } else {
    AudioSource& source = GetAudioSourceForPlayback();
    SetUpForPlayback(source);
    player = manager->Play(&source, &GetSceneObject()).Get();
  }
  // The list holds plain references, which do not notice a return to the manager, so the player
  // has to stay out of its pool.
  player->SetDontPool(true);
  // Moves a reused player to the end, so that the front stays the one that began first: with A and
  // B both playing on two channels, Play takes A and leaves B, A.
  std::erase(m_AudioPlayers, player);
  m_AudioPlayers.push_back(player);
  return player;
}

AudioPlayer* AudioSetElement::GetExistingAudioPlayerForPlayback() {
  // Destroyed players go first; they would count as used channels, and the search below calls each
  // entry without a test.
  std::erase(m_AudioPlayers, nullptr);
  auto stopped =
      std::ranges::find_if(m_AudioPlayers, [](const auto& player) { return !player->IsPlaying(); });
  if (stopped != m_AudioPlayers.end()) return stopped->Get();
  // A maximum of 0 or less counts as 1. With a maximum of 3 and two players running, the answer is
  // null and Play makes a third.
  bool isFull = m_AudioPlayers.size() >= static_cast<size_t>(std::max(m_MaxChannels, 1));
  return isFull ? m_AudioPlayers.front().Get() : nullptr;
}

AudioSource& AudioSetElement::GetAudioSourceForPlayback() {
  if (m_AudioSource) return Clone(*m_AudioSource, &GetSceneObject());
  return SceneObject::Create(GetName(), &GetSceneObject()).AddComponent<AudioSource>();
}

void AudioSetElement::SetUpForPlayback(AudioSource& source) const {
  source.SetClip(GetPlaybackClip());
  source.SetLoop(GetPlaybackMode() == AudioSetElementPlaybackMode::Loop);
  source.SetVolume(GetPlaybackVolume());
}

AudioPlayerRef AudioSetElement::FadeIn(float duration) {
  AudioPlayerRef player = Play();
  // The volume that Play gives is the one to end at, wherever it comes from.
  if (player) player->FadeVolume(0, GetPlaybackVolume(), duration);
  return player;
}

// The start of -1 lets each player fall from its present volume, so one caught halfway through a
// fade-in does not jump.
void AudioSetElement::FadeOut(float duration) {
  for (const Ref<AudioPlayer>& player : m_AudioPlayers)
    if (player && player->IsPlaying())
      player->FadeVolume(-1, 0, duration,
                         AudioPlayer::Delegate::Method<&AudioSetElement::OnFadeOutComplete>(*this));
}

// At volume 0 a loop would go on unheard and keep its channel from counting as free.
void AudioSetElement::OnFadeOutComplete(AudioPlayer* player) { player->Stop(); }

void AudioSetElement::Stop() {
  for (const Ref<AudioPlayer>& player : m_AudioPlayers)
    if (player) player->Stop();
}

bool AudioSetElement::IsPlaying() const {
  return std::ranges::any_of(m_AudioPlayers,
                             [](const auto& player) { return player && player->IsPlaying(); });
}

}  // namespace KippoAudio

ENGINE_CLASS(KippoAudio::AudioSetElement)
