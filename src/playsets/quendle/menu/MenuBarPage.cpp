/*
 * Passes the bar's frame step on to each dispenser of the page.
 */
#include "playsets/quendle/menu/MenuBarPage.h"

using namespace Engine;

namespace Quendle::MenuBar {

void MenuBarPage::UpdatePage() {
  for (MenuBarItemDispenser& dispenser : m_MenuBarItemDispensers) dispenser.UpdateDispenser();
}

}  // namespace Quendle::MenuBar

ENGINE_CLASS(Quendle::MenuBar::MenuBarPage)
