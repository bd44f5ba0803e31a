/*
 * Finds the resource that belongs to a language or locale. The two lists from the settings file
 * are paired by position in OnLoaded, and the lookups read only the resulting dictionary, so they
 * find nothing before it has run. The getters without arguments look up the current locale at each
 * call and so follow a change of it.
 */
#include "localization/references/LocalizedResourceReferenceBase.h"

#include <algorithm>

#include "content/resources/ResourceMap.h"

using KippoCore::Resources::ResourceMap;

namespace KippoLocalization {

void LocalizedResourceReferenceBase::Declare(Engine::ClassBuilder& c) {
  c.Field("Identifiers", &LocalizedResourceReferenceBase::m_Identifiers);
  c.Field("Guids", &LocalizedResourceReferenceBase::m_Guids);
}

std::vector<std::string> LocalizedResourceReferenceBase::GetDefaultIdentifiers() {
  std::vector<std::string> identifiers;
  for (const Language& language : Language::GetDefaultLanguages())
    identifiers.push_back(language.GetIdentifier());
  return identifiers;
}

void LocalizedResourceReferenceBase::OnLoaded() {
  m_Dictionary.clear();
  // GetGuids keeps an empty entry for a missing resource, so one index fits all three lists.
  // Entries beyond the shorter list are ignored, and the last of a repeated identifier counts.
  std::vector<std::string> guids = GetGuids();
  for (size_t i = 0; i < std::min(m_Identifiers.size(), guids.size()); ++i)
    m_Dictionary[m_Identifiers[i]] = {m_Identifiers[i], guids[i], m_Guids[i]};
}

std::vector<std::string> LocalizedResourceReferenceBase::GetGuids() const {
  std::vector<std::string> guids;
  for (const auto& reference : m_Guids) guids.push_back(reference ? reference->GetGuid() : "");
  return guids;
}

LocalizedResourceReferenceBase::Info LocalizedResourceReferenceBase::GetInfo(
    std::string_view identifier) const {
  auto found = m_Dictionary.find(identifier);
  return found == m_Dictionary.end() ? Info() : found->second;
}

LocalizedResourceReferenceBase::Info LocalizedResourceReferenceBase::GetInfo(const Locale& locale) const {
  Info info;
  for (const Language& language : locale.GetPreferredLanguages()) {
    info = GetInfo(language);
    // A listed language without a resource is passed over: with "pt-BR", "pt", "en" and a picture
    // only for "en", that one is taken. If none is valid, the last info looked at is returned, so
    // check IsValid.
    if (info.IsValid()) break;
  }
  return info;
}

std::string LocalizedResourceReferenceBase::GetGuid() const { return GetInfo(Locale::GetCurrent()).Guid; }

std::string LocalizedResourceReferenceBase::GetAssetBundleName() const {
  return ResourceMap::GetAssetBundleName(GetGuid());
}
std::string LocalizedResourceReferenceBase::GetAssetPath() const {
  return ResourceMap::GetAssetPath(GetGuid());
}
std::string LocalizedResourceReferenceBase::GetResourcePath() const {
  return ResourceMap::GetResourcePath(GetGuid());
}

}  // namespace KippoLocalization
