/*
 * Starts a load that fails in its first step with an error naming the system, so a caller can poll
 * it like any other adaptor.
 */
#include "content/bundles/adaptors/OnDemandResourcesAdaptor.h"

#include "engine/core/Log.h"
#include "engine/device/Device.h"

using namespace Engine;

namespace KippoCore::AssetBundles {

OnDemandResourcesAdaptor::OnDemandResourcesAdaptor(std::string assetBundleName, bool, const GetAssetTagFunc&)
    : AssetBundleAdaptorBase(std::move(assetBundleName)) {
  Require(GetAssetBundleName(), "assetBundleName");
  Start(Load());
}

FrameTask OnDemandResourcesAdaptor::Load() {
  Fail(Format("OnDemandResources is not available on the current platform: {0}",
              Device::GetProfile().SystemName));
  // The body awaits nothing, and this statement is what makes it a coroutine.
  co_return;
}

void OnDemandResourcesAdaptor::Dispose() {
  Log::Message(nullptr, "OnDemandResourcesAdaptor.Dispose()");
  AssetBundleAdaptorBase::Dispose();
}

}  // namespace KippoCore::AssetBundles
