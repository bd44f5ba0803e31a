/*
 * Lowers a controlled sound to its least volume on disabling, unless MuteOnDisable is off. The
 * registered MotionControlledAudio inherits all of this.
 */
#include "playsets/glimmet/audio/MotionControlledAudio.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Glimmet::Audio {

void MutedControlledAudio::Declare(ClassBuilder& c) {
  ControlledAudio::Declare(c);
  c.Field("Moveable", &MutedControlledAudio::m_Moveable);
  c.Field("MuteOnDisable", &MutedControlledAudio::m_MuteOnDisable);
}

void MutedControlledAudio::OnDisable() {
  // There may be no player yet. One that exists is turned down, not stopped.
  if (KippoAudio::AudioPlayer* player = FindAudioPlayer(); player && m_MuteOnDisable)
    player->SetVolume(m_MinVolume);
}

}  // namespace Glimmet::Audio

ENGINE_CLASS(Glimmet::Audio::MotionControlledAudio)
