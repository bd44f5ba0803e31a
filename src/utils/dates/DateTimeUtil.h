#pragma once

#include <chrono>
#include <string>
#include <string_view>

namespace KippoLocalization {
class Language;
}

namespace KippoUtils {

// What a calendar and a clock show. It does not know its time zone, and the "Z" in its texts is only a
// letter: nothing is converted.
using DateTime = std::chrono::local_time<std::chrono::milliseconds>;

class DateTimeUtil {
 public:
  // The first moment of the year 1.
  static constexpr DateTime MinValue = std::chrono::local_days(std::chrono::year(1) / 1 / 1);

  // In local time.
  static DateTime Now();

  // "2020-01-31 13:05:09Z"
  static std::string ToString(DateTime value);
  // Reads that, and the other usual forms: "2020-01-31", "2020-01-31T13:05:09.5+01:00" (which gives UTC),
  // "01/31/2020 1:05 PM", "Fri, 31 Jan 2020 13:05:09 GMT", "January 31, 2020". A failure gives MinValue.
  static bool TryParse(std::string_view value, DateTime& dateTime);
  static DateTime ToDateTime(std::string_view value);

  // The epoch is the start of 1970. Throws for what lies outside the years 1 to 9999.
  static DateTime ToUtcDateTime(double millisecondsSinceEpoch);
  static double ToUtcMillisecondsSinceEpoch(DateTime dateTime);
  static double UtcNowMillisecondsSinceEpoch();

  // "2020-01-31T13:05:09.042Z"
  static std::string ToIso8601String(DateTime value);
  // These read exactly that. The second throws for anything else.
  static bool TryParseIso8601StringToDateTime(std::string_view value, DateTime& result);
  static DateTime Iso8601StringToDateTime(std::string_view value);

  // For people to read; CultureDates.h explains formats. Languages that the app does not speak get American
  // English. A wrong format is logged, and gives date and time as the current locale writes them.
  static std::string ToLocalizedString(DateTime dateTime, const KippoLocalization::Language& activeLanguage,
                                       std::string_view dataTimeFormat, bool capitalizeFirstLetter);
};

}  // namespace KippoUtils
