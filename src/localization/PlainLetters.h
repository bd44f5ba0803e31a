#pragma once

#include "engine/scene/Component.h"

namespace KippoLocalization {

// Bold Japanese and Chinese letters are hard to read: for those who read them, all labels on the component's
// object and below it become plain.
void ApplyFontStyleFix(const Engine::Component& top);

}  // namespace KippoLocalization
