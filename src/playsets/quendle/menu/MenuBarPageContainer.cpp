/*
 * Passes a frame step on to the pages. MenuBar::UpdateMenuBar already steps them, so using both
 * would update them twice.
 */
#include "playsets/quendle/menu/MenuBarPageContainer.h"

namespace Quendle::MenuBar {

void MenuBarPageContainer::UpdateContainer() {
  for (MenuBarPage& page : m_Pages) page.UpdatePage();
}

}  // namespace Quendle::MenuBar

ENGINE_CLASS(Quendle::MenuBar::MenuBarPageContainer)
