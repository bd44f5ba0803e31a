#include "playsets/glimmet/Music.h"

#include "audio/AudioPlayer.h"
#include "navigation/SceneNavigator.h"

using namespace Engine;
using namespace KippoNavigation;
using KippoAudio::AudioPlayer;

namespace Glimmet {

void Music::OnEnable() {
  if (AudioPlayer* player = GetComponent<AudioPlayer>()) {
    player->Play();
    player->FadeVolume(0, 1, 1);
  }
  if (SceneNavigator* navigator = SceneNavigator::GetInstance())
    navigator->OnSceneWillTransitionOut.Add<&Music::FadeOut>(*this);
}

void Music::OnDisable() {
  if (SceneNavigator* navigator = SceneNavigator::GetInstance())
    navigator->OnSceneWillTransitionOut.Remove<&Music::FadeOut>(*this);
}

void Music::FadeOut(SceneController*, SceneTransition* transition) {
  if (AudioPlayer* player = GetComponent<AudioPlayer>())
    player->FadeVolume(-1, 0, transition ? transition->GetDuration() : 0);
}

}  // namespace Glimmet

ENGINE_CLASS(Glimmet::Music)
