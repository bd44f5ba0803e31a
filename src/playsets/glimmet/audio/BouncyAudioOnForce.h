#pragma once

#include "playset/core/motion/IForceable.h"
#include "playsets/glimmet/audio/ViewRolloffAudio.h"

namespace Glimmet::Audio {

// A sink that plays a light and a heavy impact together. The stronger the force, the more is heard of the
// heavy one, and the farther both bend in pitch.
class BouncyAudioOnForce final : public ViewRolloffAudio, public virtual KippoPlayset::Core::IForceable {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void ApplyForce(Engine::Vector2 force) override;
  void OnFrame() override;
  void OnDestroy() override;

 private:
  // The share is its place in the volume range.
  void Adjust(const KeptPlayer& kept, float share);

  Engine::Ref<Engine::SceneObject> m_LightAudio, m_HeavyAudio;
  // The forces that count as light and as heavy.
  Engine::Vector2 m_WeightRange{0, 1};
  Engine::Vector2 m_VolumeRange{0, 1}, m_PitchRange{1, 1};
  // Over m_Progress.
  Engine::Curve m_PitchCurve;
  // How heavy the last force was, from 0 to 1.
  float m_Target = 0;
  // The seconds that the two sounds have played since then, added up.
  float m_Progress = 0;
  KeptPlayer m_LightPlayer, m_HeavyPlayer;
};

}  // namespace Glimmet::Audio
