#pragma once

#include <string>
#include <string_view>

#include "localization/LocaleProvider.h"

namespace KippoLocalization {

// Which languages the user of this machine reads. They come from the environment, as for other programs:
// LC_ALL, LC_MESSAGES or LANG names the locale, and LANGUAGE may list languages that go before it.
//
// To see the app in another language, start it with ZIMBLE_LANGUAGE=pt-BR, or with a list: "zh-TW:en".
class DeviceLocale {
 public:
  static LocaleProvider::Json Read();
  // "de_DE.UTF-8" or "DE-de" as "de-DE". Chinese gets the script that its country writes: "zh-Hant-TW". A
  // region of several countries is left out: "es-419", for Latin America, is "es". Empty when the name is
  // none of a language, such as "C".
  static std::string ToIdentifier(std::string_view name);
};

}  // namespace KippoLocalization
