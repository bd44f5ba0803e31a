#pragma once

#include <string>

namespace Engine {

// What the graphics card says of itself. All is empty as long as nothing was drawn.
struct GraphicsInfo {
  static GraphicsInfo Get();

  std::string Name, Vendor, Version;
  // How many it can draw into at once.
  int TargetCount = 0;
};

}  // namespace Engine
