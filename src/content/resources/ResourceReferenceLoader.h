#pragma once

#include <memory>

#include "content/resources/IResourceReference.h"
#include "content/resources/ResourceReferenceLoaderRequest.h"
#include "engine/scene/Singleton.h"

namespace KippoCore::Resources {

// Loads the asset that a reference names, from its bundle or from those built into the app:
//
//   auto request = ResourceReferenceLoader::LoadAsync<Mesh>(m_Picture.Get());
//   co_await Until(*request);
//   if (request->GetError().empty()) m_Mesh = Cast<Mesh>(request->GetAsset());
//
// A failure never throws. A load goes on when its request is dropped. A scene object or a component can be
// asked for as well: then the asset is a template, and the answer its top object or that object's component.
class ResourceReferenceLoader final : public Engine::PersistentSingleton<ResourceReferenceLoader> {
 public:
  using Request = std::shared_ptr<ResourceReferenceLoaderRequest>;

  // Opens the asset's bundle when it is not open.
  static Request LoadAsync(const IResourceReference* reference, const Engine::ClassInfo& type);
  // Is done when it returns. The bundle must be open.
  static Request Load(const IResourceReference* reference, const Engine::ClassInfo& type);

  template <class T>
  static Request LoadAsync(const IResourceReference* reference) {
    return LoadAsync(reference, Engine::ClassInfo::Of<T>());
  }
  template <class T>
  static Request Load(const IResourceReference* reference) {
    return Load(reference, Engine::ClassInfo::Of<T>());
  }
};

}  // namespace KippoCore::Resources
