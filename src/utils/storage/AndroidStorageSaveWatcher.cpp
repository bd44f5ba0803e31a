#include "utils/storage/AndroidStorageSaveWatcher.h"

#include "content/PersistentComponent.h"

namespace KippoUtils {

AndroidStorageSaveWatcher* AndroidStorageSaveWatcher::GetInstance() {
  return KippoCore::GetPersistentComponent<AndroidStorageSaveWatcher>();
}

void AndroidStorageSaveWatcher::OnPause(bool isPaused) {
  if (isPaused) OnLeaving.Raise();
}

}  // namespace KippoUtils

ENGINE_CLASS(KippoUtils::AndroidStorageSaveWatcher)
