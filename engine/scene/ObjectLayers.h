#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Math.h"

namespace Engine {

// The names of the 32 object layers. Each layer has one: "Default", "Layer 1" ... "Layer 31", unless the
// built-in settings asset "ObjectLayers" names it otherwise.
class ObjectLayers final : public Asset {
 public:
  static void Declare(ClassBuilder& c);

  static std::string GetLayerName(int layer);
  // The layer of that name, or -1.
  static int Find(std::string_view name);
  // Names without a layer add nothing.
  static LayerMask GetMask(const std::vector<std::string>& names);

 private:
  std::vector<std::string> m_Names;
};

}  // namespace Engine
