#pragma once

#include "engine/core/Fields.h"

namespace KippoDebug {

// The half of the screen that the console's window is docked to.
enum class WindowLocation { Top = 0, Bottom = 1, Left = 2, Right = 3 };

}  // namespace KippoDebug

template <>
struct Engine::EnumNames<KippoDebug::WindowLocation> {
  using Location = KippoDebug::WindowLocation;
  static constexpr std::pair<std::string_view, Location> Values[] = {{"Top", Location::Top},
                                                                     {"Bottom", Location::Bottom},
                                                                     {"Left", Location::Left},
                                                                     {"Right", Location::Right}};
};
