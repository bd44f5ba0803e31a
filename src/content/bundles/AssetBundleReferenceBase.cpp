/*
 * Shares one fetched bundle among its holders by counting them, and closes it when the count falls
 * to zero. Registry::Add names a new reference and calls Start, which runs Load as a task; Load
 * polls the adaptor once a frame and then stores either the bundle or an error. Dispose undoes
 * this and marks the count, so that holds still to be dropped have no effect.
 */
#include "content/bundles/AssetBundleReferenceBase.h"

#include <stdexcept>

#include "content/bundles/AssetBundleLoader.h"
#include "content/bundles/AssetBundleMap.h"
#include "engine/core/Log.h"

using namespace Engine;

namespace KippoCore::AssetBundles {

AssetBundleReferenceBase::BasePointer AssetBundleReferenceBase::Registry::Find(
    const std::string& assetBundleName) const {
  if (assetBundleName.empty()) throw std::invalid_argument("assetBundleName");
  auto found = References.find(assetBundleName);
  if (found == References.end()) return nullptr;
  BasePointer reference = found->second;
  reference->Retain();
  reference->Autorelease();
  return reference;
}

void AssetBundleReferenceBase::Registry::Add(const BasePointer& reference,
                                             const std::string& assetBundleName) {
  // The name must be set before Start, because Load hands it to the adaptor factory.
  reference->m_AssetBundleName = assetBundleName;
  reference->Start();
  References[assetBundleName] = reference;
}

std::shared_ptr<IAssetBundleAdaptor> AssetBundleReferenceBase::CreateAdaptor() const {
  try {
    // A factory set in the registry goes before the bundle map. A throw from either becomes null,
    // which Load turns into an error text.
    if (const AdaptorFactory& create = GetRegistry().CreateAdaptor) return create(m_AssetBundleName);
    return AssetBundleMap::GetInstance().CreateAdaptor(m_AssetBundleName, false);
  } catch (...) {
    // Whoever waits for the bundle must hear of it.
    Log::CurrentException();
    return nullptr;
  }
}

void AssetBundleReferenceBase::Start() {
  AssetBundleLoader* loader = AssetBundleLoader::GetInstance();
  if (!loader) return;
  m_KeepWaiting = true;
  // Keeps the reference open beyond a Load that ends in its first step: the count then goes 1, 2,
  // 1 instead of 1, 0, which would close it before the caller could retain it.
  Retain();
  Autorelease();
  m_LoadTask = loader->StartTask(Load(shared_from_this()));
}

void AssetBundleReferenceBase::Autorelease() {
  if (AssetBundleLoader* loader = AssetBundleLoader::GetInstance())
    loader->StartTask(ReleaseInNextFrame(shared_from_this()));
}

FrameTask AssetBundleReferenceBase::ReleaseInNextFrame(BasePointer self) {
  co_await NextFrame();
  self->Release();
}

FrameTask AssetBundleReferenceBase::Load(BasePointer self) {
  self->Retain();
  self->m_Adaptor = self->CreateAdaptor();
  if (self->m_Adaptor) {
    while (!self->m_Adaptor->IsDone()) {
      self->m_Progress = self->m_Adaptor->GetProgress();
      co_await NextFrame();
    }
    self->m_Error = self->m_Adaptor->GetError();
  } else {
    self->m_Error = Format("Could not create adaptor for asset bundle: {0}", self->m_AssetBundleName);
  }
  if (self->m_Error.empty()) {
    self->m_AssetBundle = self->m_Adaptor->GetAssetBundle();
  } else if (self->m_Adaptor) {
    self->m_Adaptor->Dispose();
    self->m_Adaptor.reset();
  }
  self->m_Progress = self->m_Error.empty() ? 1 : -1;
  self->m_KeepWaiting = false;
  // Comes last, because without another holder it calls Dispose, which clears the bundle and the
  // error just stored.
  self->Release();
}

void AssetBundleReferenceBase::Release() {
  if (m_ReferenceCount > 0 && --m_ReferenceCount == 0) Dispose();
}

void AssetBundleReferenceBase::Dispose() {
  // The load task and the table may be the last to keep it.
  BasePointer self = shared_from_this();
  // At -1 the test in Release fails, so a later Release cannot dispose a second time.
  m_ReferenceCount = Disposed;
  Log::Warning(nullptr, "{0}.Dispose(): {1}", GetClassName(), m_AssetBundleName);
  auto& references = GetRegistry().References;
  // Looks itself up by name, so this must come before the name is cleared. Another reference under
  // that name is left in place.
  if (auto found = references.find(m_AssetBundleName); found != references.end() && found->second == self)
    references.erase(found);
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
