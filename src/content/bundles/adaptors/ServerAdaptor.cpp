/*
 * Builds the bundle's address from the options and polls the download once a frame until it ends,
 * then reports its bundle or its error through the base class.
 */
#include "content/bundles/adaptors/ServerAdaptor.h"

#include "engine/net/BundleDownload.h"

using namespace Engine;

namespace KippoCore::AssetBundles {

// The names "a" and "a.zip" both give an address that ends in "/a.zip".
std::string ServerAdaptorOptions::GetAssetBundleUrl(const std::string& assetBundleName) const {
  // The names that the content builder gives have the extension already.
  return Url + "/" + Token + "/" + assetBundleName + (assetBundleName.ends_with(".zip") ? "" : ".zip");
}

ServerAdaptor::ServerAdaptor(std::string assetBundleName, const ServerAdaptorOptions& options)
    : AssetBundleAdaptorBase(std::move(assetBundleName)) {
  Require(GetAssetBundleName(), "assetBundleName");
  Require(options.Token, "options.Token");
  Require(options.Url, "options.Url");
  Start(Load(options.GetAssetBundleUrl(GetAssetBundleName())));
}

// The url is taken by value: the constructor passes a temporary, and a reference to it would
// dangle once the task waits for a frame.
FrameTask ServerAdaptor::Load(std::string url) {
  std::unique_ptr<BundleDownload> download = BundleDownload::Uncached(url);
  while (!Follow(*download)) co_await NextFrame();
  if (download->GetError().empty())
    Succeed(download->TakeBundle());
  else
    Fail(download->GetError());
}

}  // namespace KippoCore::AssetBundles
