#pragma once

#include "engine/sound/AudioClip.h"
#include "playsets/quendle/blocks/BlockMessageDispatcher.h"
#include "playsets/quendle/blocks/BlockViewController.h"
#include "playsets/quendle/blocks/BoundsChecker.h"
#include "playsets/quendle/citizens/ICitizenAcceptor.h"
#include "playsets/quendle/grid/Griddable.h"
#include "playsets/quendle/menu/MenuBarItem.h"
#include "touch/TouchArea.h"

namespace Quendle {

class BuildingSpot;

// A building piece of the town. It turns what happens to it into events for the town and into messages for
// its own parts. templates/quendle/block.yaml shows how one is put together.
class Block final : public Engine::Component,
                    public virtual Grids::IGriddable,
                    public virtual MenuBar::IMenuBarItem,
                    public virtual Citizens::ICitizenAcceptor {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<Block&> OnGrab, OnRelease;
  // Before OnRelease.
  Engine::Event<Block&> OnTap;
  // By ManualTap.
  Engine::Event<Block&> OnBounce;
  // Only with PlayDoorSounds.
  Engine::Event<Block&> OnDoorOpen, OnDoorClose;
  // It fell out of the scene, after it had been seen in it. Once.
  Engine::Event<Block&> OnLeftBounds;
  // Those that ride on a lifted block are not removed, but are added again when they land.
  Engine::Event<Block&, BuildingSpot&> OnAddedToBuildingSpot, OnRemovedFromBuildingSpot;

  // That of the drag model.
  Moveable* GetMoveable() const override { return &*m_Moveable; }
  Grabbable* GetGrabbable() const override { return m_Grabbable.Get(); }
  Grids::Griddable& GetGriddable() const override { return *m_Griddable; }
  BlockViewController& GetViewController() const override { return *m_BlockViewController; }
  MenuBar::MenuBarItem& GetMenuBarItem() const override { return *m_MenuBarItem; }
  Engine::Vector2 GetCenterOffset() const override;
  Citizens::CitizenAcceptor* GetCitizenAcceptor() const override;

  // Null leaves it to the BlockSoundPlayer.
  Engine::AudioClip* GetAddSound() const { return m_AddSound.Get(); }
  Engine::AudioClip* GetRemoveSound() const { return m_RemoveSound.Get(); }
  Engine::AudioClip* GetTapSound() const { return m_TapSound.Get(); }
  Engine::AudioClip* GetDoorOpenSound() const { return m_DoorOpenSound.Get(); }
  Engine::AudioClip* GetDoorCloseSound() const { return m_DoorCloseSound.Get(); }

  void Send(Blocks::BlockMessage message);
  // Answers as to a tap, but without the sound.
  void ManualTap();
  // Shrinks the view to the size that it has in the menu bar.
  void MatchStartingScale() { GetViewController().GetScalable()->SetScale(m_StartingScale); }
  void UpdateBoundsChecker();
  void AddedToBuildingSpot(BuildingSpot& spot);
  void RemovedFromBuildingSpot(BuildingSpot& spot);

  // What its door does.
  void Open();
  void Close();
  void AddCitizen();
  void RemoveCitizen();

  void OnCreate() override;
  void OnEnable() override;

 private:
  void FitToCells();
  void DragBegan() { OnGrab.Raise(*this); }
  void DragEnded(Grabbable&, Touch& touch);
  void AddedToMenuBar() { Send(Blocks::BlockMessage::EnteredMenu); }
  void RemovedFromMenuBar() { Send(Blocks::BlockMessage::LeftMenu); }
  void AddedToGrid(Grids::Griddable& griddable, Grids::GridController& grid);
  void StartTrackingBounds();
  void LeftBounds();

  Engine::OnSelf<Moveable> m_Moveable{this};
  float m_StartingScale = 0;
  Engine::AssetHandle<Engine::AudioClip> m_AddSound, m_RemoveSound, m_TapSound, m_DoorOpenSound,
      m_DoorCloseSound;
  bool m_PlayDoorSounds = false;
  Engine::InChildren<Blocks::BlockMessageDispatcher> m_BlockMessageDispatcher{this};
  Engine::InChildren<KippoTouch::TouchArea> m_TouchArea{this};
  Engine::InChildren<MenuBar::MenuBarItem> m_MenuBarItem{this};
  Engine::OnSelf<Grids::Griddable> m_Griddable{this};
  Engine::InChildren<Grabbable> m_Grabbable{this};
  Engine::InChildren<BlockViewController> m_BlockViewController{this};
  Engine::InChildren<BoundsChecker> m_BoundsChecker{this};
};

}  // namespace Quendle
