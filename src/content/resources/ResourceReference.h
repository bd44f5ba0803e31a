#pragma once

#include <string>

#include "content/resources/IResourceReference.h"
#include "engine/assets/AssetHandle.h"

namespace KippoCore::Resources {

// Names one asset, which the resource map finds.
//
// As a field it is an AssetHandle<ResourceReference>, written as the path of the asset's file:
// `Picture: pictures/title/sun.svg`. Reading it does not load the asset; see ResourceReferenceLoader.
class ResourceReference : public Engine::Asset, public virtual IResourceReference {
 public:
  static void Declare(Engine::ClassBuilder& c);
  static Engine::AssetHandle<ResourceReference> Create(std::string guid);

  std::string GetGuid() const override { return m_Guid; }
  void SetGuid(std::string guid) { m_Guid = std::move(guid); }
  std::string GetAssetBundleName() const override;
  std::string GetAssetPath() const override;
  std::string GetResourcePath() const override;

 private:
  std::string m_Guid;
};

}  // namespace KippoCore::Resources

template <>
struct Engine::FieldKind<Engine::AssetHandle<KippoCore::Resources::ResourceReference>>
    : Engine::PlainFieldKind<Engine::AssetHandle<KippoCore::Resources::ResourceReference>> {
  static void Read(const Json& json, AssetHandle<KippoCore::Resources::ResourceReference>& value,
                   FieldReader& reader);
};
