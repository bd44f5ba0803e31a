/*
 * Builds the handler behind the static storage functions on first use and keeps one per world. The
 * key comes from the settings and the file name from a hash of the product identifier, so both
 * must be the same at each start for the file to be found and read.
 */
#include "utils/storage/AndroidStorage.h"

#include <memory>

#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "engine/core/PerWorld.h"
#include "platform/PlatformUtil.h"
#include "platform/ProductInfo.h"
#include "utils/storage/AndroidStorageSettings.h"
#include "utils/storage/MD5Hash.h"

using namespace Engine;

namespace KippoUtils {
namespace {

std::shared_ptr<AndroidStorageHandler> CreateHandler() {
  auto* settings = Resources::Load<AndroidStorageSettings>(AndroidStorageSettings::ResourceName);
  const auto* product = KippoPlatform::PlatformUtil::GetSettings<KippoPlatform::ProductInfo>();
  if (!settings || !product) {
    // With any other key, the file that is there would count as broken.
    Log::Error(nullptr, "[AndroidStorage] Could not load the settings. Using the preferences only.");
    return std::make_shared<AndroidStorageHandler>(AESHasher::Key(), "");
  }
  return std::make_shared<AndroidStorageHandler>(
      settings->DeriveKey(),
      Format(AndroidStorage::StorageFileNameFormat, MD5Hash::Hash(product->GetIdentifier())));
}

}  // namespace

AndroidStorageHandler& AndroidStorage::GetHandler() {
  static PerWorld<std::shared_ptr<AndroidStorageHandler>> s_StorageHandler;
  // Made only once, since the handler holds the loaded values and the pending save.
  if (!*s_StorageHandler) s_StorageHandler = CreateHandler();
  return **s_StorageHandler;
}

}  // namespace KippoUtils
