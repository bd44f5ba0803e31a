#pragma once

#include <memory>
#include <string>
#include <utility>

#include "content/bundles/AssetBundleReferenceBase.h"
#include "engine/core/PerWorld.h"

namespace KippoCore::AssetBundles {

// The base of a class of references that has one for each bundle name, and shares none with another class.
template <class Reference>
class SharedByName : public AssetBundleReferenceBase {
 public:
  using Pointer = std::shared_ptr<Reference>;

  // Starts to fetch the bundle when there is none of that name. Throws when the name is empty.
  static Pointer FindOrCreateReference(const std::string& assetBundleName) {
    if (Pointer found = FindReference(assetBundleName)) return found;
    GetOwnRegistry().Add(std::make_shared<Reference>(), assetBundleName);
    return FindReference(assetBundleName);
  }
  // Null when there is none of that name. Throws when the name is empty.
  static Pointer FindReference(const std::string& assetBundleName) {
    return std::static_pointer_cast<Reference>(GetOwnRegistry().Find(assetBundleName));
  }
  // Makes the adaptors from now on, in place of the bundle map.
  static void SetCreateAdaptor(AdaptorFactory createAdaptor) {
    GetOwnRegistry().CreateAdaptor = std::move(createAdaptor);
  }

  // Releases what the pointer holds, if anything, and empties it.
  static void ReleaseAndForget(Pointer& reference) {
    if (Pointer held = std::exchange(reference, nullptr)) held->Release();
  }

 private:
  static Registry& GetOwnRegistry() {
    static Engine::PerWorld<Registry> s_Registry;
    return *s_Registry;
  }
  Registry& GetRegistry() const final { return GetOwnRegistry(); }
};

}  // namespace KippoCore::AssetBundles
