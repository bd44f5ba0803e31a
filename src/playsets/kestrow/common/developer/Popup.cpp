#include "playsets/kestrow/common/developer/Popup.h"

using namespace Engine;

namespace Kestrow {

int Popup::Draw() {
  const GuiSkin& skin = Gui::GetSkin();
  GuiStyle list = skin.Button;
  list.Margin = 0;
  list.FixedHeight = 30;
  // Not `this`: that is also the address by which the dropdown keys the area of its list.
  Gui::Area area(&m_Rect, m_Rect);
  return m_Popup.Draw(m_Rect, {skin.Button, skin.Box, list});
}

}  // namespace Kestrow
