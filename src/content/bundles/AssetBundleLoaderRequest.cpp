#include "content/bundles/AssetBundleLoaderRequest.h"

namespace KippoCore::AssetBundles {

AssetBundleLoaderRequest::AssetBundleLoaderRequest(const std::string& assetBundleName)
    : m_Reference(AssetBundleReference::FindOrCreateReference(assetBundleName)) {
  m_Reference->Retain();
}

void AssetBundleLoaderRequest::Dispose() {
  if (std::shared_ptr<AssetBundleReference> reference = std::exchange(m_Reference, nullptr))
    reference->Release();
}

}  // namespace KippoCore::AssetBundles
