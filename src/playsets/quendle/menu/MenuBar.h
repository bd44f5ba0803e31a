#pragma once

#include "audio/AudioSetElementCollection.h"
#include "playsets/quendle/menu/MenuBarPage.h"
#include "playsets/quendle/menu/MenuBarPageContainer.h"

namespace Quendle::MenuBar {

// The strip from which the child takes blocks: an endless carousel of pages. Fingers that hold its items
// scroll it, and it snaps to a page when they let go. All pages but one must together be as wide as the view.
class MenuBar final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Page by page.
  std::vector<MenuBarItemDispenser*> GetDispensers() const;

  // It rises to where the scene has it, at a random page, and fills from the left.
  void Show() { StartTask(Appear()); }
  // Until every dispenser has been told to dispense.
  bool IsAppearing() const { return m_IsAppearing; }
  // Once a frame.
  void UpdateMenuBar();

  void OnCreate() override;

 private:
  using Sounds = Engine::Ref<KippoAudio::AudioSetElementCollection>;
  struct HeldItem {
    Engine::Ref<Grabbable> Item;
    // Where its finger was at the last step.
    float TouchX;
  };

  Engine::FrameTask Appear();
  Engine::FrameTask DispenseAfter(float delay, Engine::Ref<MenuBarItemDispenser> dispenser);
  void SetHeight(float y);
  void UpdateHeight();
  void UpdateScroll();
  void SetScroll(float scroll);
  void WrapPages();

  void OnDispense(MenuBarItemDispenser&, IMenuBarItem& item);
  void OnRemove(MenuBarItemDispenser&, IMenuBarItem& item);
  void OnGrab(Grabbable& item, Touch&);
  void OnRelease(Grabbable& item, Touch&);
  void Forget(const Grabbable& item);
  void PlayAudioElement(const Sounds& sounds) const;

  // The share of the way up that it rises in a frame.
  float m_MovementResponse = 0.1f;
  // In seconds; the second for each unit of the way from the left.
  float m_AppearDelay = 0, m_StaggerDelay = 0.05f;
  // The spring of the scroll.
  float m_Response = 0.1f, m_Damping = 0.4f;
  float m_WorldPageWidth = 10;
  Engine::AssetHandle<Engine::AudioClip> m_AppearSound;
  // From the lowest pitch to the highest.
  float m_PitchVariance = 0;
  Sounds m_DispenseSounds, m_RemovalSounds, m_ScrollingSounds;
  // The way that it scrolls from one click to the next.
  float m_ClickRate = 1;

  bool m_IsAppearing = false, m_IsAnimatingUp = false;
  float m_RestingHeight = 0;
  float m_Scroll = 0, m_ScrollTarget = 0, m_ScrollVelocity = 0, m_ClickAccumulator = 0;
  std::vector<HeldItem> m_HeldItems;
  Engine::InChildren<MenuBarPageContainer> m_MenuBarPageContainer{this};
  Engine::AllInChildren<MenuBarPage> m_Pages{this};
};

}  // namespace Quendle::MenuBar
