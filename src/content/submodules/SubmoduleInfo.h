#pragma once

#include <string>

#include "engine/assets/Asset.h"

namespace KippoCore::Submodules {

// Marks a module. Each module has one empty subclass, in its own namespace, and each playset's descriptor is
// one:
//
//   class SubmoduleInfo final : public KippoCore::Submodules::SubmoduleInfo {};
//
// The submodule map tells by the class of the mark what the module is called and where its content lies.
class SubmoduleInfo : public Engine::Asset {
 public:
  ~SubmoduleInfo() override = 0;

  // Empty for a module that is not in the map.
  std::string GetSubmoduleName() const;
  std::string GetSubmodulePath() const;
};

}  // namespace KippoCore::Submodules
