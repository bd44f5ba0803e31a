/*
 * Turns a place in the scene into the way a sound is heard: GetSide brings X into -1 to 1, from
 * which PlaySound takes the pan and GetPitchAt the pitch.
 */
#include "app/toys/Sounds.h"

#include <algorithm>
#include <cmath>

#include "audio/AudioManager.h"

using namespace Engine;

namespace KippoApp::Toys {
namespace {

// From -1 at the left edge of a tablet's screen to 1 at its right one.
float GetSide(Vector3 position) { return std::clamp(position.X / 9.6f, -1.0f, 1.0f); }

}  // namespace

KippoAudio::AudioPlayerRef PlaySound(AudioClip* clip, const Transform& maker, float pitch) {
  KippoAudio::AudioManager* manager = KippoAudio::AudioManager::GetInstance();
  const KippoAudio::AudioPlayerRef player = manager ? manager->Play(clip) : nullptr;
  if (player) {
    player->GetSource().SetPitch(pitch);
    player->GetSource().SetPan(0.5f * GetSide(maker.GetPosition()));
  }
  return player;
}

float GetPitchAt(Vector3 position) {
  constexpr float semitones[] = {-8, -5, -3, 0, 2, 4, 7, 9, 12};
  // At X = 4.8 the side is 0.5, the key 6 and the step 7, a pitch of about 1.5.
  const long key = std::lround((GetSide(position) + 1) / 2 * (std::size(semitones) - 1));
  return std::exp2(semitones[key] / 12);
}

}  // namespace KippoApp::Toys
