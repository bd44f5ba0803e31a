/*
 * Runs the map from dealing the spots to leaving for the next scene. OnStart deals first and then
 * starts Appear, which lets the cat in, then the hosts, and opens touch at the end. A chosen spot
 * calls OnChooseHostAndLocation, and the cat's exit leads to OnTazzleGone. m_State and m_IsPaused
 * together decide whether touch is on, so both Appear and SetPaused consult them.
 */
#include "playsets/kestrow/story/map/SceneController.h"

#include "engine/core/Random.h"
#include "mesh/MeshAnimator.h"
#include "playsets/kestrow/common/core/StoryManager.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"
#include "playsets/kestrow/story/map/DestinationController.h"
#include "playsets/kestrow/story/map/HostController.h"

using namespace Engine;
using Kestrow::Tazzle::TazzleController;
using Kestrow::Tazzle::TazzleState;

namespace Kestrow::Map {

namespace {

constexpr size_t SpotCount = 3;
// In seconds.
constexpr float HostInterval = 0.4f;

// A different value for each spot, at random, and never Unknown.
template <class E>
std::vector<E> Deal() {
  std::vector<E> values;
  while (values.size() < SpotCount) {
    // Relies on values numbered from 0 without gaps, with Unknown at 0. At least SpotCount others
    // must exist, or the loop would not end.
    auto value = static_cast<E>(Random::Range(1, static_cast<int>(std::size(EnumNames<E>::Values))));
    if (std::ranges::find(values, value) == values.end()) values.push_back(value);
  }
  return values;
}

}  // namespace

void SceneController::Declare(ClassBuilder& c) { c.Field("NextScene", &SceneController::m_NextScene); }

void SceneController::OnStart() {
  Core::SceneController::OnStart();
  Terrain::TripBuilder::ClearSavedTrip();
  InitCharactersAndDestinations();
  StartTask(Appear());
}

void SceneController::InitCharactersAndDestinations() {
  std::vector<CharacterType> hosts = Deal<CharacterType>();
  std::vector<LocationType> locations = Deal<LocationType>();
  std::vector<DestinationController*> spots = GetComponentsInChildren<DestinationController>(true);
  // With more spots than SpotCount, at() throws; fewer leave some dealt values unused.
  for (size_t i = 0; i < spots.size(); ++i) spots[i]->Show(hosts.at(i), locations.at(i));
}

FrameTask SceneController::Appear() {
  SetTouchEnabled(false);
  m_State = SceneState::Appear;
  co_await Seconds(1);

  // The cat may already be on its way in, and then its entrance is not started twice.
  if (m_Tazzle->GetState() == TazzleState::Unknown) m_Tazzle->PlayInAnimation();
  while (m_Tazzle->GetState() != TazzleState::Idle) co_await NextFrame();

  AllInChildren<HostController> hosts{this};
  for (HostController& host : hosts) {
    if (host.GetState() == HostState::Selected) continue;
    host.SetState(HostState::Appear);
    m_Tazzle->LookAt(&host.GetTransform());
    co_await Seconds(HostInterval);
  }
  co_await Seconds(HostInterval);

  // A choice made during the waits has set Complete; going on would overwrite it with Ready and
  // turn touch back on.
  if (m_State != SceneState::Appear) co_return;
  m_Tazzle->LookForward();
  m_State = SceneState::Ready;
  // If paused by now, touch stays off and SetPaused(false) turns it on later, as the state is no
  // longer Appear.
  SetTouchEnabled(!m_IsPaused);
}

void SceneController::OnChooseHostAndLocation(CharacterType host, LocationType location) {
  // Set first, because DestinationController ignores touches from this state on.
  m_State = SceneState::Complete;
  m_Tazzle->CheerAndLeave(TazzleController::Completion::Method<&SceneController::OnTazzleGone>(*this));
  if (auto* story = Core::StoryManager::GetInstance()) {
    story->SetCharacter(host);
    story->SetLocation(location);
  }
  StopSceneAudio();
}

void SceneController::OnTazzleGone() { NavigateToScene(m_NextScene); }

void SceneController::SetPaused(bool isPaused) {
  if (std::exchange(m_IsPaused, isPaused) == isPaused) return;
  // Ending a pause during the appearance must not open touch early; Appear does that when it
  // finishes.
  SetTouchEnabled(!isPaused && m_State != SceneState::Appear);
  m_Tazzle->SetPaused(isPaused);

  if (isPaused) {
    for (auto* animator : GetComponentsInChildren<KippoMesh::MeshAnimator>()) {
      // Animators that stood still before the pause are not remembered, so they do not start when
      // it ends.
      if (!animator->IsPlaying()) continue;
      animator->Stop();
      m_PausedMeshAnimators.push_back(animator);
    }
  } else {
    // The exchange empties the list for the next pause. An animator destroyed in the meantime is
    // skipped.
    for (const auto& animator : std::exchange(m_PausedMeshAnimators, {}))
      if (animator) animator->Play();
  }
}

}  // namespace Kestrow::Map

ENGINE_CLASS(Kestrow::Map::SceneController)
