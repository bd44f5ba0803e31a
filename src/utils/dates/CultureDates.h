#pragma once

#include <string>
#include <string_view>

#include "utils/dates/DateTimeUtil.h"

// Dates as the people of a country write them.
namespace KippoUtils::CultureDates {

// The culture is a name such as "pt-BR". Throws for a wrong format.
//
// A format of one letter leaves the order to the culture:
//   d, D  short and long date    t, T  time without and with seconds    M  month and day    Y  year and month
//   g, G  short date and t or T  f, F  long date and t or T             none: G
//   s, u, o, r  forms for machines, the same in all cultures
//
// A longer one, such as "dddd, d. MMMM", is a pattern. Doubled letters give two digits:
//   d  day          ddd, dddd  short and whole name of the weekday      yy, yyyy  year      g  era
//   M  month        MMM, MMMM  short and whole name of the month        tt  AM or PM
//   h, H  hour of 12 or 24     m  minute     s  second     f to fffffff  digits of the second's fraction
// All else stands for itself, and so does what is in quotes or follows a backslash. "%d" is the pattern "d".
std::string Write(DateTime dateTime, const std::string& culture, std::string_view format);

std::string CapitalizeFirstLetter(const std::string& text);

}  // namespace KippoUtils::CultureDates
