#pragma once

#include "playsets/quendle/menu/MenuBarItemDispenser.h"

namespace Quendle::MenuBar {

// Some dispensers side by side, around its object. The bar comes to rest with a page in its middle.
class MenuBarPage final : public Engine::Component {
 public:
  Moveable& GetMoveable() const { return *m_Moveable; }
  const Engine::AllInChildren<MenuBarItemDispenser>& GetDispensers() const { return m_MenuBarItemDispensers; }

  void UpdatePage();

 private:
  Engine::AllInChildren<MenuBarItemDispenser> m_MenuBarItemDispensers{this};
  Engine::OnSelf<Moveable> m_Moveable{this};
};

}  // namespace Quendle::MenuBar
