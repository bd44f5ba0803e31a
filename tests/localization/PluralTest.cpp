/*
 * Checks which plural form each language picks for a count, and how a string turns that form into
 * a text. A rule maps a count to an index into the string's values, and -1 means that the language
 * has no rule.
 */
#include <gmock/gmock.h>

#include "engine/frame/World.h"
#include "localization/LocalizedString.h"

using namespace KippoLocalization;

namespace {

TEST(PluralTest, EachLanguageChoosesItsForm) {
  Engine::World world;
  struct Case {
    std::vector<const char*> Languages;
    std::vector<std::pair<int, int>> FormsByCount;
  };
  // Russian looks at the last two digits: 21 takes form 0 and 22 form 1, but 11, 12 and 111 take
  // form 2. Brazilian Portuguese has a rule while plain "pt" has none.
  for (const Case& c : std::vector<Case>{
           {{"ja", "zh-Hans", "zh-Hant-TW", "ko"}, {{0, 0}, {1, 0}, {2, 0}}},
           {{"en", "en-US", "de", "es"}, {{0, 1}, {1, 0}, {2, 1}, {11, 1}, {21, 1}}},
           {{"fr", "fr-CA", "pt-BR"}, {{0, 0}, {1, 0}, {2, 1}, {101, 1}}},
           {{"ru", "ru-RU"},
            {{0, 2},   {1, 0},   {2, 1},   {4, 1},    {5, 2},    {10, 2},     {11, 2},     {12, 2},
             {14, 2},  {21, 0},  {22, 1},  {25, 2},   {100, 2},  {101, 0},    {111, 2},    {112, 2},
             {114, 2}, {121, 0}, {122, 1}, {1000, 2}, {1011, 2}, {100001, 0}, {1000002, 1}}},
           {{"id", "pt"}, {{1, -1}, {2, -1}}}})
    for (const char* language : c.Languages) {
      PluralizationRule rule = LocalizedString::GetPluralizationRule(Language(language));
      for (auto [count, form] : c.FormsByCount)
        EXPECT_EQ(rule(static_cast<float>(count)), form) << language << " " << count;
    }
}

TEST(PluralTest, AFormThatIsMissingOrEmptyCountsAsNone) {
  Engine::World world;
  LocalizedString ducks("Ducks", {"duck", ""});
  // This rule returns the count itself, so each call below can name the form it wants.
  PluralizationRule byCount = [](float count) { return static_cast<int>(count); };
  EXPECT_EQ(ducks.GetPluralString(0, byCount), "duck");
  // These are an index below the list, an empty text and an index past the end.
  for (int form : {-1, 1, 2}) EXPECT_EQ(ducks.GetPluralString(form, byCount), "");
  EXPECT_EQ(ducks.GetPluralString(0, nullptr), "");
}

}  // namespace
