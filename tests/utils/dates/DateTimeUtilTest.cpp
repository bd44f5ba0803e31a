/*
 * Checks how dates are written and read, with one fixed moment as the usual input. The tests go
 * from the fixed forms to looser text, then to formats written in several languages, and last to
 * formats that are wrong. Strict reading throws on bad text, TryParse returns false, and a wrong
 * format logs an error and still gives a date.
 */
#include "utils/dates/DateTimeUtil.h"

#include <gtest/gtest.h>

#include "engine/core/DefaultLogHandler.h"
#include "engine/frame/World.h"
#include "localization/Locale.h"

using namespace KippoUtils;
using KippoLocalization::Language;
using KippoLocalization::Locale;

namespace {

// This is 2020-01-31 13:05:09.042 UTC. The 42 milliseconds show which forms keep fractions and
// which drop them.
const DateTime Friday = DateTimeUtil::ToUtcDateTime(1'580'475'909'042);

TEST(DateTimeUtilTest, WritesAndReadsItsOwnForms) {
  EXPECT_EQ(DateTimeUtil::ToString(Friday), "2020-01-31 13:05:09Z");
  EXPECT_EQ(DateTimeUtil::ToString(DateTimeUtil::MinValue), "0001-01-01 00:00:00Z");
  // One millisecond before 1970 must borrow from the day before, not round towards zero.
  EXPECT_EQ(DateTimeUtil::ToIso8601String(DateTimeUtil::ToUtcDateTime(-1)), "1969-12-31T23:59:59.999Z");
  EXPECT_EQ(DateTimeUtil::Iso8601StringToDateTime("2020-01-31T13:05:09.042Z"), Friday);
  // The ISO reader insists on the milliseconds, which the looser ToDateTime below can do without.
  EXPECT_THROW(DateTimeUtil::Iso8601StringToDateTime("2020-01-31T13:05:09Z"), std::invalid_argument);
  EXPECT_THROW(DateTimeUtil::ToUtcDateTime(1e30), std::out_of_range);
}

TEST(DateTimeUtilTest, ReadsOtherUsualForms) {
  // An offset is taken off to reach UTC: 23:05:09.5 at -01:30 is 00:35:09.5 on the next day. Dates
  // with slashes have the month first, and 12 am is hour 0.
  for (auto [text, expected] : {std::pair{"2020-01-31 13:05:09Z", "2020-01-31T13:05:09.000Z"},
                                {" 2020-1-31 ", "2020-01-31T00:00:00.000Z"},
                                {"2020-01-31T23:05:09.5-01:30", "2020-02-01T00:35:09.500Z"},
                                {"01/02/2020 1:05 PM", "2020-01-02T13:05:00.000Z"},
                                {"01/02/2020 12:05:09 am", "2020-01-02T00:05:09.000Z"},
                                {"Fri, 31 Jan 2020 13:05:09 GMT", "2020-01-31T13:05:09.000Z"},
                                {"Tuesday, March 3, 2020", "2020-03-03T00:00:00.000Z"}})
    EXPECT_EQ(DateTimeUtil::ToIso8601String(DateTimeUtil::ToDateTime(text)), expected) << text;
  // 2021 has no 29 February, and "Marching" must not pass for March. The million spaces before a
  // stray letter check that a very long text is refused like a short one.
  for (const std::string& text : std::vector<std::string>{
           "", "frog", "2021-02-29", "2020-01-31 24:00:00Z", "31/01/2020", "0000-01-01", "Marching 3, 2020",
           "2020-01-31 or so", "2020-01-31" + std::string(1'000'000, ' ') + "x"}) {
    // Starts with a real date, to show that a failed parse overwrites it with MinValue.
    DateTime result = Friday;
    EXPECT_FALSE(DateTimeUtil::TryParse(text, result)) << text.substr(0, 30);
    EXPECT_EQ(result, DateTimeUtil::MinValue);
  }
}

TEST(DateTimeUtilTest, WritesAsEachLanguageDoes) {
  struct Case {
    const char *Language, *Format, *Text;
    bool IsCapital = false;
  };
  // Russian takes another form of the month beside a day: "января" with it, "Январь" without. The
  // "r" format stays English in Russian too. "%d" is the bare day, where "d" alone is the whole
  // short date, and "ff" cuts 42 milliseconds to 04.
  for (Case one : {Case{"en", "g", "1/31/2020, 1:05 PM"},
                   {"zh-TW", "D", "Friday, January 31, 2020"},
                   {"zh-Hans", "M", "1月31日"},
                   {"zh-Hant", "ddd", "週五"},
                   {"ja", "dddd", "金曜日"},
                   {"de", "dddd, d. MMMM yy", "Freitag, 31. Januar 20"},
                   {"fr", "dddd HH\\hmm", "vendredi 13h05"},
                   {"es", "dddd d 'de' MMMM", "Viernes 31 de enero", true},
                   {"pt-BR", "d", "31/01/2020"},
                   {"ru", "MMMM yyyy", "Январь 2020", true},
                   {"ru", "MMMM, d", "января, 31"},
                   {"ru", "r", "Fri, 31 Jan 2020 13:05:09 GMT"},
                   {"en", "h \"o'clock\" tt, s.ff", "1 o'clock PM, 9.04"},
                   {"en", "%d", "31"}})
    EXPECT_EQ(DateTimeUtil::ToLocalizedString(Friday, Language(one.Language), one.Format, one.IsCapital),
              one.Text);
  EXPECT_EQ(DateTimeUtil::ToLocalizedString(DateTimeUtil::MinValue, Language("en"), "u", false),
            "0001-01-01 00:00:00Z");
}

TEST(DateTimeUtilTest, AWrongFormatStillGivesADate) {
  Engine::World world;
  // The current locale differs from the language asked for, so the German text below proves that
  // the fallback follows the locale and not the Japanese argument.
  Locale::SetCurrent(Locale("de-DE"));
  // An unknown letter, a quote left open and a backslash with nothing after it.
  for (const char* format : {"q", "d 'open", "d\\"}) {
    auto errors = Engine::DefaultLogHandler::Get()->GetErrorCount();
    EXPECT_EQ(DateTimeUtil::ToLocalizedString(Friday, Language("ja"), format, false), "31.1.2020, 13:05:09");
    EXPECT_EQ(Engine::DefaultLogHandler::Get()->GetErrorCount(), errors + 1);
  }
}

}  // namespace
