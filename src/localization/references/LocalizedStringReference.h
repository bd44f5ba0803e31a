#pragma once

#include <initializer_list>
#include <map>
#include <string>
#include <string_view>

#include "engine/assets/TextAsset.h"
#include "engine/core/Format.h"
#include "localization/LocalizedStringDictionary.h"
#include "localization/LookupLanguages.h"
#include "localization/references/LocalizedReferenceTo.h"

namespace KippoLocalization {

// A string table for each language. It gives the text of a key in the first language that has it:
//
//   m_Title->SetText(strings.GetString("Title.Text", "Welcome!"));
//   m_Count->SetText(strings.GetPluralStringFormat("Ducks.Text", "{0} ducks", count, {count}));
//
// Without a value to fall back on, a text that no table has reads as its key. That is logged, but never ends
// the caller, and neither does a wrong placeholder. Tables are loaded when they are first needed.
class LocalizedStringReference final : public LocalizedReferenceTo<Engine::TextAsset> {
 public:
  using FormatArguments = std::initializer_list<Engine::FormatArgument>;

  // Keys may begin with this, in any case. It is not part of the key in the table.
  static constexpr std::string_view ExternTag = "[extern].";
  static bool IsKeyExtern(std::string_view key);

  bool HasString(std::string_view key, const LookupLanguages& languages = {});

  std::string GetString(std::string_view key, const LookupLanguages& languages = {});
  std::string GetString(std::string_view key, std::string_view value, const LookupLanguages& languages = {});

  // These fill the placeholders of the text.
  std::string GetStringFormat(std::string_view key, FormatArguments arguments,
                              const LookupLanguages& languages = {});
  std::string GetStringFormat(std::string_view key, std::string_view value, FormatArguments arguments,
                              const LookupLanguages& languages = {});

  // These choose the plural form for the count.
  std::string GetPluralString(std::string_view key, int count, const LookupLanguages& languages = {});
  std::string GetPluralString(std::string_view key, std::string_view value, int count,
                              const LookupLanguages& languages = {});
  std::string GetPluralStringFormat(std::string_view key, int count, FormatArguments arguments,
                                    const LookupLanguages& languages = {});
  std::string GetPluralStringFormat(std::string_view key, std::string_view value, int count,
                                    FormatArguments arguments, const LookupLanguages& languages = {});

  // An empty one when the language's table lacks the key.
  LocalizedString GetLocalizedString(std::string_view key, const Language& language);
  // An empty one when there is no table, or when it is broken.
  LocalizedStringDictionary LoadLocalizedStringDictionary(const Language& language) const;
  // Forgets all tables; they are loaded again when they are needed.
  void Clear() { m_LanguageDictionary.clear(); }

 private:
  std::map<std::string, LocalizedStringDictionary> m_LanguageDictionary;
};

}  // namespace KippoLocalization
