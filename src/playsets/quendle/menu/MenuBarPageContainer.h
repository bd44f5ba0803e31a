#pragma once

#include "playsets/quendle/menu/MenuBarPage.h"

namespace Quendle::MenuBar {

// The object above the pages, which the bar moves to scroll them.
class MenuBarPageContainer final : public Engine::Component {
 public:
  Moveable& GetMoveable() const { return *m_Moveable; }
  // Once a frame, for a bar that does not step its pages itself.
  void UpdateContainer();

 private:
  Engine::AllInChildren<MenuBarPage> m_Pages{this};
  Engine::InChildren<Moveable> m_Moveable{this};
};

}  // namespace Quendle::MenuBar
