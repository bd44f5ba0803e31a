#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/assets/AssetStore.h"

namespace KippoEngine {

// For fields that hold a small asset: files give either the path of its own file, or its fields in place.
template <class T>
struct InlineAssetField : Engine::PlainFieldKind<Engine::AssetHandle<T>> {
  static void Read(const Engine::Json& json, Engine::AssetHandle<T>& value, Engine::FieldReader& reader) {
    if (json.IsObject()) {
      value = &Engine::AssetStore::Get().Create<T>();
      Engine::ReadFields(value->GetClass()->GetFields(), static_cast<Engine::Object*>(value.Get()), json,
                         reader);
    } else if (json.IsText()) {
      value = Engine::Cast<T>(reader.FindAsset(json.AsText(), Engine::ClassInfo::Of<T>()));
    } else {
      value = nullptr;
      if (!json.IsNull()) reader.Fail("asset or record expected");
    }
  }
};

}  // namespace KippoEngine
