#pragma once

#include <string>

#include "content/resources/IResourceReferenceAdaptor.h"
#include "engine/assets/AssetHandle.h"

namespace KippoCore::Resources {

// The common part of the adaptors that load something. Scene objects and components are loaded as the
// template whose top they are.
class LoadingAdaptor : public virtual IResourceReferenceAdaptor {
 public:
  Engine::Object* GetAsset() const override { return m_Asset.Get(); }
  const std::string& GetError() const override { return m_Error; }
  bool IsDone() override { return !m_KeepWaiting; }

 protected:
  explicit LoadingAdaptor(const Engine::ClassInfo& type) : m_Type(type) {}

  // What has to be loaded.
  const Engine::ClassInfo& GetFileType() const;
  // Takes what was asked for from the loaded asset, which may be null. False when it is not there.
  bool TakeAsset(Engine::Asset* loaded);

  const Engine::ClassInfo& m_Type;
  Engine::AssetHandle<Engine::Object> m_Asset;
  std::string m_Error;
  bool m_KeepWaiting = false;
};

}  // namespace KippoCore::Resources
