#pragma once

#include <span>
#include <string>
#include <string_view>
#include <unordered_map>

#include "localization/LocalizedString.h"

namespace KippoLocalization {

// The texts of one language by their keys. Texts without a key are left out, and the last of several with the
// same key counts.
class LocalizedStringDictionary {
 public:
  LocalizedStringDictionary() = default;
  explicit LocalizedStringDictionary(std::span<const LocalizedString> strings);
  // From a string table: {"localizedStrings": [...]}
  explicit LocalizedStringDictionary(const Engine::Json& table);

  // An empty one when there is none.
  LocalizedString Get(const std::string& key) const;

 private:
  void Add(LocalizedString string);

  std::unordered_map<std::string, LocalizedString> m_Strings;
};

}  // namespace KippoLocalization
