/*
 * Stores nothing but an identifier and asks ResourceMap for the bundle name and the paths at each
 * call, so no copy of them can go stale here. Reading a field turns what is written there into an
 * identifier and wraps that in a new reference.
 */
#include "content/resources/ResourceReference.h"

#include "content/IdentifierField.h"
#include "content/resources/ResourceMap.h"
#include "engine/assets/AssetStore.h"

using namespace Engine;

namespace KippoCore::Resources {

void ResourceReference::Declare(ClassBuilder& c) { c.Field("Guid", &ResourceReference::m_Guid); }

AssetHandle<ResourceReference> ResourceReference::Create(std::string guid) {
  ResourceReference& reference = AssetStore::Get().Create<ResourceReference>();
  reference.SetGuid(std::move(guid));
  return &reference;
}

// These three throw when the app has no resource map, even for an empty identifier.
std::string ResourceReference::GetAssetBundleName() const { return ResourceMap::GetAssetBundleName(m_Guid); }
std::string ResourceReference::GetAssetPath() const { return ResourceMap::GetAssetPath(m_Guid); }
std::string ResourceReference::GetResourcePath() const { return ResourceMap::GetResourcePath(m_Guid); }

}  // namespace KippoCore::Resources

using KippoCore::Resources::ResourceReference;

void FieldKind<AssetHandle<ResourceReference>>::Read(const Json& json, AssetHandle<ResourceReference>& value,
                                                     FieldReader& reader) {
  std::string guid =
      KippoCore::ReadIdentifier(json, reader, "asset", &KippoCore::Resources::ResourceMap::Contains);
  // A field without an identifier becomes a null handle, so code that uses such a field has to
  // test it first.
  value = guid.empty() ? nullptr : ResourceReference::Create(std::move(guid));
}

ENGINE_CLASS(KippoCore::Resources::ResourceReference)
