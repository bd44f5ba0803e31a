/*
 * Starts the player with a fade from silence on enabling, and fades it out when the navigator
 * announces that a scene will transition out.
 */
#include "playsets/glimmet/Music.h"

#include "navigation/SceneNavigator.h"

using namespace Engine;
using namespace KippoNavigation;

namespace Glimmet {

void Music::OnEnable() {
  if (m_Player) {
    m_Player->Play();
    m_Player->FadeVolume(0, 1, 1);
  }
  Subscribe<&SceneNavigator::OnSceneWillTransitionOut, &Music::FadeOut>(SceneNavigator::GetInstance());
}

void Music::FadeOut(SceneController*, SceneTransition* transition) {
  // Without a transition the fade has a duration of 0.
  if (m_Player) m_Player->FadeVolume(-1, 0, transition ? transition->GetDuration() : 0);
}

}  // namespace Glimmet

ENGINE_CLASS(Glimmet::Music)
