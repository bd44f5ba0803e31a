#pragma once

#include "devui/DevUIPage.h"

namespace KippoDebug {

// Draws a page over a group of objects as a table. Each can be switched off, and a tap on its row makes the
// debug camera follow it.
void DefaultDrawGroupPage(DevUIPage& page);

}  // namespace KippoDebug
