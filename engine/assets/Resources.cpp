/*
 * Finds built-in assets by name, at once or in steps. Both ways pass the same candidates to
 * AssetLibrary::LoadFrom, so name and type are resolved alike.
 */
#include "engine/assets/Resources.h"

#include "engine/assets/AssetLoads.h"

namespace Engine::Resources {

Asset* Load(std::string_view name, const ClassInfo& type) {
  AssetLibrary& library = AssetLibrary::Get();
  return library.LoadFrom(library.GetBuiltIn(), library.GetBuiltIn()->FindResources(name), type);
}

std::shared_ptr<AssetLoad> LoadAsync(std::string_view name, const ClassInfo& type) {
  const AssetLibrary::Archive& builtIn = AssetLibrary::Get().GetBuiltIn();
  return QueuedAssetLoad::Start(builtIn, builtIn->FindResources(name), type, name);
}

}  // namespace Engine::Resources
