#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/PerWorld.h"
#include "localization/Language.h"

namespace KippoLocalization {

// A language with its country, and the languages that the user reads, the dearest first. Texts, sounds and
// pictures come in the first of these that they exist in.
class Locale final : public Data {
 public:
  Locale() = default;
  // Without preferred languages, its own is the only one. The list is completed: each language is followed by
  // the wider one ("pt-BR" by "pt"), and English comes last.
  explicit Locale(std::string_view identifier, const std::vector<Language>& preferredLanguages = {});
  Locale(std::string_view languageCode, std::string_view scriptCode, std::string_view countryCode,
         const std::vector<Language>& preferredLanguages = {});

  const std::vector<Language>& GetPreferredLanguages() const;

  // The one that the app shows. It comes from the LocaleProvider when it is first asked for, and then stays
  // until it is set.
  static Locale GetCurrent();
  static void SetCurrent(Locale locale);
  // Tells the old and the new one.
  inline static Engine::Event<const Locale&, const Locale&> OnLocaleDidChange;

  // Only copies of one locale are equal, not two that were made alike.
  bool operator==(const Locale&) const = default;

 private:
  std::shared_ptr<const std::vector<Language>> m_PreferredLanguages;

  static Engine::PerWorld<Locale> s_Current;
};

}  // namespace KippoLocalization
