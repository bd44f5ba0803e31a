#include "localization/PlainLetters.h"

#include "engine/ui/Label.h"
#include "localization/Locale.h"

using namespace Engine;

namespace KippoLocalization {
namespace {

// The first of these six languages that the person reads decides. Any other, Spanish and Portuguese among
// them, leaves it to the next: its letters can be read in either style, Japanese and Chinese ones only when
// plain.
bool PrefersPlainLetters() {
  Locale locale = Locale::GetCurrent();
  for (const Language& language : locale.GetPreferredLanguages()) {
    const std::string& code = language.GetLanguageCode();
    if (code == "ja" || code == "zh") return true;
    if (code == "de" || code == "en" || code == "fr" || code == "ru") return false;
  }
  return false;
}

}  // namespace

void ApplyFontStyleFix(const Component& top) {
  if (!PrefersPlainLetters()) return;
  for (Label* label : top.GetComponentsInChildren<Label>(true)) label->SetStyle(FontStyle::Normal);
}

}  // namespace KippoLocalization
