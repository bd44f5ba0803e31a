#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "engine/core/ClassInfo.h"
#include "engine/core/Object.h"

namespace Engine {

// A thing that scenes use but that is no part of them: a mesh, a sound, a template, a settings record. There
// is one live object for each identifier. An asset stays at least as long as an AssetHandle holds it.
class Asset : public Object {
 public:
  // 32 hex digits for an asset from a file; empty for one made at run time.
  const std::string& GetIdentifier() const { return m_Identifier; }
  void SetIdentifier(std::string identifier) { m_Identifier = std::move(identifier); }
  int GetUseCount() const { return m_UseCount; }
  Asset* GetOwningAsset() override { return this; }

  // Takes the bytes that belong to it: samples, meshes, text. They are gone after the call. False when they
  // are broken.
  virtual bool ReadData(std::span<const uint8_t>) { return false; }
  // Some assets are made of others, which files name by number: "#3" in its own fields. Null when there is
  // none.
  virtual Asset* GetPart(size_t /*index*/) { return nullptr; }
  // After all its fields were read, and those of the assets that it uses. Of assets that use each other in a
  // circle, one comes first.
  virtual void OnLoaded() {}

 protected:
  // Before it is freed. A template ends those to its parts as well.
  virtual void EndAllReferences() { EndReferences(); }

 private:
  friend class AssetStore;
  friend class AssetUse;

  std::string m_Identifier;
  int m_UseCount = 0;
};

// The class Template, for those who only name it.
const ClassInfo& GetTemplateClass();

}  // namespace Engine
