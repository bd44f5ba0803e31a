#pragma once

#include <string>
#include <string_view>

#include "localization/references/LocalizedStringReference.h"

namespace KippoLocalization {

// Finds texts in all string tables that were added. The first one that has the key answers; see there.
class LocalizationUtil {
 public:
  // It stays loaded from now on.
  static void AddLocalizedStringReference(LocalizedStringReference& localizedStringReference);

  static std::string GetString(std::string_view key, std::string_view value,
                               const LookupLanguages& languages = {});
  static std::string GetStringFormat(std::string_view key, std::string_view value,
                                     LocalizedStringReference::FormatArguments arguments,
                                     const LookupLanguages& languages = {});
  static std::string GetPluralString(std::string_view key, std::string_view value, int count,
                                     const LookupLanguages& languages = {});
  static std::string GetPluralStringFormat(std::string_view key, std::string_view value, int count,
                                           LocalizedStringReference::FormatArguments arguments,
                                           const LookupLanguages& languages = {});
};

}  // namespace KippoLocalization
