#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "content/resources/ResourceReference.h"
#include "localization/Locale.h"

namespace KippoLocalization {

// Names one resource for each language, and stands for the one that the current locale asks for. In a
// settings file, each language has its resource at the same place of the other list:
//
//   Type: KippoLocalization.LocalizedMeshReference
//   Identifiers: [en, pt-BR]
//   Guids: [pictures/title/welcome-en.svg, pictures/title/welcome-pt-BR.svg]
class LocalizedResourceReferenceBase : public Engine::Asset,
                                       public virtual KippoCore::Resources::IResourceReference {
 public:
  using ResourceReference = KippoCore::Resources::ResourceReference;

  struct Info {
    bool IsValid() const { return !Identifier.empty() && !Guid.empty(); }

    // Of the language.
    std::string Identifier;
    // Of the resource.
    std::string Guid;
    Engine::AssetHandle<ResourceReference> Reference;
  };

  static void Declare(Engine::ClassBuilder& c);

  std::vector<std::string> GetIdentifiers() const { return m_Identifiers; }
  // As in the file; empty for a language without a resource.
  std::vector<std::string> GetGuids() const;

  // Empty for a language that is not listed.
  Info GetInfo(std::string_view identifier) const;
  Info GetInfo(const Language& language) const { return GetInfo(language.GetIdentifier()); }
  // Of the first preferred language that has a resource.
  Info GetInfo(const Locale& locale) const;
  // For the identifier of a language, a Language or a Locale. Null when there is no resource.
  template <class Key>
  ResourceReference* GetResourceReference(const Key& language) const {
    return GetResourceReference(GetInfo(language));
  }
  ResourceReference* GetResourceReference(const Info& info) const { return info.Reference.Get(); }

  // These are about the resource for the current locale.
  std::string GetGuid() const override;
  std::string GetAssetBundleName() const override;
  std::string GetAssetPath() const override;
  std::string GetResourcePath() const override;

  // The class of the resources.
  virtual const Engine::ClassInfo& GetResourceType() const = 0;

  void OnLoaded() override;

 private:
  std::vector<std::string> m_Identifiers = GetDefaultIdentifiers();
  std::vector<Engine::AssetHandle<ResourceReference>> m_Guids{m_Identifiers.size()};
  std::map<std::string, Info, std::less<>> m_Dictionary;

  static std::vector<std::string> GetDefaultIdentifiers();
};

}  // namespace KippoLocalization
