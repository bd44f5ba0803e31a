/*
 * Reads, writes and converts dates held as milliseconds since 1970 on a clock without a zone.
 * Reading goes through Parse, which matches the date with one of four forms and leaves the rest of
 * the text to ParseTime. A failure comes back as an empty optional, which the public methods turn
 * into MinValue, false or an exception. Fixed forms are written by the local Write, texts for
 * people by CultureDates.
 */
#include "utils/dates/DateTimeUtil.h"

#include <strings.h>

#include <cmath>
#include <ctime>
#include <optional>
#include <regex>
#include <stdexcept>

#include "engine/core/Log.h"
#include "localization/Locale.h"
#include "utils/dates/CultureDates.h"

using namespace Engine;
using namespace std::chrono;

namespace KippoUtils {
namespace {

constexpr DateTime EndOfDates = local_days(year(10000) / 1 / 1);

// The format gets year, month, day, hour, minute, second and millisecond.
std::string Write(std::string_view format, DateTime value) {
  // Rounds down before 1970 as well, where a plain cast would round towards zero and leave a
  // negative time of day.
  local_days day = floor<days>(value);
  year_month_day date(day);
  hh_mm_ss time(value - day);
  return Format(format, int(date.year()), unsigned(date.month()), unsigned(date.day()), time.hours().count(),
                time.minutes().count(), time.seconds().count(), time.subseconds().count());
}

// A group that took no part in the match is empty, and std::stoi would throw for that.
int ToInt(const std::ssub_match& digits) { return digits.matched ? std::stoi(digits) : 0; }

// From its number, its name or the first three letters of that; 0 for anything else.
int ToMonth(const std::ssub_match& match) {
  constexpr const char* Names[] = {"January", "February", "March",     "April",   "May",      "June",
                                   "July",    "August",   "September", "October", "November", "December"};
  std::string text = match;
  if (text.size() <= 2) return ToInt(match);
  // Three letters are compared as a beginning. Otherwise the length takes in the closing zero, so
  // that the whole name must fit: "Jan" and "january" give 1, "Janu" gives 0.
  for (int i = 0; i < 12; ++i)
    if (strncasecmp(text.c_str(), Names[i], text.size() == 3 ? 3 : text.size() + 1) == 0) return i + 1;
  return 0;
}

// The time since midnight, less the offset from UTC if there is one.
std::optional<milliseconds> ParseTime(const std::string& text) {
  // Both the time and the zone may be missing, so an empty text is midnight. The match must cover
  // the whole text, which refuses anything left over after the date.
  static const std::regex s_Form(
      R"((?:(?:T|,? +)(\d\d?):(\d\d)(?::(\d\d)(?:\.(\d+))?)? *([AP]M)?)? *(?:Z|GMT|([+-])([01]\d):?([0-5]\d))?\s*)",
      std::regex::icase);
  enum { Hour = 1, Minute, Second, Fraction, HalfOfDay, OffsetSign, OffsetHours, OffsetMinutes };
  std::smatch parts;
  if (!std::regex_match(text, parts, s_Form)) return {};
  int hour = ToInt(parts[Hour]), minute = ToInt(parts[Minute]), second = ToInt(parts[Second]);
  if (hour > (parts[HalfOfDay].matched ? 12 : 23) || minute > 59 || second > 59) return {};
  // 12 AM is hour 0 and 12 PM hour 12; 1 PM becomes 13.
  if (parts[HalfOfDay].matched)
    hour = hour % 12 + (strcasecmp(parts.str(HalfOfDay).c_str(), "PM") == 0 ? 12 : 0);
  minutes offset = hours(ToInt(parts[OffsetHours])) + minutes(ToInt(parts[OffsetMinutes]));
  // The fraction is padded and cut to three digits: "5" gives 500 ms, "0426" gives 42. The result
  // may leave the day: "00:30+01:00" is minus 30 minutes, and Parse then lands on the day before.
  return hours(hour) + minutes(minute) + seconds(second) +
         milliseconds(std::stoi((parts.str(Fraction) + "000").substr(0, 3))) -
         (parts[OffsetSign] == "-" ? -offset : offset);
}

std::optional<DateTime> Parse(const std::string& text) {
  struct Form {
    std::regex Pattern;
    int Year, Month, Day;
  };
  static const Form s_Forms[] = {
      {std::regex(R"(^\s*(\d{4})[-/](\d\d?)[-/](\d\d?))"), 1, 2, 3},
      {std::regex(R"(^\s*(\d\d?)[-/](\d\d?)[-/](\d{4}))"), 3, 1, 2},
      {std::regex(R"(^\s*(?:[A-Za-z]+, *)?(\d\d?) ([A-Za-z]{3,}) (\d{4}))"), 3, 2, 1},
      {std::regex(R"(^\s*(?:[A-Za-z]+, *)?([A-Za-z]{3,}) (\d\d?),? (\d{4}))"), 3, 1, 2}};
  // Matching a long text would overflow the stack.
  if (text.size() > 100) return {};
  for (const Form& form : s_Forms) {
    std::smatch parts;
    // The pattern is tied to the start but not to the end. In "2020-01-311" it takes 31 as the
    // day, and ParseTime then fails on the "1" that is left.
    if (!std::regex_search(text, parts, form.Pattern)) continue;
    year_month_day date = year(ToInt(parts[form.Year])) / ToMonth(parts[form.Month]) / ToInt(parts[form.Day]);
    std::optional<milliseconds> time = ParseTime(parts.suffix());
    // An unknown month is 0 here and fails like 31 February does.
    if (!date.ok() || !time) return {};
    DateTime value = local_days(date) + *time;
    // An offset can push a valid date out of the range: "0001-01-01T00:30+01:00" lies before
    // MinValue.
    if (value >= DateTimeUtil::MinValue && value < EndOfDates) return value;
  }
  return {};
}

std::string GetCulture(const KippoLocalization::Language& language) {
  constexpr std::pair<std::string_view, const char*> Cultures[] = {
      {"zh-Hant", "zh-HK"}, {"zh-Hans", "zh-CN"}, {"es", "es-ES"},    {"ru", "ru-RU"},
      {"fr", "fr-FR"},      {"de", "de-DE"},      {"pt-BR", "pt-BR"}, {"ja", "ja-JP"}};
  for (const auto& [identifier, culture] : Cultures)
    if (identifier == language.GetIdentifier()) return culture;
  return "en-US";
}

}  // namespace

DateTime DateTimeUtil::Now() {
  auto now = floor<milliseconds>(system_clock::now());
  std::time_t time = system_clock::to_time_t(now);
  std::tm local{};
  localtime_r(&time, &local);
  // The offset is in seconds east of UTC and includes summer time: at 12:00 UTC, 3600 gives 13:00.
  return DateTime(now.time_since_epoch() + seconds(local.tm_gmtoff));
}

std::string DateTimeUtil::ToString(DateTime value) {
  return Write("{0:D4}-{1:D2}-{2:D2} {3:D2}:{4:D2}:{5:D2}Z", value);
}

bool DateTimeUtil::TryParse(std::string_view value, DateTime& dateTime) {
  std::optional<DateTime> parsed = Parse(std::string(value));
  dateTime = parsed.value_or(MinValue);
  return parsed.has_value();
}

// MinValue is also the true reading of "0001-01-01"; TryParse tells the two apart.
DateTime DateTimeUtil::ToDateTime(std::string_view value) {
  return Parse(std::string(value)).value_or(MinValue);
}

DateTime DateTimeUtil::ToUtcDateTime(double millisecondsSinceEpoch) {
  double whole = std::round(millisecondsSinceEpoch);
  // Written as a negation so that NaN, for which both comparisons are false, is refused too. It
  // must come before the cast, which is undefined for numbers that do not fit.
  if (!(whole >= ToUtcMillisecondsSinceEpoch(MinValue) && whole < ToUtcMillisecondsSinceEpoch(EndOfDates)))
    throw std::out_of_range(Format("{0} milliseconds since 1970 are no date.", millisecondsSinceEpoch));
  return DateTime(milliseconds(static_cast<int64_t>(whole)));
}

double DateTimeUtil::ToUtcMillisecondsSinceEpoch(DateTime dateTime) {
  return static_cast<double>(dateTime.time_since_epoch().count());
}

// Real UTC with fractions of a millisecond, whereas Now() converted to milliseconds would be off
// by the local offset.
double DateTimeUtil::UtcNowMillisecondsSinceEpoch() {
  return duration<double, std::milli>(system_clock::now().time_since_epoch()).count();
}

std::string DateTimeUtil::ToIso8601String(DateTime value) {
  return Write("{0:D4}-{1:D2}-{2:D2}T{3:D2}:{4:D2}:{5:D2}.{6:D3}Z", value);
}

bool DateTimeUtil::TryParseIso8601StringToDateTime(std::string_view value, DateTime& result) {
  // Writing the date back and comparing makes the check exact: "2020-01-31" can be read, but comes
  // back with "T00:00:00.000Z" and is refused.
  if (TryParse(value, result) && ToIso8601String(result) == value) return true;
  result = MinValue;
  return false;
}

DateTime DateTimeUtil::Iso8601StringToDateTime(std::string_view value) {
  DateTime result;
  if (!TryParseIso8601StringToDateTime(value, result))
    throw std::invalid_argument(Format("\"{0}\" is no date in the form of ISO 8601.", value));
  return result;
}

std::string DateTimeUtil::ToLocalizedString(DateTime dateTime,
                                            const KippoLocalization::Language& activeLanguage,
                                            std::string_view dataTimeFormat, bool capitalizeFirstLetter) {
  std::string text;
  try {
    text = CultureDates::Write(dateTime, GetCulture(activeLanguage), dataTimeFormat);
  } catch (const std::exception& exception) {
    Log::Error(nullptr, "{0}", exception.what());
    // A failure of this second attempt goes on to the caller.
    text = CultureDates::Write(dateTime, KippoLocalization::Locale::GetCurrent().GetIdentifier(), "G");
  }
  return capitalizeFirstLetter ? CultureDates::CapitalizeFirstLetter(text) : text;
}

}  // namespace KippoUtils
