#include "playset/scene/common/SlidingPanel.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioUtil.h"
#include "playset/scene/common/SinglePartDriver.h"

using namespace Engine;

namespace KippoPlayset::Spots::Common {

void SlidingPanel::Declare(ClassBuilder& c) {
  Slider::Declare(c);
  c.Field("ImpactAudio", &SlidingPanel::m_ImpactAudio);
  c.Field("ImpactVolumeRange", &SlidingPanel::m_ImpactVolumeRange);
  c.Field("SwipeAudio", &SlidingPanel::m_SwipeAudio);
  c.Field("SwipeVolumeRange", &SlidingPanel::m_SwipeVolumeRange);
}

void SlidingPanel::OnHitStop() {
  if (float factor = GetVolumeFactor(m_ImpactVolumeRange); factor > 0.1f)
    Audio::AudioUtil::PlayAudio(m_ImpactAudio.Get(), factor);
}

void SlidingPanel::OnLetGo() {
  Audio::AudioUtil::PlayAudio(m_SwipeAudio.Get(), GetVolumeFactor(m_SwipeVolumeRange));
}

float SlidingPanel::GetVolumeFactor(float range) const {
  return InverseLerp(0, range, m_Moveable->GetVelocity().Length());
}

// Steps the first SlidingPanel on its object or below.
class SlidingPanelDriver final : public SinglePartDriver<SlidingPanel> {
  void Step(SlidingPanel& panel) override { panel.UpdateSlider(); }
};

}  // namespace KippoPlayset::Spots::Common

ENGINE_CLASS(KippoPlayset::Spots::Common::SlidingPanel)
ENGINE_CLASS(KippoPlayset::Spots::Common::SlidingPanelDriver)
