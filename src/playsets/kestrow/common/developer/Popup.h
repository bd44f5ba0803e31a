#pragma once

#include "devui/Popup.h"
#include "engine/gui/Gui.h"

namespace Kestrow {

// A dropdown with all values of an enumeration, at a fixed place of the developer's GUI.
class Popup {
 public:
  template <class E>
  Popup(E selected, Engine::Rect rect) : m_Popup(KippoDebug::Popup::Create<E>()), m_Rect(rect) {
    m_Popup.SetSelectedIndex(static_cast<int>(selected));
  }

  int GetSelectedIndex() const { return m_Popup.GetSelectedIndex(); }
  Engine::Rect GetRect() const { return m_Rect; }

  // Call it from Gui::OnDraw. Answers the selected index.
  int Draw();

 private:
  KippoDebug::Popup m_Popup;
  Engine::Rect m_Rect;
};

}  // namespace Kestrow
