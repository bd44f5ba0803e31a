#pragma once

#include "playsets/quendle/blocks/Block.h"

namespace Quendle::Blocks {

// Plays a block's sound, or its own where the block has none, each time at a slightly different pitch.
class BlockSoundPlayer final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void PlayTapSound(Block& block) const { PlaySound(block.GetTapSound(), m_StackBounceAudio); }
  void PlayAddSound(Block& block) const { PlaySound(block.GetAddSound(), m_BlockPlacementAudio); }
  void PlayRemoveSound(Block& block) const { PlaySound(block.GetRemoveSound(), m_BlockRemovalAudio); }
  void PlayDoorOpenSound(Block& block) const { PlaySound(block.GetDoorOpenSound(), m_DoorOpenSound); }
  void PlayDoorCloseSound(Block& block) const { PlaySound(block.GetDoorCloseSound(), m_DoorCloseSound); }

 private:
  using Clip = Engine::AssetHandle<Engine::AudioClip>;

  void PlaySound(Engine::AudioClip* own, const Clip& fallback) const;

  Clip m_StackBounceAudio, m_BlockPlacementAudio, m_BlockRemovalAudio, m_DoorOpenSound, m_DoorCloseSound;
  // To either side.
  float m_PitchVariance = 0;
};

}  // namespace Quendle::Blocks
