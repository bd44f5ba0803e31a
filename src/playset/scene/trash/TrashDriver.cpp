/*
 * Runs the inherited steps with the clock first, so that the platform and the check for stashing
 * see the same time, and answers each stashed piece with a sound and, if set, particles.
 */
#include "playset/scene/trash/TrashDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace KippoPlayset::Spots::Trash {

void TrashDriver::Declare(ClassBuilder& c) {
  SwallowingSlot::Declare(c);
  c.Field("Audio", &TrashDriver::m_Audio);
  c.Field("Particles", &TrashDriver::m_Particles);
}

void TrashDriver::UpdateDriver() {
  UpdateTimer();
  UpdatePlatform();
  SwallowIfDue();
}

void TrashDriver::OnSwallowed(Pieces::IPiece&) {
  if (m_Particles) m_Particles->Play();
  Audio::AudioUtil::PlayAudio(m_Audio.Get());
}

}  // namespace KippoPlayset::Spots::Trash

ENGINE_CLASS(KippoPlayset::Spots::Trash::TrashDriver)
