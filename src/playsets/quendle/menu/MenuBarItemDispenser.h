#pragma once

#include "playsets/quendle/blocks/BlockSoundPlayer.h"
#include "playsets/quendle/menu/MenuBarItem.h"

namespace Quendle::MenuBar {

// A slot of the menu bar. It shows a copy of one of its templates, each in its turn. A finger stretches that
// item, and gets it once it has pulled far enough.
class MenuBarItemDispenser final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The item was grabbed, or let go while it was still here.
  Engine::Event<Touch&> OnGrab, OnRelease;
  Engine::Event<MenuBarItemDispenser&, IMenuBarItem&> OnDispense;
  // The item was pulled away. It is still held, and now belongs to the listener.
  Engine::Event<MenuBarItemDispenser&, IMenuBarItem&> OnRemove;

  IMenuBarItem* GetActiveItem() const { return m_ActiveItem.Get(); }
  // Nothing while it has an item. If 20 checks find no valid template it stays empty, so give every dispenser
  // one that is always valid.
  void Dispense();
  // Once a frame.
  void UpdateDispenser();

  void OnEnable() override;
  void OnStart() override;

 private:
  IMenuBarItem* ChooseTemplate();
  // From where the finger took the item to where it is now.
  Engine::Vector2 GetDeltaTouch() const;
  void UpdateScale();
  void CheckRange();
  void PulledDispensableAway();
  void OnGrabItem(Grabbable&, Touch& touch) { OnGrab.Raise(touch); }
  void OnReleaseItem(Grabbable&, Touch& touch);
  void GrabbedDispenser(Grabbable& grabbable, Touch& touch);
  void ReleasedDispenser(Grabbable&, Touch& touch);

  // The object above the templates.
  Engine::Ref<Engine::SceneObject> m_MenuItemContainer;
  float m_ItemHeightOffset = 0;
  // Optional.
  Engine::AssetHandle<Engine::SceneObject> m_BackgroundTile;
  Engine::Vector2 m_BGOffset;
  // The stretch for each unit that the finger has risen.
  float m_SquooshResponse = 0.5f;
  float m_GrowResponse = 0.15f;
  // Optional: grabbing this grabs the item, so that a finger need not hit that exactly.
  Engine::Ref<Grabbable> m_Grabbable;
  // Sideways the bar follows the finger, so there it counts only how far that lags behind.
  float m_PullDistanceX = 3, m_PullDistanceY = 0.3f;
  // An item that moves with the finger at least so fast is not pulled out sideways.
  float m_VelocityThreshold = 0.05f;
  Engine::Ref<Blocks::BlockSoundPlayer> m_BlockSoundPlayer;
  Engine::OnSelf<Layer> m_Layer{this};

  std::vector<Engine::Ref<IMenuBarItem>> m_SpawnableItems;
  Engine::Ref<IMenuBarItem> m_ActiveItem, m_GrabbedItem;
  // The scale at which the item rests.
  float m_MaxScale = 1;
  size_t m_SpawnIndex = 0;
  int m_SpawnCount = 0;
};

}  // namespace Quendle::MenuBar
