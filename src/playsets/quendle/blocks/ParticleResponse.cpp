/*
 * Plays or stops an emitter on request. Without one it does nothing and counts as off, so that
 * Toggle keeps asking it to play.
 */
#include "playsets/quendle/blocks/ParticleResponse.h"

using namespace Engine;

namespace Quendle::Blocks {

void ParticleResponse::Declare(ClassBuilder& c) {
  MessageResponder::Declare(c);
  c.Field("ParticleSystem", &ParticleResponse::m_ParticleSystem);
}

void ParticleResponse::SetOn(bool isOn) {
  if (m_ParticleSystem) isOn ? m_ParticleSystem->Play() : m_ParticleSystem->Stop();
}

}  // namespace Quendle::Blocks

ENGINE_CLASS(Quendle::Blocks::ParticleResponse)
