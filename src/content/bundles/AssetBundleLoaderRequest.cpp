/*
 * Takes a hold on the shared reference when made and gives it up in Dispose.
 */
#include "content/bundles/AssetBundleLoaderRequest.h"

namespace KippoCore::AssetBundles {

AssetBundleLoaderRequest::AssetBundleLoaderRequest(const std::string& assetBundleName)
    : m_Reference(AssetBundleReference::FindOrCreateReference(assetBundleName)) {
  // The hold from the look-up lasts only until the next frame.
  m_Reference->Retain();
}

void AssetBundleLoaderRequest::Dispose() { AssetBundleReference::ReleaseAndForget(m_Reference); }

}  // namespace KippoCore::AssetBundles
