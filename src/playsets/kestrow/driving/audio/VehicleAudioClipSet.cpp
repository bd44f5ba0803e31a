/*
 * Hands out the clips of a set in a random order, which is built at the first request that finds
 * any clips.
 */
#include "playsets/kestrow/driving/audio/VehicleAudioClipSet.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Kestrow::Driving {

void VehicleAudioClipSet::Declare(ClassBuilder& c) {
  c.Field("AudioClips", &VehicleAudioClipSet::m_AudioClips);
  c.Field("Gain", &VehicleAudioClipSet::m_Gain);
}

AssetHandle<AudioClip> VehicleAudioClipSet::GetRandomClip() {
  if (m_AudioClips.empty()) return {};
  // A count of 0 means that there is no order yet. It is sized by the clip list as it is at this
  // call.
  if (m_Order.GetCount() == 0) m_Order = KippoUtils::RandomArrayIndex(static_cast<int>(m_AudioClips.size()));
  return m_AudioClips[static_cast<size_t>(m_Order.Advance())];
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::VehicleAudioClipSet)
