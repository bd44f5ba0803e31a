#include "utils/storage/AndroidStorageSaveWatcher.h"

namespace KippoUtils {

void AndroidStorageSaveWatcher::OnPause(bool isPaused) {
  if (isPaused) OnLeaving.Raise();
}

}  // namespace KippoUtils

ENGINE_CLASS(KippoUtils::AndroidStorageSaveWatcher)
