#pragma once

#include <string>

#include "engine/assets/AssetHandle.h"
#include "engine/assets/AssetStore.h"
#include "engine/core/PerWorld.h"

namespace KippoApp::Content {

// The record of one kind that holds the engine's settings as they were when the app started.
template <class T>
class DefaultRecord {
 public:
  T* Get() const { return m_Record->Get(); }
  void Set(T* record) { m_Record = record; }
  // Does nothing when there is one.
  void Create(const std::string& name) {
    if (Get()) return;
    Set(&Engine::AssetStore::Get().Create<T>(name));
    Get()->Pull();
  }

 private:
  Engine::PerWorld<Engine::AssetHandle<T>> m_Record{nullptr};
};

}  // namespace KippoApp::Content
