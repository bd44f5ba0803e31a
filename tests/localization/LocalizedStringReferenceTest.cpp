/*
 * Looks up texts in string tables, one table per language, and checks the fallbacks between
 * languages, plural forms, placeholders and the problems that are reported. A lookup goes through
 * the locale's preferred languages, skips those without a usable text, and ends with the given
 * default or else the key. The last test puts several references behind LocalizationUtil, which
 * asks them in the order they were added. The current locale is pt-BR throughout, so the usual
 * path is pt-BR, pt, en.
 */
#include "localization/references/LocalizedStringReference.h"

#include "localization/LocalizationUtil.h"
#include "tests/localization/LocalizationFixture.h"

using namespace KippoLocalization;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct LocalizedStringReferenceTest : LocalizationFixture {
  LocalizedStringReferenceTest() {
    // The tables hold the awkward cases on purpose: a repeated key, of which the last counts, an
    // entry without a key, an empty text, a plural that is not marked as one, and JSON that breaks
    // off.
    AddResource('1', "en", R"({"localizedStrings": [
        {"key": "Title", "values": ["Old"]}, {"key": "Title", "values": ["Hello"]},
        {"key": "Name", "values": ["I am {0}"]}, {"key": "Broken", "values": ["{0} {1} {x {"]},
        {"key": "Ducks", "plural": true, "values": ["{0} duck", "{0} ducks"]}, {"values": ["No key"]}]})");
    AddResource('2', "pt-BR", R"({"localizedStrings": [
        {"key": "Title", "values": ["Olá"]}, {"key": "Name", "values": [""]}]})");
    AddResource('3', "id", R"({"localizedStrings": [{"key": "Ducks", "values": ["{0} bebek"]}]})");
    AddResource('4', "broken", R"({"localizedStrings": [)");
    AddResource('5', "de", R"({"localizedStrings": [{"key": "Farewell", "values": ["Tschüss"]}]})");
    AddResource('6', "other", R"({"localizedStrings": [
        {"key": "Title", "values": ["Other"]}, {"key": "Farewell", "values": ["Bye"]}]})");
    Locale::SetCurrent(Locale("pt-BR"));
  }
  LocalizedStringReference& MakeStrings() {
    return MakeReference<LocalizedStringReference>(
        "strings", {{"en", '1'}, {"pt-BR", '2'}, {"id", '3'}, {"ru", '4'}, {"de", '5'}});
  }
};

TEST_F(LocalizedStringReferenceTest, ATextComesInTheFirstLanguageThatHasIt) {
  LocalizedStringReference& strings = MakeStrings();
  EXPECT_EQ(strings.GetString("Title"), "Olá");
  // French has no table, so the search moves on to English. The default "x" is not used as long as
  // any preferred language has the text.
  EXPECT_EQ(strings.GetString("Title", "x", Locale("fr")), "Hello");
  // The prefix is cut off before the lookup, whatever its letter case.
  EXPECT_EQ(strings.GetString("[EXTERN].Title", Language("en")), "Hello");
  // An empty text counts as none.
  EXPECT_EQ(strings.GetStringFormat("Name", {"Pip"}), "I am Pip");
  EXPECT_TRUE(strings.HasString("Name"));
  EXPECT_FALSE(strings.HasString("Name", Language("pt-BR")));
  EXPECT_THAT(problems, IsEmpty());

  // Without a default the key itself is returned, so a missing text stays visible on screen.
  EXPECT_EQ(strings.GetString("Nowhere"), "Nowhere");
  EXPECT_EQ(strings.GetString("Name", "Hi", Language("pt-BR")), "Hi");
  // A prefix with nothing behind it is reported twice, once for its form and once for the missing
  // text. That is why three failed lookups leave four problems.
  EXPECT_EQ(strings.GetString("[extern].", "Hi", Language("en")), "Hi");
  EXPECT_THAT(problems,
              ElementsAre("Could not get string for key: Nowhere", "Could not get string for key: Name",
                          "[LocalizedStringReference] Improperly formatted key ([extern].)",
                          "Could not get string for key: [extern]."));
}

TEST_F(LocalizedStringReferenceTest, APluralTextFollowsTheCount) {
  LocalizedStringReference& strings = MakeStrings();
  // The count only picks the form; the list in braces fills the placeholders, so the number has to
  // be passed twice. Here 1 picks "{0} duck", and 5 below picks "{0} ducks".
  EXPECT_EQ(strings.GetPluralStringFormat("Ducks", 1, {1}), "1 duck");
  EXPECT_EQ(strings.GetPluralStringFormat("Ducks", "x", 5, {5}), "5 ducks");
  EXPECT_THAT(problems, IsEmpty());
  // A language without a rule is passed over.
  EXPECT_EQ(strings.GetPluralString("Ducks", 2, Locale("id")), "{0} ducks");
  // The default is formatted like a found text, so its {0} becomes 2.
  EXPECT_EQ(strings.GetPluralStringFormat("Geese", "{0} geese", 2, {2}), "2 geese");
  EXPECT_THAT(problems, ElementsAre("Could not get pluralization rule for language: id",
                                    "Could not get plural string for key: Geese"));
}

TEST_F(LocalizedStringReferenceTest, AWrongPlaceholderIsShownAsItStands) {
  // Only {0} has an argument. {1} has none and "{x {" is no placeholder, so both are left as they
  // are.
  EXPECT_EQ(MakeStrings().GetStringFormat("Broken", {7}), "7 {1} {x {");
}

TEST_F(LocalizedStringReferenceTest, ABrokenTableIsEmptyAndReadOnce) {
  LocalizedStringReference& strings = MakeStrings();
  // Russian points to the table that breaks off. It counts as empty, so English answers, and the
  // second round reports nothing new because the failed result is kept.
  for (int i = 0; i < 2; ++i) EXPECT_EQ(strings.GetString("Title", Locale("ru")), "Hello");
  EXPECT_EQ(problems.size(), 1u);
  // Clearing forgets the tables that were read, so the broken one is read and reported again.
  strings.Clear();
  EXPECT_EQ(strings.GetString("Title", Locale("ru")), "Hello");
  EXPECT_EQ(problems.size(), 2u);
}

TEST_F(LocalizedStringReferenceTest, TheFirstTableWithTheKeyInTheLanguageAnswers) {
  // No reference has been added yet, so the default is used and formatted.
  EXPECT_EQ(LocalizationUtil::GetStringFormat("Title", "{0}!", {1}), "1!");
  EXPECT_THAT(problems, ElementsAre("[LocalizationUtil] Could not get string for key: Title"));
  problems.clear();
  LocalizationUtil::AddLocalizedStringReference(MakeStrings());
  LocalizationUtil::AddLocalizedStringReference(
      MakeReference<LocalizedStringReference>("others", {{"en", '6'}}));
  // Both references have an English "Title"; the one added first answers, not "Other".
  EXPECT_EQ(LocalizationUtil::GetString("Title", "x", Locale("en")), "Hello");
  // The first reference has this text only in German, which is not among pt-BR, pt and en. The
  // second one has it in English.
  EXPECT_EQ(LocalizationUtil::GetString("Farewell", "x"), "Bye");
  // The current locale does not decide when another language is asked for.
  EXPECT_EQ(LocalizationUtil::GetString("Farewell", "x", Language("de")), "Tschüss");
  EXPECT_EQ(LocalizationUtil::GetPluralStringFormat("Ducks", "x", 3, {3}), "3 ducks");
  EXPECT_THAT(problems, IsEmpty());
}

}  // namespace
