/*
 * Hands the block's clip or the fallback to the shared audio manager, then changes the pitch of
 * the player that comes back. Without a manager or a player it does nothing more.
 */
#include "playsets/quendle/blocks/BlockSoundPlayer.h"

#include "audio/AudioManager.h"
#include "engine/core/Random.h"

using namespace Engine;

namespace Quendle::Blocks {

void BlockSoundPlayer::Declare(ClassBuilder& c) {
  c.Field("StackBounceAudio", &BlockSoundPlayer::m_StackBounceAudio);
  c.Field("BlockPlacementAudio", &BlockSoundPlayer::m_BlockPlacementAudio);
  c.Field("BlockRemovalAudio", &BlockSoundPlayer::m_BlockRemovalAudio);
  c.Field("DoorOpenSound", &BlockSoundPlayer::m_DoorOpenSound);
  c.Field("DoorCloseSound", &BlockSoundPlayer::m_DoorCloseSound);
  c.Field("PitchVariance", &BlockSoundPlayer::m_PitchVariance);
}

void BlockSoundPlayer::PlaySound(AudioClip* own, const Clip& fallback) const {
  auto* manager = KippoAudio::AudioManager::GetInstance();
  // The pitch can only be set once the sound has its player. A variance of 0.1 gives pitches
  // around 0.9 to 1.1.
  if (const auto player = manager ? manager->Play(own ? own : fallback.Get()) : nullptr)
    player->GetSource().SetPitch(1 + Random::Range(-m_PitchVariance, m_PitchVariance));
}

}  // namespace Quendle::Blocks

ENGINE_CLASS(Quendle::Blocks::BlockSoundPlayer)
