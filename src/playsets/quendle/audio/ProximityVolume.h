#pragma once

#include "engine/core/Curve.h"
#include "engine/drawing/Camera.h"
#include "engine/scene/Lookup.h"
#include "playsets/quendle/audio/AudioOnEnable.h"

namespace Quendle::Audio {

// The volume of a sound by how far its own object is, sideways, from the middle of the view. It sets that of
// an AudioOnEnable's sound in every frame, if there is one; others may ask for it.
class ProximityVolume final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  float GetVolume();

  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnPlay(KippoAudio::AudioPlayerRef player);
  Engine::FrameTask UpdateAudioAsync();

  Engine::OnSelf<AudioOnEnable> m_AudioOnEnable{this};
  // The main camera, if it is left out.
  Engine::Ref<Engine::Camera> m_Camera;
  // The volume by distance: 0 is the middle of the view, and 1 is one unit beyond its edge.
  Engine::Curve m_RolloffCurve;
  KippoAudio::AudioPlayerRef m_AudioPlayer;
};

}  // namespace Quendle::Audio
