/*
 * Checks how language identifiers are taken apart, how a list of preferred languages is completed,
 * and where the locale comes from. The sources are tried in order: stored preferences, then
 * environment variables, then a default of en-US. The fixture clears those variables around each
 * test, so the machine's own settings do not leak in. The last test covers the current locale,
 * which is kept once it has been read and tells its listeners when it is replaced.
 */
#include "localization/Locale.h"

#include <gmock/gmock.h>

#include <cstdlib>

#include "engine/device/Preferences.h"
#include "engine/frame/World.h"
#include "localization/DeviceLocale.h"
#include "localization/LocaleProvider.h"

using namespace KippoLocalization;
using testing::ElementsAre;
using testing::ElementsAreArray;

namespace {

std::vector<std::string> GetIdentifiers(const std::vector<Language>& languages) {
  std::vector<std::string> identifiers;
  for (const Language& language : languages) identifiers.push_back(language.GetIdentifier());
  return identifiers;
}

std::vector<Language> MakeLanguages(const std::vector<std::string>& identifiers) {
  std::vector<Language> languages;
  for (const std::string& identifier : identifiers) languages.emplace_back(identifier);
  return languages;
}

struct LocaleTest : testing::Test, Engine::Referable {
  Engine::World world;
  std::vector<std::string> changes;

  // The base class and the world are ready before this body runs, and no test has asked for a
  // locale yet. Every test thus starts from the en-US default unless it sets variables itself.
  LocaleTest() { SetEnvironment({}); }
  ~LocaleTest() override { SetEnvironment({}); }

  // The new locale must already be current when listeners are called, so that they may read it
  // from there. Each change is noted as "from to", such as "de-DE fr".
  void OnChange(const Locale& from, const Locale& to) {
    EXPECT_EQ(Locale::GetCurrent(), to);
    changes.push_back(from.GetIdentifier() + " " + to.GetIdentifier());
  }

