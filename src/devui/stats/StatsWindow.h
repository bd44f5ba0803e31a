#pragma once

#include <memory>

#include "devui/DebugOnGUIClient.h"
#include "engine/gui/GuiSkin.h"
#include "engine/scene/Component.h"
#include "touch/ISingleTouchObserver.h"

namespace KippoDebug {

// Base of the small floating windows that are switched on on the console's page "External". They can be
// dragged, stay on the screen, and keep their touches from the app.
class StatsWindow : public Engine::Component, public virtual KippoTouch::ISingleTouchObserver {
 public:
  // One that is too large keeps its top left corner on the screen.
  static Engine::Rect ClampToScreen(Engine::Rect rect, float scale);

  // In GUI units.
  Engine::Rect GetWindowRect() const { return m_WindowRect; }

  void OnEnable() override;
  bool OnTouchBegan(KippoTouch::Touch& touch) override;
  void OnTouchMoved(KippoTouch::Touch&) override {}
  void OnTouchEnded(KippoTouch::Touch&) override {}
  void OnTouchCancelled(KippoTouch::Touch&) override {}

 protected:
  // Call it in OnStart.
  void AddClient(std::string name, Engine::Rect rect);
  bool IsSwitchedOn() const { return m_DebugGUIClient && m_DebugGUIClient->IsEnabled(); }

  virtual std::string GetTitle() const = 0;
  virtual void DrawContents() = 0;
  // Null for the default skin.
  virtual const Engine::GuiSkin* GetSkin() { return nullptr; }

 private:
  void OnDebugGUI();

  std::shared_ptr<DebugOnGUIClient> m_DebugGUIClient;
  Engine::Rect m_WindowRect;
  float m_Scale = 1;
};

}  // namespace KippoDebug
