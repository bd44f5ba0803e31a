/*
 * Decides, by counting how often it is asked, whether a template may be handed out now.
 */
#include "playsets/quendle/menu/MenuBarItem.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle::MenuBar {

void MenuBarItem::Declare(ClassBuilder& c) {
  c.Field("Interval", &MenuBarItem::m_Interval);
  c.Field("IntervalStart", &MenuBarItem::m_IntervalStart);
  c.Field("UnlockCount", &MenuBarItem::m_UnlockCount);
}

bool MenuBarItem::IsValid(int count) {
  // Failed checks count too. With a start of 2 and an interval of 3, checks 2, 5 and 8 can pass.
  const int since = ++m_ValidityChecks - m_IntervalStart;
  return since >= 0 && (m_Interval == 0 ? since == 0 : since % m_Interval == 0) && count >= m_UnlockCount;
}

}  // namespace Quendle::MenuBar

ENGINE_CLASS(Quendle::MenuBar::MenuBarItem)
