/*
 * Runs the town scene and connects the menu bar, building, stacks, citizens and music. OnEnable
 * subscribes to their events, OnStart fills the town and opens it, and OnFrame steps the parts in
 * a fixed order. A block pulled from a dispenser gets a stack that takes over the finger, while a
 * delayed task refills the slot. The citizen, rig and intro parts are optional and are tested
 * before use.
 */
#include "playsets/quendle/town/TownSceneController.h"

#include "audio/AudioManager.h"
#include "engine/core/Random.h"
#include "navigation/SceneTransition.h"
#include "playset/core/audio/AudioGate.h"
#include "playset/core/parallax/ParallaxTransform.h"
#include "playsets/quendle/town/StartingPlot.h"
#include "project/ProjectNavigator.h"

using namespace Engine;

namespace Quendle::Core {

using KippoApp::HomeButton;
using KippoApp::Project::ProjectNavigator;
using KippoAudio::AudioManager;

namespace {

constexpr float PlotDepth = 0.5f;
constexpr float MusicVolume = 0.5f;
// Seconds.
constexpr float HomeButtonDelay = 0.2f;

}  // namespace

void TownSceneController::Declare(ClassBuilder& c) {
  BaseSceneController::Declare(c);
  c.Field("DispenseDelayTime", &TownSceneController::m_DispenseDelayTime);
  c.Field("MusicTrack", &TownSceneController::m_MusicTrack);
  c.Field("IntroChord", &TownSceneController::m_IntroChord);
  c.Field("BuildingSpot", &TownSceneController::m_BuildingSpot);
}

void TownSceneController::OnEnable() {
  BaseSceneController::OnEnable();
  Subscribe<&HomeButton::GetAction, &TownSceneController::OnHomeButtonClick>(m_HomeButton);
  // The bar also listens for removals, to stop scrolling with the item. This handler takes the
  // item over and has its slot refilled.
  for (Dispenser* dispenser : m_MenuBar->GetDispensers())
    Subscribe<&Dispenser::OnRemove, &TownSceneController::OnRemovedFromDispenser>(dispenser);
  Subscribe<&BuildingSpot::OnRemovedFromSpot, &TownSceneController::OnRemovedFromStack>(m_BuildingSpot);
  Subscribe<&Citizens::CitizenManager::OnCitizenSpawned, &TownSceneController::SpawnedCitizen>(
      m_CitizenManager);
}

void TownSceneController::OnStart() {
  BaseSceneController::OnStart();
  PositionCameraToPlot();
  // Must come before InitializeLayout, or the pieces that the layout spawns would be neither
  // switched on nor tracked.
  Subscribe<&Grids::GridFiller::OnGriddableSpawned, &TownSceneController::GriddableSpawned>(
      m_BuildingSpot->GetGridFiller());
  m_BuildingSpot->InitializeLayout();
  if (m_CitizenManager)
    if (auto* first = m_CitizenManager->SpawnCitizen({}, Citizens::CitizenType::KippoPerson, 3))
      first->Place(first->GetPosition() - Vector2(first->GetWidth() / 2, 0));
  // Only starts a task. The bar rises and scrolls through UpdateMenuBar, so it does neither while
  // the scene is paused.
  m_MenuBar->Show();
  StartMusic();
  KippoPlayset::Audio::AudioGate::SetOpen(true);
}

void TownSceneController::OnFrame() {
  if (m_IsPaused) return;
  // Comes before the stacks: a block pulled out in this step gets its stack at once, and the
  // manager's step follows in the same frame.
  m_MenuBar->UpdateMenuBar();
  m_StackManager->UpdateGriddableStackManager();
  m_BuildingSpot->UpdateBuildingSpot();
  if (m_CitizenManager) m_CitizenManager->UpdateCitizens();
  if (m_RigManager) m_RigManager->UpdateRigs();
  // The mover disables itself when it is down, which ends these calls.
  if (m_CameraIntroMover && m_CameraIntroMover->IsActiveAndEnabled())
    m_CameraIntroMover->UpdateCameraIntroMover();
}

void TownSceneController::OnLateFrame() {
  if (!m_IsPaused) m_PanController->UpdatePan();
}

// ---- Coming and going ----

void TownSceneController::OnDestroy() {
  StopMusic();
  KippoPlayset::Audio::AudioGate::SetOpen(false);
}

void TownSceneController::PositionCameraToPlot() {
  const std::vector<StartingPlot*> plots = GetComponentsInChildren<StartingPlot>();
  // With no plot the view stays where the scene has it.
  if (plots.empty()) return;
  const StartingPlot& plot = *plots[static_cast<size_t>(Random::Range(0, static_cast<int>(plots.size())))];
  // Only the X comes from the plot. The Y put in is the projector's present height.
  auto& projector = *m_PanController->GetParallaxTransform().GetProjector();
  projector.SetParallaxPosition(
      projector.InverseProjectPoint({plot.GetPosition(), projector.GetParallaxPosition().Y}, PlotDepth));
}

void TownSceneController::StartMusic() {
  AudioManager* audio = AudioManager::GetInstance();
  if (!audio) return;
  // The player is kept so that StopMusic can return it. Play may give none, so it is tested here
  // and there.
  m_MusicPlayer = audio->Play(m_MusicTrack.Get());
  if (m_MusicPlayer) {
    m_MusicPlayer->GetSource().SetLoop(true);
    m_MusicPlayer->SetVolume(MusicVolume);
  }
  // Not looped, so its player need not be kept.
  audio->Play(m_IntroChord.Get());
}

// The player belongs to the app, and would loop on after the town has gone.
void TownSceneController::StopMusic() {
  if (m_MusicPlayer)
    if (AudioManager* audio = AudioManager::GetInstance()) audio->PoolAudioPlayer(m_MusicPlayer);
}

void TownSceneController::OnSceneDidTransitionIn(SceneController* controller,
                                                 KippoNavigation::SceneTransition* transition) {
  BaseSceneController::OnSceneDidTransitionIn(controller, transition);
  // The button waits for the end of the transition, and then for its own delay.
  if (m_HomeButton) m_HomeButton->ShowAfterDelay(HomeButtonDelay);
}

void TownSceneController::OnHomeButtonClick() {
  if (ProjectNavigator* navigator = ProjectNavigator::GetInstance()) navigator->TryNavigateToProject();
}

// ---- Blocks ----

void TownSceneController::GriddableSpawned(Grids::IGriddable& piece) {
  // Pieces of the layout get no stack, and their doors no new citizen: both are for blocks from
  // the bar. Without a citizen manager, a citizen is left as it came.
  if (auto* block = As<Block>(piece)) {
    block->GetSceneObject().SetActive(true);
    TrackWhileHeld(*block);
    RegisterDoor(*block);
  } else if (auto* citizen = As<Citizens::Citizen>(piece); citizen && m_CitizenManager) {
    citizen->GetSceneObject().SetActive(true);
    m_CitizenManager->AddCitizen(*citizen);
  }
}

void TownSceneController::OnRemovedFromDispenser(Dispenser& dispenser, MenuBar::IMenuBarItem& item) {
  // An item that is not a block gets no stack here, but its slot is refilled all the same.
  if (auto* block = As<Block>(item)) SetupBlock(*block);
  StartTask(WaitAndDispense(m_DispenseDelayTime, &dispenser));
}

FrameTask TownSceneController::WaitAndDispense(float time, Ref<Dispenser> dispenser) {
  co_await Seconds(time);
  dispenser->Dispense();
}

void TownSceneController::SetupBlock(Block& block) {
  // Undoes the stretch and the smaller or larger scale that the block had in the dispenser.
  block.GetViewController().GetScalable()->SetTarget({1, 1});
  CreateStackFromGriddable(block);
  TrackWhileHeld(block);
  // The finger took the block before the handlers were added, so the grab that they missed is
  // reported by hand.
  OnGrab(block);
  if (RegisterDoor(block))
    block.OnAddedToBuildingSpot.Add<&TownSceneController::SpawnCitizenInsideBlock>(*this);
}

void TownSceneController::OnRemovedFromStack(Grids::IGriddable& piece) {
  // The block is tracked already from when it came into the town, so it only needs a new stack.
  if (As<Block>(piece)) CreateStackFromGriddable(piece);
}

void TownSceneController::CreateStackFromGriddable(Grids::IGriddable& piece) {
  Grids::GriddableStack& stack = m_StackManager->CreateStack(piece);
  // Without a touch the stack is left loose. With one, the finger goes on holding the stack.
  if (Touch* touch = piece.GetGrabbable()->GetTouch()) stack.GrabStack(*touch);
  // The stack takes over the block's speed, so that the change of hands does not stop its
  // movement.
  stack.GetMoveable()->SetVelocity(piece.GetMoveable()->GetVelocity());
}

void TownSceneController::TrackWhileHeld(Block& block) {
  block.OnGrab.Add<&TownSceneController::OnGrab>(*this);
  block.OnRelease.Add<&TownSceneController::OnDrop>(*this);
}

// ---- Citizens ----

Citizens::CitizenAcceptor* TownSceneController::RegisterDoor(Block& block) {
  // Gives null without a citizen manager as well as without a door, so SetupBlock then asks for no
  // citizen.
  auto* door = m_CitizenManager ? block.GetCitizenAcceptor() : nullptr;
  if (door) m_CitizenManager->AddAcceptor(*door);
  return door;
}

void TownSceneController::SpawnCitizenInsideBlock(Block& block, BuildingSpot&) {
  // Removes itself at the first placing, so a block brings one citizen at most, however often it
  // is moved. The manager and the door need no test, as SetupBlock adds this handler only when
  // both exist.
  block.OnAddedToBuildingSpot.Remove<&TownSceneController::SpawnCitizenInsideBlock>(*this);
  auto& door = *block.GetCitizenAcceptor();
  if (auto* citizen =
          m_CitizenManager->SpawnCitizen(block.GetMoveable()->GetPosition(), door.GetSpawnType(), -1))
    m_CitizenManager->PutInside(*citizen, door);
}

void TownSceneController::SpawnedCitizen(Citizens::Citizen& citizen) {
  // Subscribed to in OnEnable, so the first citizen, spawned in OnStart, gets these handlers too.
  citizen.OnGrabbed.Add<&TownSceneController::OnGrabCitizen>(*this);
  citizen.OnReleased.Add<&TownSceneController::OnDropCitizen>(*this);
}

}  // namespace Quendle::Core

ENGINE_CLASS(Quendle::Core::TownSceneController)
