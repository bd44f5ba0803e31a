/*
 * Registers both option components; only iOSOptions has a field to declare.
 */
#include "biz/StoreOptions.h"

#include "engine/core/Fields.h"

void KippoBiz::iOSOptions::Declare(Engine::ClassBuilder& c) {
  c.Field("AppStoreId", &iOSOptions::AppStoreId);
}

ENGINE_CLASS(KippoBiz::KindleOptions)
ENGINE_CLASS(KippoBiz::iOSOptions)
