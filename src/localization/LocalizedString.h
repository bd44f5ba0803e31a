#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <vector>

#include "engine/core/Json.h"
#include "localization/Language.h"

namespace KippoLocalization {

// Says which of a language's plural forms goes with a count; -1 for none.
using PluralizationRule = std::function<int(float count)>;

// One text of a string table. Without a key, there is none.
class LocalizedString {
 public:
  LocalizedString() = default;
  LocalizedString(std::string key, std::vector<std::string> values)
      : m_Key(std::move(key)), m_Values(std::move(values)) {}
  // From an entry of a table: {"key": "Title.Text", "values": ["Hello"]}
  explicit LocalizedString(const Engine::Json& entry);

  const std::string& GetKey() const { return m_Key; }
  // The text itself, or its plural forms.
  const std::vector<std::string>& GetValues() const { return m_Values; }

  // Both are empty when there is no such text.
  std::string GetString() const;
  std::string GetPluralString(int count, const PluralizationRule& rule) const;

  // The rule of a language. One that has none never finds a form; this is logged once.
  static PluralizationRule GetPluralizationRule(const Language& language);
  // The rules are fixed: this always throws.
  static void SetPluralizationRule(const Language& language, const PluralizationRule& rule);
  // How many plural forms a text has in that language.
  static int GetPluralCount(const Language& language);
  static void SetPluralCount(const Language& language, int count);

  // What the rules are made of: whether the count is one of the values, and whether its last digit is.
  static bool CountEquals(float count, std::initializer_list<float> values);
  static bool CountEndsWith(float count, std::initializer_list<int> digits);

 private:
  std::string m_Key;
  std::vector<std::string> m_Values;
};

}  // namespace KippoLocalization
