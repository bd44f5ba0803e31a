/*
 * Turns a locale's languages into a finished search list, and holds the current locale. Both
 * constructors with arguments pass their list through NormalizePreferredLanguages, so a locale
 * built by them has at least one language and never equals the default one. GetCurrent relies on
 * this: while it finds the default locale, it asks the LocaleProvider.
 */
#include "localization/Locale.h"

#include <algorithm>

#include "localization/LocaleProvider.h"

namespace KippoLocalization {
namespace {

std::shared_ptr<const std::vector<Language>> NormalizePreferredLanguages(
    const Data& data, const std::vector<Language>& languages) {
  std::vector<std::string> identifiers;
  for (const Language& language : languages) identifiers.push_back(language.GetIdentifier());
  if (identifiers.empty()) identifiers.push_back(data.GetIdentifier());
  auto isListed = [&](const std::string& identifier) {
    return std::ranges::find(identifiers, identifier) != identifiers.end();
  };
  // The list grows while it is walked: an inserted parent is visited next, so its own parent can
  // follow it. "pt-BR", "de" becomes "pt-BR", "pt", "de". A parent that is already listed keeps
  // its place.
  for (size_t i = 0; i < identifiers.size(); ++i) {
    std::string parent = Data::GetParentIdentifier(identifiers[i]);
    if (!parent.empty() && !isListed(parent))
      identifiers.insert(identifiers.begin() + static_cast<std::ptrdiff_t>(i) + 1, parent);
  }
  identifiers.emplace_back("en");

  // English may now be listed twice; the first place of each identifier counts.
  auto result = std::make_shared<std::vector<Language>>();
  for (const std::string& identifier : identifiers)
    if (std::ranges::find(*result, identifier, &Language::GetIdentifier) == result->end())
      result->emplace_back(identifier);
  return result;
}

}  // namespace

Engine::PerWorld<Locale> Locale::s_Current;

Locale::Locale(std::string_view identifier, const std::vector<Language>& preferredLanguages)
    : Data(identifier), m_PreferredLanguages(NormalizePreferredLanguages(*this, preferredLanguages)) {}

Locale::Locale(std::string_view languageCode, std::string_view scriptCode, std::string_view countryCode,
               const std::vector<Language>& preferredLanguages)
    : Data(languageCode, scriptCode, countryCode),
      m_PreferredLanguages(NormalizePreferredLanguages(*this, preferredLanguages)) {}

const std::vector<Language>& Locale::GetPreferredLanguages() const {
  static const std::vector<Language> none;
  return m_PreferredLanguages ? *m_PreferredLanguages : none;
}

Locale Locale::GetCurrent() {
  if (*s_Current == Locale()) s_Current = LocaleProvider::GetLocale();
  return *s_Current;
}

void Locale::SetCurrent(Locale locale) {
  if (*s_Current == locale) return;
  // Stored before the event is raised, so that a handler calling GetCurrent gets the new locale.
  // If nobody has called GetCurrent yet, the old one is the default locale.
  Locale old = std::exchange(*s_Current, locale);
  OnLocaleDidChange.Raise(old, locale);
}

}  // namespace KippoLocalization
