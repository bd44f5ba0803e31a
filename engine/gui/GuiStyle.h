#pragma once

#include "engine/core/Math.h"
#include "engine/text/TextLayout.h"

namespace Engine {

// What a control of the developer's GUI looks like. Lengths are GUI units.
struct GuiStyle {
  static void Declare(ClassBuilder& c);

  float FontSize = 14;
  bool IsBold = false, IsItalic = false;
  // Only in a column, where the width is known beforehand.
  bool WrapsWords = false;
  TextAlignment Alignment = TextAlignment::Left;
  Color TextColor{};
  // The second is for a control that is held or switched on.
  Color Background{0, 0, 0, 0}, ActiveBackground{0, 0, 0, 0};
  // Between its edge and what it holds, and between it and its neighbours: on each side.
  Vector2 Padding{};
  float Margin = 0;
  // It is that high unless its text needs more.
  float FixedHeight = 0;
};

}  // namespace Engine
