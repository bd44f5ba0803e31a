/*
 * Keeps the app's nine languages in one list, built at the first call and then shared by
 * reference, so it works during static initialization too.
 */
#include "localization/Language.h"

namespace KippoLocalization {

const std::vector<Language>& Language::GetDefaultLanguages() {
  static const std::vector<Language> languages = {Language("de"),      Language("en"), Language("fr"),
                                                  Language("ja"),      Language("ru"), Language("zh-Hans"),
                                                  Language("zh-Hant"), Language("es"), Language("pt-BR")};
  return languages;
}

}  // namespace KippoLocalization
