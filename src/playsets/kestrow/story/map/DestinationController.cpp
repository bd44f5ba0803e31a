/*
 * Turns a spot into one host and one destination, then reports a touch on it to the scene. Show
 * must come before a touch, since OnTouchUp passes on the two values stored there.
 */
#include "playsets/kestrow/story/map/DestinationController.h"

#include "audio/AudioSet.h"
#include "playsets/kestrow/story/map/HostController.h"
#include "playsets/kestrow/story/map/SceneController.h"
#include "touch/TouchAreaObserver.h"
#include "utils/motion/BounceScaleBehaviour.h"

using KippoTouch::TouchAreaObserver;

namespace Kestrow::Map {

template <class Marker>
void DestinationController::ShowOnly(std::string_view name) {
  // Inactive markers are searched too; otherwise one hidden by an earlier call could not be shown
  // again.
  for (Marker* marker : GetComponentsInChildren<Marker>(true))
    marker->GetSceneObject().SetActive(marker->GetName() == name);
}

void DestinationController::Show(CharacterType host, LocationType location) {
  m_CharacterType = host;
  m_LocationType = location;
  ShowOnly<HostController>(GetValueName(host));
  ShowOnly<Location>(GetValueName(location));
}

void DestinationController::OnStart() {
  GetSceneObject().GetOrAddComponent<TouchAreaObserver>().SetTouchUpDelegate(
      TouchAreaObserver::Delegate::Method<&DestinationController::OnTouchUp>(*this));
}

void DestinationController::OnTouchUp() {
  // Once a choice is made, further touches on this or another spot must not replace it.
  if (m_Scene->GetState() == SceneState::Complete) return;
  if (m_AudioSet) m_AudioSet->Play("Selected");
  if (auto* bounce = GetComponent<KippoUtils::BounceScaleBehaviour>()) bounce->Trigger();
  // Selected also keeps the scene's Appear from putting this host back to its entrance.
  if (auto* host = GetComponentInChildren<HostController>()) host->SetState(HostState::Selected);
  m_Scene->OnChooseHostAndLocation(m_CharacterType, m_LocationType);
}

}  // namespace Kestrow::Map

ENGINE_CLASS(Kestrow::Map::Location)
ENGINE_CLASS(Kestrow::Map::DestinationController)
