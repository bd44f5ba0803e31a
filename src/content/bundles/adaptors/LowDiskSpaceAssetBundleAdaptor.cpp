/*
 * Wraps another adaptor and forwards the questions to it, with a disk test placed in front of the
 * polling. Callers poll IsDone, the one place where the test runs; when space is low it sets the
 * cancelled flag, and from then on IsDone is true and GetError gives the low-space error. The
 * wrapped adaptor may be null: the getters then give empty values and IsDone is true, so a waiting
 * caller does not hang.
 */
#include "content/bundles/adaptors/LowDiskSpaceAssetBundleAdaptor.h"

#include "engine/core/Log.h"
#include "engine/core/PerWorld.h"
#include "engine/frame/LoadHook.h"

using namespace Engine;

namespace KippoCore::AssetBundles {
namespace {

PerWorld<std::function<bool()>> s_IsDiskSpaceLow;
// GetAssetBundleName and GetError return references, so their empty answer needs a string that
// outlives the call.
const std::string s_None;

void Note(std::string_view event) {
  Log::Message(nullptr, "KippoCore.AssetBundles.LowDiskSpaceAssetBundleAdaptor-> {0}", event);
}

const LoadHook s_OnRuntimeSetCallback(LoadHook::AfterFirstScene, [] { Note("OnRuntimeSetCallback"); });

}  // namespace

void LowDiskSpaceAssetBundleAdaptor::SetIsDiskSpaceLow(std::function<bool()> isDiskSpaceLow) {
  s_IsDiskSpaceLow = std::move(isDiskSpaceLow);
}

LowDiskSpaceAssetBundleAdaptor::LowDiskSpaceAssetBundleAdaptor(std::shared_ptr<IAssetBundleAdaptor> adaptor)
    : m_Adaptor(std::move(adaptor)) {
  if (!m_Adaptor)
    Log::Warning(
        nullptr,
        "KippoCore.AssetBundles.LowDiskSpaceAssetBundleAdaptor-> adaptor instance passed to constructor is "
        "null.");
}

std::shared_ptr<AssetBundle> LowDiskSpaceAssetBundleAdaptor::GetAssetBundle() const {
  return m_Adaptor ? m_Adaptor->GetAssetBundle() : nullptr;
}
const std::string& LowDiskSpaceAssetBundleAdaptor::GetAssetBundleName() const {
  return m_Adaptor ? m_Adaptor->GetAssetBundleName() : s_None;
}
const std::string& LowDiskSpaceAssetBundleAdaptor::GetError() const {
  static const std::string lowDiskSpace = LowDiskSpaceError;
  if (!m_Adaptor) return s_None;
  return m_IsCancelled ? lowDiskSpace : m_Adaptor->GetError();
}
float LowDiskSpaceAssetBundleAdaptor::GetProgress() const { return m_Adaptor ? m_Adaptor->GetProgress() : 0; }

bool LowDiskSpaceAssetBundleAdaptor::IsDone() {
  // The function may be unset and must not be called then, hence the first test. The flag keeps
  // later polls from cancelling and logging again.
  if (*s_IsDiskSpaceLow && (*s_IsDiskSpaceLow)() && !m_IsCancelled) Cancel();
  return !m_Adaptor || m_IsCancelled || m_Adaptor->IsDone();
}

void LowDiskSpaceAssetBundleAdaptor::Cancel() {
  Note("Cancel");
  m_IsCancelled = true;
}

void LowDiskSpaceAssetBundleAdaptor::Dispose() {
  Note("Dispose");
  if (m_Adaptor) m_Adaptor->Dispose();
  // From here on the getters answer as for a null adaptor, and a second Dispose does nothing but
  // log.
  m_Adaptor.reset();
}

}  // namespace KippoCore::AssetBundles
