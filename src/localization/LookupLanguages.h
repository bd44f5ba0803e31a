#pragma once

#include <vector>

#include "localization/Locale.h"

namespace KippoLocalization {

// The languages in which a text is looked for, one after the other: the preferred languages of the current
// locale, or of another one, or a single language.
class LookupLanguages {
 public:
  LookupLanguages() : LookupLanguages(Locale::GetCurrent()) {}
  LookupLanguages(const Locale& locale) : m_Languages(locale.GetPreferredLanguages()) {}
  LookupLanguages(const Language& language) : m_Languages{language} {}

  auto begin() const { return m_Languages.begin(); }
  auto end() const { return m_Languages.end(); }

 private:
  std::vector<Language> m_Languages;
};

}  // namespace KippoLocalization
