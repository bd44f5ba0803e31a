/*
 * Answers text requests from a list of string tables, with the caller's value as the fallback.
 * Each request goes through FindReference, which picks one table, and that table then does the
 * lookup itself. The format variants fill in the arguments last, after the text or its plural form
 * is chosen.
 */
#include "localization/LocalizationUtil.h"

#include <vector>

#include "engine/core/Log.h"
#include "engine/core/PerWorld.h"

namespace KippoLocalization {
namespace {

Engine::PerWorld<std::vector<Engine::AssetHandle<LocalizedStringReference>>> s_References;

// The table that has the key in one of the languages, or null.
LocalizedStringReference* FindReference(std::string_view key, const LookupLanguages& languages) {
  // Tables are asked in the order in which they were added. One that has the key only in a less
  // preferred language still wins over a later one that has it in the first.
  for (const auto& reference : *s_References)
    if (reference && reference->HasString(key, languages)) return reference.Get();
  Engine::Log::Warning(nullptr, "[LocalizationUtil] Could not get string for key: {0}", key);
  return nullptr;
}

}  // namespace

void LocalizationUtil::AddLocalizedStringReference(LocalizedStringReference& localizedStringReference) {
  s_References->push_back(&localizedStringReference);
}

std::string LocalizationUtil::GetString(std::string_view key, std::string_view value,
                                        const LookupLanguages& languages) {
  LocalizedStringReference* reference = FindReference(key, languages);
  return reference ? reference->GetString(key, value, languages) : std::string(value);
}

std::string LocalizationUtil::GetStringFormat(std::string_view key, std::string_view value,
                                              LocalizedStringReference::FormatArguments arguments,
                                              const LookupLanguages& languages) {
  // The fallback value is formatted too, so it needs the same placeholders as the translated
  // texts.
  return Engine::FormatList(GetString(key, value, languages), arguments);
}

// The count only selects the form; to show it, pass it in the arguments of GetPluralStringFormat
// as well. Without a table, the value comes back whatever the count is.
std::string LocalizationUtil::GetPluralString(std::string_view key, std::string_view value, int count,
                                              const LookupLanguages& languages) {
  LocalizedStringReference* reference = FindReference(key, languages);
  return reference ? reference->GetPluralString(key, value, count, languages) : std::string(value);
}

std::string LocalizationUtil::GetPluralStringFormat(std::string_view key, std::string_view value, int count,
                                                    LocalizedStringReference::FormatArguments arguments,
                                                    const LookupLanguages& languages) {
  return Engine::FormatList(GetPluralString(key, value, count, languages), arguments);
}

}  // namespace KippoLocalization
