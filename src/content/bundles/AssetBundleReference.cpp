/*
 * Shares one opened bundle among its users and closes it when the last hold is gone. A table keeps
 * one reference for each name; the first request makes it and starts Load, which polls the adaptor
 * once a frame and then stores the bundle or an error. Retain and Release count the holds, apart
 * from the shared pointers, which only keep the object in memory. Autorelease gives a hold back in
 * the next frame, and at zero Dispose clears the table entry.
 */
#include "content/bundles/AssetBundleReference.h"

#include <stdexcept>

#include "content/bundles/AssetBundleLoader.h"
#include "content/bundles/AssetBundleMap.h"
#include "engine/core/Log.h"

using namespace Engine;

namespace KippoCore::AssetBundles {
namespace {
PerWorld<AssetBundleReference::AdaptorFactory> s_CreateAdaptor;
}

std::map<std::string, AssetBundleReference::Pointer>& AssetBundleReference::GetReferences() {
  static PerWorld<std::map<std::string, Pointer>> s_References;
  return *s_References;
}

void AssetBundleReference::SetCreateAdaptor(AdaptorFactory createAdaptor) {
  s_CreateAdaptor = std::move(createAdaptor);
}

// A factory that was set goes before the map. Load turns a null answer into an error text.
std::shared_ptr<IAssetBundleAdaptor> AssetBundleReference::CreateAdaptor(const std::string& assetBundleName) {
  try {
    if (*s_CreateAdaptor) return (*s_CreateAdaptor)(assetBundleName);
    return AssetBundleMap::GetInstance().CreateAdaptor(assetBundleName, false);
  } catch (...) {
    // Whoever waits for the bundle must hear of it.
    Log::CurrentException();
    return nullptr;
  }
}

AssetBundleReference::Pointer AssetBundleReference::FindReference(const std::string& assetBundleName) {
  if (assetBundleName.empty()) throw std::invalid_argument("assetBundleName");
  auto found = GetReferences().find(assetBundleName);
  if (found == GetReferences().end()) return nullptr;
  Pointer reference = found->second;
  // Lends the caller a hold until the next frame, so that there is time to call Retain before the
  // count can fall to zero.
  reference->Retain();
  reference->Autorelease();
  return reference;
}

AssetBundleReference::Pointer AssetBundleReference::FindOrCreateReference(
    const std::string& assetBundleName) {
  if (assetBundleName.empty()) throw std::invalid_argument("assetBundleName");
  if (!GetReferences().contains(assetBundleName)) {
    auto reference = std::make_shared<AssetBundleReference>(assetBundleName);
    reference->Start();
    GetReferences()[assetBundleName] = reference;
  }
  return FindReference(assetBundleName);
}

void AssetBundleReference::Start() {
  AssetBundleLoader* loader = AssetBundleLoader::GetInstance();
  if (!loader) return;
  // Set before the task starts, since Load clears it at its end.
  m_KeepWaiting = true;
  Retain();
  Autorelease();
  m_LoadTask = loader->StartTask(Load(shared_from_this()));
}

void AssetBundleReference::Autorelease() {
  if (AssetBundleLoader* loader = AssetBundleLoader::GetInstance())
    loader->StartTask(ReleaseInNextFrame(shared_from_this()));
}

// The pointer is taken by value, so the coroutine keeps the object in memory while it waits.
FrameTask AssetBundleReference::ReleaseInNextFrame(Pointer self) {
  co_await NextFrame();
  self->Release();
}

FrameTask AssetBundleReference::Load(Pointer self) {
  // The load keeps its own hold to its last line, so a user who lets go early does not dispose of
  // a bundle that is still opening.
  self->Retain();
  self->m_Adaptor = CreateAdaptor(self->m_AssetBundleName);
  if (self->m_Adaptor) {
    while (!self->m_Adaptor->IsDone()) {
      self->m_Progress = self->m_Adaptor->GetProgress();
      co_await NextFrame();
    }
    self->m_Error = self->m_Adaptor->GetError();
  } else {
    self->m_Error = Format("Could not create adaptor for asset bundle: {0}", self->m_AssetBundleName);
  }
  // After success the adaptor is kept until Dispose; after a failure it goes at once and the error
  // stays.
  if (self->m_Error.empty()) {
    self->m_AssetBundle = self->m_Adaptor->GetAssetBundle();
  } else if (self->m_Adaptor) {
    self->m_Adaptor->Dispose();
    self->m_Adaptor.reset();
  }
  // A failure shows as a progress of -1.
  self->m_Progress = self->m_Error.empty() ? 1 : -1;
  self->m_KeepWaiting = false;
  self->Release();
}

void AssetBundleReference::Release() {
  if (m_ReferenceCount > 0 && --m_ReferenceCount == 0) Dispose();
}

void AssetBundleReference::Dispose() {
  // The load task and the table may be the last to keep it.
  Pointer self = shared_from_this();
  m_ReferenceCount = Disposed;
  Log::Warning(nullptr, "AssetBundleReference.Dispose(): {0}", m_AssetBundleName);
  // Only an entry that is this very object is erased, not another reference under the same name.
  if (auto found = GetReferences().find(m_AssetBundleName);
      found != GetReferences().end() && found->second == self)
    GetReferences().erase(found);
  // The log line and the look-up above still need the name.
  m_AssetBundleName.clear();
  if (AssetBundleLoader* loader = AssetBundleLoader::GetInstance(); loader && m_LoadTask.IsRunning())
    loader->StopTask(m_LoadTask);
  m_AssetBundle.reset();
  if (m_Adaptor) m_Adaptor->Dispose();
  m_Adaptor.reset();
  m_Error.clear();
  m_KeepWaiting = false;
}

}  // namespace KippoCore::AssetBundles