  using Environment = std::map<std::string, std::string>;
  // Replaces the whole set: a variable that is not in the map is removed, so nothing carries over
  // from an earlier case. One given as an empty text is set to that, which is not the same as
  // removing it. A new variable has to join this list, or its values are ignored.
  static void SetEnvironment(const Environment& values) {
    for (const char* name : {"ZIMBLE_LANGUAGE", "LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"}) {
      auto value = values.find(name);
      if (value == values.end())
        unsetenv(name);
      else
        setenv(name, value->second.c_str(), 1);
    }
  }
};

TEST_F(LocaleTest, AnIdentifierHasALanguageAndMayHaveAScriptAndACountry) {
  struct Case {
    const char *Identifier, *Language, *Script, *Country, *Parent;
  };
  // The separator may be a hyphen, a space or nothing, and the identifier is kept as it was
  // written. The parent drops only the country and is spelled with hyphens, so "srLatnRS" gives
  // "sr-Latn". A script is not dropped: "zh-Hans" has no parent.
  for (const Case& c : {Case{"en", "en", "", "", ""}, Case{"pt-BR", "pt", "", "BR", "pt"},
                        Case{"zh-Hans", "zh", "Hans", "", ""}, Case{"fil PH", "fil", "", "PH", "fil"},
                        Case{"zh-Hant-TW", "zh", "Hant", "TW", "zh-Hant"}, Case{"enUS", "en", "", "US", "en"},
                        Case{"srLatnRS", "sr", "Latn", "RS", "sr-Latn"}}) {
    SCOPED_TRACE(c.Identifier);
    Data data(c.Identifier);
    EXPECT_EQ(data.GetIdentifier(), c.Identifier);
    EXPECT_EQ(data.GetLanguageCode(), c.Language);
    EXPECT_EQ(data.GetScriptCode(), c.Script);
    EXPECT_EQ(data.GetCountryCode(), c.Country);
    EXPECT_EQ(Data::GetParentIdentifier(c.Identifier), c.Parent);
  }
  // Letter case and length tell the parts apart, so neither is forgiven here, and an underscore is
  // no separator. Names from the environment have to be converted first.
  for (const char* wrong :
       {"", "e", "abcd", "en_US", "EN", "en-us", "en-USA", "en---US", "en-Us", "zh-Hant-TW-x", "C"}) {
    EXPECT_FALSE(Data::IsValid(wrong)) << wrong;
    EXPECT_THROW(Data{wrong}, std::invalid_argument) << wrong;
  }
  // Built from parts, an identifier leaves out the empty ones together with their hyphens. Only
  // the language is required.
  EXPECT_EQ(Language("zh", "Hant", "").GetIdentifier(), "zh-Hant");
  EXPECT_EQ(Locale("zh", "Hant", "TW").GetIdentifier(), "zh-Hant-TW");
  EXPECT_THROW(Language("", "Hant", "TW"), std::invalid_argument);
}

TEST_F(LocaleTest, WiderLanguagesAndEnglishFollowThePreferredOnes) {
  using List = std::vector<std::string>;
  // Each language is followed by its parent, and English closes the list, but nothing is added
  // that is already there. In the third case "pt" stays behind "en", because a place that was
  // given explicitly counts more. An empty list starts from the locale itself.
  for (const auto& [given, completed] :
       std::vector<std::pair<List, List>>{{{"zh-Hant-TW", "en-GB"}, {"zh-Hant-TW", "zh-Hant", "en-GB", "en"}},
                                          {{"pt-BR"}, {"pt-BR", "pt", "en"}},
                                          {{"pt-BR", "en", "pt"}, {"pt-BR", "en", "pt"}},
                                          {{}, {"fr-CA", "fr", "en"}}})
    EXPECT_THAT(GetIdentifiers(Locale("fr-CA", MakeLanguages(given)).GetPreferredLanguages()),
                ElementsAreArray(completed));
}

TEST_F(LocaleTest, TheEnvironmentNamesTheDevicesLanguages) {
  struct Case {
    Environment Values;
    std::string Locale;
    std::vector<std::string> Languages;
  };
  // ZIMBLE_LANGUAGE goes before everything else, then LC_ALL, LC_MESSAGES and LANG name the
  // locale, while LANGUAGE lists the languages. A plain "C" switches LANGUAGE off, but "C.UTF-8"
  // does not. Encodings and suffixes such as "@euro" are cut off, and a numeric region is dropped,
  // so "es_419.UTF-8" becomes "es". Chinese gets its script from the country: Hans for CN and SG,
  // Hant for TW and HK.
  for (const Case& c : std::vector<Case>{
           {{}, "en-US", {"en"}},
           {{{"LANG", "C"}, {"LANGUAGE", "de"}}, "en-US", {"en"}},
           {{{"LANG", "C.UTF-8"}, {"LANGUAGE", "de"}}, "en-US", {"de", "en"}},
           {{{"LANG", "de_DE.UTF-8"}}, "de-DE", {"de-DE", "de", "en"}},
           {{{"LANG", "de_AT@euro"}, {"LANGUAGE", "de_AT:de:en_GB"}},
            "de-AT",
            {"de-AT", "de", "en-GB", "en"}},
           {{{"LANG", "es_419.UTF-8"}, {"LANGUAGE", "es_419:fr"}}, "es", {"es", "fr", "en"}},
           {{{"LANG", "es_MX.UTF-8"}, {"LANGUAGE", "es_MX:es-419"}}, "es-MX", {"es-MX", "es", "en"}},
           {{{"LANG", "de_DE"}, {"LC_MESSAGES", "fr_FR"}}, "fr-FR", {"fr-FR", "fr", "en"}},
           {{{"LANG", "de_DE"}, {"LC_MESSAGES", "fr_FR"}, {"LC_ALL", "ja_JP.utf8"}},
            "ja-JP",
            {"ja-JP", "ja", "en"}},
           {{{"LANG", "zh_CN.UTF-8"}}, "zh-Hans-CN", {"zh-Hans-CN", "zh-Hans", "en"}},
           {{{"LANG", "zh_SG"}}, "zh-Hans-SG", {"zh-Hans-SG", "zh-Hans", "en"}},
           {{{"LANG", "zh_TW.UTF-8"}, {"LANGUAGE", ""}}, "zh-Hant-TW", {"zh-Hant-TW", "zh-Hant", "en"}},
           {{{"LANG", "zh_HK"}}, "zh-Hant-HK", {"zh-Hant-HK", "zh-Hant", "en"}},
           {{{"ZIMBLE_LANGUAGE", "pt-BR"}, {"LANG", "de_DE"}, {"LANGUAGE", "de"}},
            "pt-BR",
            {"pt-BR", "pt", "en"}},
           {{{"ZIMBLE_LANGUAGE", "zh-Hant:ru"}}, "zh-Hant", {"zh-Hant", "ru", "en"}},
           {{{"ZIMBLE_LANGUAGE", "pt-br:DE:ZH_hant_tw"}},
            "pt-BR",
            {"pt-BR", "pt", "de", "zh-Hant-TW", "zh-Hant", "en"}}}) {
    SetEnvironment(c.Values);
    Locale locale = LocaleProvider::GetLocale();
    EXPECT_EQ(locale.GetIdentifier(), c.Locale);
    EXPECT_THAT(GetIdentifiers(locale.GetPreferredLanguages()), ElementsAreArray(c.Languages)) << c.Locale;
  }
}

TEST_F(LocaleTest, TheStoredLanguageGoesBeforeTheDevices) {
  SetEnvironment({{"LANG", "de_DE"}});
  // The locale and the languages are stored side by side and fall back separately. With no
  // languages stored, the device's are used, even though the locale is fr-FR.
  LocaleProvider::WriteToStoredPrefs("fr-FR", {});
  EXPECT_EQ(LocaleProvider::GetLocale().GetIdentifier(), "fr-FR");
  EXPECT_THAT(GetIdentifiers(LocaleProvider::GetLocale().GetPreferredLanguages()),
              ElementsAre("de-DE", "de", "en"));
  // Invalid and repeated entries are dropped without spoiling the rest. What remains is completed
  // as usual, so "de" and "en" follow "de-DE".
  LocaleProvider::WriteToStoredPrefs("nonsense", {"ja", "nonsense", "de-DE", "ja"});
  EXPECT_EQ(LocaleProvider::GetLocale().GetIdentifier(), "de-DE");
  EXPECT_THAT(GetIdentifiers(LocaleProvider::GetLocale().GetPreferredLanguages()),
              ElementsAre("ja", "de-DE", "de", "en"));

  // Text that is no JSON, JSON that is no object and fields of the wrong type all count as nothing
  // stored.
  for (const char* broken : {"", "fr", "[\"fr\"]",
                             "{\"localeIdentifier\": 7, \"preferredLanguageIdentifiers\": "
                             "{\"fr\": 1}}"}) {
    Engine::Preferences::SetText("KippoLocalization.LocaleProvider", broken);
    EXPECT_EQ(LocaleProvider::GetLocale().GetIdentifier(), "de-DE") << broken;
  }
  LocaleProvider::ClearStoredPrefs();
  EXPECT_FALSE(Engine::Preferences::Has("KippoLocalization.LocaleProvider"));
}

TEST_F(LocaleTest, TheCurrentLocaleChangesOnlyWhenItIsSet) {
  Locale::OnLocaleDidChange.Add<&LocaleTest::OnChange>(*this);
  SetEnvironment({{"LANG", "de_DE"}});
  Locale german = Locale::GetCurrent();
  // The first read has fixed the current locale, so a later change of the environment goes
  // unnoticed.
  SetEnvironment({{"LANG", "ja_JP"}});
  EXPECT_EQ(Locale::GetCurrent(), german);
  // A copy of the current locale counts as the same one, and setting it notifies nobody.
  Locale::SetCurrent(german);
  EXPECT_THAT(changes, ElementsAre());
  Locale::SetCurrent(Locale("fr"));
  // Made alike, but not the same.
  Locale::SetCurrent(Locale("fr"));
  EXPECT_THAT(changes, ElementsAre("de-DE fr", "fr fr"));
}

}  // namespace
