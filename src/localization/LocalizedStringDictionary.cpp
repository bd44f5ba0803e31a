/*
 * Fills a map from texts or a JSON table; both constructors go through Add, which applies the
 * rules for keys.
 */
#include "localization/LocalizedStringDictionary.h"

namespace KippoLocalization {

LocalizedStringDictionary::LocalizedStringDictionary(std::span<const LocalizedString> strings) {
  for (const LocalizedString& string : strings) Add(string);
}

LocalizedStringDictionary::LocalizedStringDictionary(const Engine::Json& table) {
  for (const Engine::Json& entry : table["localizedStrings"].Elements()) Add(LocalizedString(entry));
}

LocalizedString LocalizedStringDictionary::Get(const std::string& key) const {
  auto found = m_Strings.find(key);
  return found == m_Strings.end() ? LocalizedString() : found->second;
}

void LocalizedStringDictionary::Add(LocalizedString string) {
  // The map copies the key before the assignment empties the string; std::move by itself moves
  // nothing.
  if (!string.GetKey().empty()) m_Strings[string.GetKey()] = std::move(string);
}

}  // namespace KippoLocalization
