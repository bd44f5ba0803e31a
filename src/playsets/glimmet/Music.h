#pragma once

#include "audio/AudioPlayer.h"
#include "engine/scene/Lookup.h"
#include "navigation/SceneController.h"

namespace Glimmet {

// Plays the AudioPlayer on its object for as long as its scene is shown. The sound swells as the scene is
// uncovered, and dies away as it is covered.
class Music final : public Engine::Component {
 public:
  void OnEnable() override;

 private:
  void FadeOut(KippoNavigation::SceneController*, KippoNavigation::SceneTransition* transition);

  Engine::OnSelf<KippoAudio::AudioPlayer> m_Player{this};
};

}  // namespace Glimmet
