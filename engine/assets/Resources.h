#pragma once

#include <memory>
#include <string_view>

#include "engine/assets/AssetBundle.h"
#include "engine/core/ClassInfo.h"

namespace Engine {

// The assets that are built into the app, known by name ("ProjectInfo", "Transitions/Fade").
namespace Resources {

// The live asset if there is one, else a newly loaded one; null when there is none of that name and type.
Asset* Load(std::string_view name, const ClassInfo& type);
std::shared_ptr<AssetLoad> LoadAsync(std::string_view name, const ClassInfo& type);

template <class T>
T* Load(std::string_view name) {
  return Cast<T>(Load(name, ClassInfo::Of<T>()));
}

}  // namespace Resources
}  // namespace Engine
