#pragma once

#include <memory>

#include "localization/references/LocalizedResourceReferenceBase.h"
#include "localization/references/LocalizedResourceReferenceLoaderRequest.h"

namespace KippoLocalization {

// Loads the resource for a language, which is a T. Load is done when it returns, if the resource is built in
// or its bundle is open; LoadAsync opens the bundle:
//
//   auto request = m_Title->LoadAsync();
//   co_await Until(*request);
//   if (request->GetAsset()) Clone(*request->GetAsset(), &GetSceneObject());
//
// Both take the identifier of a language, a Language or a Locale; without one, the current locale decides.
template <class T>
class LocalizedReferenceTo : public LocalizedResourceReferenceBase {
 public:
  using Request = std::shared_ptr<LocalizedResourceReferenceLoaderRequest<T>>;

  Request Load() const { return Load(Locale::GetCurrent()); }
  Request LoadAsync() const { return LoadAsync(Locale::GetCurrent()); }

  template <class Key>
  Request Load(const Key& language) const {
    return MakeRequest(Loader::Load(GetResourceReference(language), GetResourceType()));
  }
  template <class Key>
  Request LoadAsync(const Key& language) const {
    return MakeRequest(Loader::LoadAsync(GetResourceReference(language), GetResourceType()));
  }

  const Engine::ClassInfo& GetResourceType() const override { return Engine::ClassInfo::Of<T>(); }

 private:
  using Loader = KippoCore::Resources::ResourceReferenceLoader;

  static Request MakeRequest(Loader::Request request) {
    return std::make_shared<LocalizedResourceReferenceLoaderRequest<T>>(std::move(request));
  }
};

}  // namespace KippoLocalization
