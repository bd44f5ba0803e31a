#include "utils/storage/KeychainStoreUtil.h"

ENGINE_CLASS(KippoUtils::KeychainStoreUtil)
