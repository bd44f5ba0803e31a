/*
 * Gets an asset out of a named bundle and leaves the asset or an error text in the fields of
 * LoadingAdaptor. Start chooses between two paths: LoadAsync has the bundle opened and waits for
 * it and then for the asset, while Load uses a bundle that is open already. Both pass what they
 * loaded to Take, or call FailWithoutBundle when there is no bundle.
 */
#include "content/resources/AssetBundleAdaptor.h"

#include <stdexcept>

#include "content/bundles/AssetBundleLoader.h"
#include "content/resources/ResourceReferenceLoader.h"
#include "engine/core/Log.h"

using namespace Engine;
using KippoCore::AssetBundles::AssetBundleLoader;
using KippoCore::AssetBundles::AssetBundleLoaderRequest;
using KippoCore::AssetBundles::AssetBundleReference;

namespace KippoCore::Resources {

AssetBundleAdaptor::AssetBundleAdaptor(const IResourceReference& reference, const ClassInfo& type)
    : LoadingAdaptor(type),
      m_AssetBundleName(reference.GetAssetBundleName()),
      m_AssetPath(reference.GetAssetPath()) {
  if (m_AssetBundleName.empty())
    throw std::invalid_argument("resourceReference.AssetBundleName cannot be null.");
}

std::shared_ptr<AssetBundleAdaptor> AssetBundleAdaptor::Start(const IResourceReference& reference,
                                                              const ClassInfo& type, bool isAsync) {
  // The constructor is private, so std::make_shared could not call it.
  std::shared_ptr<AssetBundleAdaptor> adaptor(new AssetBundleAdaptor(reference, type));
  ResourceReferenceLoader* loader = ResourceReferenceLoader::GetInstance();
  if (loader && isAsync)
    loader->StartTask(LoadAsync(adaptor));
  else if (loader)
    adaptor->Load();
  return adaptor;
}

// The shared pointer held by the coroutine keeps the adaptor alive until the load ends, even when
// the caller has dropped its request.
FrameTask AssetBundleAdaptor::LoadAsync(std::shared_ptr<AssetBundleAdaptor> self) {
  // Must be set before the first wait: the flag starts as false, which IsDone reports as done.
  self->m_KeepWaiting = true;
  std::shared_ptr<AssetBundleLoaderRequest> request = AssetBundleLoader::LoadAsync(self->m_AssetBundleName);
  co_await Until(*request);
  if (!request->GetError().empty()) {
    self->m_Error = request->GetError();
    Log::Error(nullptr, "Failed to load AssetBundle {0}: {1}", self->m_AssetBundleName, self->m_Error);
  } else if (AssetBundle* bundle = request->GetAssetBundle()) {
    // Asks for the file's type, not m_Type: a component is stored inside a template, and Take
    // picks it out afterwards.
    std::shared_ptr<AssetLoad> load = bundle->LoadAsync(self->m_AssetPath, self->GetFileType());
    co_await Until(*load);
    self->Take(load->GetAsset());
  } else {
    self->FailWithoutBundle();
  }
  // Comes last, because a waiter may read the asset and the error as soon as IsDone is true.
  self->m_KeepWaiting = false;
}

// Leaves m_KeepWaiting false, so the adaptor is done as soon as Start returns it.
void AssetBundleAdaptor::Load() {
  std::shared_ptr<AssetBundleReference> reference = AssetBundleReference::FindReference(m_AssetBundleName);
  // The bundle may still be opening.
  if (AssetBundle* bundle = reference ? reference->GetAssetBundle() : nullptr)
    Take(bundle->Load(m_AssetPath, GetFileType()));
  else
    FailWithoutBundle();
}

// TakeAsset refuses a null asset as well as one of the wrong type, so the message gives the path
// and the type too.
void AssetBundleAdaptor::Take(Asset* loaded) {
  if (TakeAsset(loaded)) return;
  m_Error = Format(
      "Could not load asset from asset bundle: asset bundle name = {0}, asset path = {1}, asset type = {2}",
      m_AssetBundleName, m_AssetPath, m_Type.GetShortName());
  Log::Error(nullptr, "{0}", m_Error);
}

void AssetBundleAdaptor::FailWithoutBundle() {
  m_Error = Format("Could not load asset from asset bundle: asset bundle not loaded: {0}", m_AssetBundleName);
}

}  // namespace KippoCore::Resources
