/*
 * Writes dates through ICU. Write looks the format up first: a machine form has a fixed pattern, a
 * single letter or an empty format becomes a skeleton that ICU arranges for the locale, and a
 * longer one is translated by ToIcuPattern. The pattern then goes to a formatter whose calendar
 * runs on GMT, so the hour comes out as it went in.
 */
#include "utils/dates/CultureDates.h"

#include <unicode/dtptngen.h>
#include <unicode/gregocal.h>
#include <unicode/smpdtfmt.h>
#include <unicode/uchar.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "engine/core/Format.h"

namespace KippoUtils::CultureDates {
namespace {

using Table = std::initializer_list<std::pair<std::string_view, const char*>>;

// Which fields each short format shows, in ICU's letters.
const Table Skeletons = {{"d", "yMd"},           {"D", "yMMMMEEEEd"}, {"t", "jm"},    {"T", "jms"},
                         {"g", "yMdjm"},         {"G", "yMdjms"},     {"", "yMdjms"}, {"f", "yMMMMEEEEdjm"},
                         {"F", "yMMMMEEEEdjms"}, {"M", "MMMMd"},      {"m", "MMMMd"}, {"Y", "yMMMM"},
                         {"y", "yMMMM"}};
const Table MachinePatterns = {
    {"s", "yyyy-MM-dd'T'HH:mm:ss"},           {"u", "yyyy-MM-dd HH:mm:ss'Z'"},
    {"o", "yyyy-MM-dd'T'HH:mm:ss.SSSSSSS"},   {"O", "yyyy-MM-dd'T'HH:mm:ss.SSSSSSS"},
    {"r", "EEE, dd MMM yyyy HH:mm:ss 'GMT'"}, {"R", "EEE, dd MMM yyyy HH:mm:ss 'GMT'"}};

const char* Find(const Table& table, std::string_view format) {
  for (const auto& [name, value] : table)
    if (name == format) return value;
  return nullptr;
}

[[noreturn]] void Refuse(std::string_view format) {
  throw std::invalid_argument(Engine::Format("\"{0}\" is no format of a date.", format));
}

void Check(UErrorCode status) {
  if (U_FAILURE(status))
    throw std::runtime_error(Engine::Format("A date cannot be written: {0}", u_errorName(status)));
}

// ICU's letters for a run of ours; none for what is no field.
std::string ToField(char letter, size_t count, bool hasDay) {
  switch (letter) {
    case 'd':
      return count <= 2 ? std::string(count, 'd') : count == 3 ? "EEE" : "EEEE";
    // Capped at four, since five would ask ICU for the narrow name. L is the form of a name that
    // stands alone.
    case 'M':
      // In Russian, a month's name has another ending after a day.
      return std::string(std::min<size_t>(count, 4), hasDay ? 'M' : 'L');
    case 'y':
      // At least two, as a lone y would be the whole year in ICU, while yy gives its last two
      // digits.
      return std::string(std::max<size_t>(count, 2), 'y');
    case 'h':
    case 'H':
    case 'm':
    case 's':
      return std::string(std::min<size_t>(count, 2), letter);
    case 'f':
      return std::string(count, 'S');
    case 't':
      return "a";
    case 'g':
      return "G";
    default:
      return {};
  }
}

std::string ToIcuPattern(std::string_view format, bool hasDay = false) {
  // The known letters were found in the tables before this call, so a single one here is unknown.
  // "%d" has two characters and passes.
  if (format.size() == 1) Refuse(format);
  std::string pattern, plain;
  auto endPlain = [&] {
    if (plain.empty()) return;
    std::string doubled;
    for (char c : plain) doubled.append(c == '\'' ? 2 : 1, c);
    // Apostrophes alone need no quotes, and would be counted with them.
    pattern += plain.find_first_not_of('\'') == plain.npos ? doubled : "'" + doubled + "'";
    plain.clear();
  };
  for (size_t i = 0; i < format.size(); ++i) {
    char letter = format[i];
    size_t count = std::min(format.find_first_not_of(letter, i), format.size()) - i;
    // A day number starts the whole pattern over, because a month before it needs the other ending
    // too: "MMMM d" gives "MMMM' 'd", while "MMMM yyyy" gives "LLLL' 'yyyy".
    if (letter == 'd' && count <= 2 && !hasDay) return ToIcuPattern(format, true);
    if (std::string field = ToField(letter, count, hasDay); !field.empty()) {
      endPlain();
      pattern += field;
      i += count - 1;
    } else if (letter == '\'' || letter == '"') {
      size_t end = format.find(letter, i + 1);
      if (end == format.npos) Refuse(format);
      // Quoted text joins the plain text around it, since two quoted pieces side by side would
      // read as an apostrophe between them in ICU.
      plain += format.substr(i + 1, end - i - 1);
      i = end;
    } else if (letter == '\\') {
      if (++i == format.size()) Refuse(format);
      plain += format[i];
    } else if (letter != '%') {
      plain += letter;
    }
  }
  endPlain();
  return pattern;
}

}  // namespace

std::string Write(DateTime dateTime, const std::string& culture, std::string_view format) {
  UErrorCode status = U_ZERO_ERROR;
  const char* machinePattern = Find(MachinePatterns, format);
  // The "r" form holds names of day and month, which must be English whatever the culture.
  icu::Locale locale = icu::Locale::createCanonical(machinePattern ? "en-US" : culture.c_str());
  icu::UnicodeString pattern;
  if (const char* skeleton = Find(Skeletons, format)) {
    std::unique_ptr<icu::DateTimePatternGenerator> generator(
        icu::DateTimePatternGenerator::createInstance(locale, status));
    Check(status);
    // The j in a skeleton becomes the hour that the locale prefers: of 12 in en-US, of 24 in
    // de-DE.
    pattern = generator->getBestPattern(skeleton, status);
  } else {
    pattern = icu::UnicodeString::fromUTF8(machinePattern ? machinePattern : ToIcuPattern(format));
  }
  // Today's calendar back to the year 1, and no time zone.
  icu::GregorianCalendar calendar(*icu::TimeZone::getGMT(), locale, status);
  // By default ICU counts days before 15 October 1582 in the Julian calendar, which would show
  // other dates than DateTime holds.
  calendar.setGregorianChange(DateTimeUtil::ToUtcMillisecondsSinceEpoch(DateTimeUtil::MinValue), status);
  icu::SimpleDateFormat writer(pattern, locale, status);
  Check(status);
  // The writer's own calendar would be in the default time zone and shift the hour.
  writer.setCalendar(calendar);
  icu::UnicodeString text;
  writer.format(DateTimeUtil::ToUtcMillisecondsSinceEpoch(dateTime), text);
  // The app's font has no narrow blank.
  text.findAndReplace(u"\u202F", u" ");
  std::string result;
  return text.toUTF8String(result);
}

std::string CapitalizeFirstLetter(const std::string& text) {
  if (text.empty()) return text;
  icu::UnicodeString letters = icu::UnicodeString::fromUTF8(text);
  // A whole code point, which may take two UTF-16 units. Changing the first byte of the UTF-8 text
  // would break letters such as those of Russian.
  UChar32 first = letters.char32At(0);
  std::string result;
  return letters.replace(0, U16_LENGTH(first), u_toupper(first)).toUTF8String(result);
}

}  // namespace KippoUtils::CultureDates
