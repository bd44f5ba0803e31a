/*
 * Scales a coin bank's loudness by how far it stands from the camera sideways; height plays no
 * part. The base class asks for this factor through the override of GetVolumeFactor.
 */
#include "playsets/glimmet/coins/CashMachine.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace Glimmet::Spots::CashMachine {

void CashMachine::Declare(ClassBuilder& c) {
  CashMachineBase::Declare(c);
  c.Field("AudioScale", &CashMachine::m_AudioScale);
  c.Field("AudioFalloffDist", &CashMachine::m_AudioFalloffDist);
  c.Field("Camera", &CashMachine::m_Camera);
}

float CashMachine::GetVolumeFactor() const {
  // Without a camera, the distance is measured from x = 0.
  float middle = m_Camera ? m_Camera->GetTransform().GetPosition().X : 0;
  return m_AudioScale *
         KippoPlayset::Audio::AudioUtil::GetRolloff(GetSocket().GetPosition().X, middle, m_AudioFalloffDist);
}

}  // namespace Glimmet::Spots::CashMachine

ENGINE_CLASS(Glimmet::Spots::CashMachine::CashMachine)
