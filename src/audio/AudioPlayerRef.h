#pragma once

#include "audio/AudioPlayer.h"

namespace KippoAudio {

// A player for as long as it is yours. Use it like a pointer, and keep it as long as you like: it reads as
// none once the player is gone or went back to the AudioManager, where the next sound takes it.
class AudioPlayerRef {
 public:
  AudioPlayerRef() = default;
  AudioPlayerRef(std::nullptr_t) {}
  AudioPlayerRef(AudioPlayer* player) : m_Player(player), m_PoolCount(player ? player->m_PoolCount : 0) {}

  AudioPlayer* Get() const {
    AudioPlayer* player = m_Player.Get();
    return player && player->m_PoolCount == m_PoolCount ? player : nullptr;
  }
  explicit operator bool() const { return Get() != nullptr; }
  AudioPlayer* operator->() const { return &**this; }
  AudioPlayer& operator*() const {
    AudioPlayer* player = Get();
    if (!player) Engine::ThrowMissingReference("KippoAudio.AudioPlayer");
    return *player;
  }
  friend bool operator==(const AudioPlayerRef& a, const AudioPlayerRef& b) { return a.Get() == b.Get(); }

 private:
  Engine::Ref<AudioPlayer> m_Player;
  uint32_t m_PoolCount = 0;
};

}  // namespace KippoAudio
