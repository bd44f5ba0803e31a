#pragma once

#include "app/buttons/HomeButton.h"
#include "app/scenes/BaseSceneController.h"
#include "audio/AudioPlayerRef.h"
#include "navigation/IPausableSceneController.h"
#include "playset/characters/rigs/RigManager.h"
#include "playset/scene/panning/PanController.h"
#include "playsets/quendle/building/GriddableStackManager.h"
#include "playsets/quendle/citizens/CitizenManager.h"
#include "playsets/quendle/menu/MenuBar.h"
#include "playsets/quendle/town/CameraIntroMover.h"

namespace Quendle::Core {

// The controller of the town. It steps all of the town's parts in one fixed order, and leads pieces from one
// to the next: a block that is pulled out of the menu bar or the building spot becomes a pile in the air. The
// view follows what is held. All parts lie below its object.
class TownSceneController final : public KippoApp::BaseSceneController,
                                  public virtual KippoNavigation::IPausableSceneController {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Tasks, such as the refilling of the bar, go on.
  bool IsPaused() const override { return m_IsPaused; }
  void SetPaused(bool isPaused) override { m_IsPaused = isPaused; }
  // What lays out the starting town.
  Grids::GridFiller* GetGridFiller() const { return m_GridFiller.Get(); }

  void OnSceneDidTransitionIn(SceneController* controller,
                              KippoNavigation::SceneTransition* transition) override;
  void OnEnable() override;
  void OnStart() override;
  void OnFrame() override;
  void OnLateFrame() override;
  void OnDestroy() override;

 private:
  using Dispenser = MenuBar::MenuBarItemDispenser;

  void PositionCameraToPlot();
  void StartMusic();
  void StopMusic();
  void OnHomeButtonClick();

  void GriddableSpawned(Grids::IGriddable& piece);
  void OnRemovedFromDispenser(Dispenser& dispenser, MenuBar::IMenuBarItem& item);
  Engine::FrameTask WaitAndDispense(float time, Engine::Ref<Dispenser> dispenser);
  void SetupBlock(Block& block);
  void OnRemovedFromStack(Grids::IGriddable& piece);
  void CreateStackFromGriddable(Grids::IGriddable& piece);

  void TrackWhileHeld(Block& block);
  void OnGrab(Block& block) { m_PanController->GetTracker()->Add(block.GetMoveable()); }
  void OnDrop(Block& block) { m_PanController->GetTracker()->Remove(block.GetMoveable()); }

  // Null for a block without one, and in a town without citizens.
  Citizens::CitizenAcceptor* RegisterDoor(Block& block);
  void SpawnCitizenInsideBlock(Block& block, BuildingSpot&);
  void SpawnedCitizen(Citizens::Citizen& citizen);
  void OnGrabCitizen(Citizens::Citizen& citizen) {
    m_PanController->GetTracker()->Add(citizen.GetMoveable());
  }
  void OnDropCitizen(Citizens::Citizen& citizen) {
    m_PanController->GetTracker()->Remove(citizen.GetMoveable());
  }

  // Seconds until a dispenser has its next block.
  float m_DispenseDelayTime = 0.5f;
  Engine::AssetHandle<Engine::AudioClip> m_MusicTrack, m_IntroChord;
  Engine::Ref<BuildingSpot> m_BuildingSpot;

  bool m_IsPaused = false;
  KippoAudio::AudioPlayerRef m_MusicPlayer;
  Engine::InChildren<KippoPlayset::Rigs::RigManager> m_RigManager{this};
  Engine::InChildren<MenuBar::MenuBar> m_MenuBar{this};
  Engine::InChildren<KippoApp::HomeButton> m_HomeButton{this};
  Engine::InChildren<Blocks::GriddableStackManager> m_StackManager{this};
  Engine::InChildren<Citizens::CitizenManager> m_CitizenManager{this};
  Engine::InChildren<Grids::GridFiller> m_GridFiller{this};
  Engine::InChildren<KippoPlayset::Panning::PanController> m_PanController{this};
  Engine::InChildren<CameraIntroMover> m_CameraIntroMover{this};
};

}  // namespace Quendle::Core
