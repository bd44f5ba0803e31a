/*
 * Splits a language identifier into its parts and joins parts into an identifier. Parse takes
 * piece after piece off the front of a view and succeeds only if nothing is left; the parsing
 * constructor turns a failure into an exception, while IsValid just returns it. Letter case tells
 * the parts apart, so callers have to put it right beforehand.
 */
#include "localization/Data.h"

#include <algorithm>
#include <stdexcept>

namespace KippoLocalization {
namespace {

bool IsUpper(char c) { return c >= 'A' && c <= 'Z'; }
bool IsLower(char c) { return c >= 'a' && c <= 'z'; }
// The underscore counts as part of a word and not as a separator, so "pt_BR" is refused.
bool IsWordCharacter(char c) { return IsUpper(c) || IsLower(c) || (c >= '0' && c <= '9') || c == '_'; }

size_t CountLower(std::string_view text) {
  return static_cast<size_t>(std::ranges::find_if_not(text, IsLower) - text.begin());
}

std::string Take(std::string_view& text, size_t count) {
  std::string taken(text.substr(0, count));
  // The count must not exceed the length, because remove_prefix does not check it.
  text.remove_prefix(count);
  return taken;
}

void SkipSeparator(std::string_view& text) {
  if (!text.empty() && !IsWordCharacter(text[0])) text.remove_prefix(1);
}

}  // namespace

Data::Data(std::string_view identifier) {
  if (identifier.empty()) throw std::invalid_argument("identifier");
  if (!Parse(identifier)) throw std::invalid_argument("Invalid format: identifier");
}

Data::Data(std::string_view languageCode, std::string_view scriptCode, std::string_view countryCode)
    : m_Identifier(languageCode),
      m_LanguageCode(languageCode),
      m_ScriptCode(scriptCode),
      m_CountryCode(countryCode) {
  if (languageCode.empty()) throw std::invalid_argument("languageCode");
  if (!scriptCode.empty()) m_Identifier += "-" + m_ScriptCode;
  if (!countryCode.empty()) m_Identifier += "-" + m_CountryCode;
}

bool Data::Parse(std::string_view identifier) {
  m_Identifier = identifier;
  std::string_view rest = identifier;
  // Counting stops at the first character that is not a small letter, which is why "enUS" needs no
  // separator.
  size_t letters = CountLower(rest);
  if (letters != 2 && letters != 3) return false;
  m_LanguageCode = Take(rest, letters);
  SkipSeparator(rest);
  // A script is a capital with at least two small letters after it. "BR" fails this test and is
  // left for the country.
  if (!rest.empty() && IsUpper(rest[0]) && CountLower(rest.substr(1)) >= 2)
    m_ScriptCode = Take(rest, 1 + CountLower(rest.substr(1)));
  SkipSeparator(rest);
  if (rest.size() == 2 && std::ranges::all_of(rest, IsUpper)) m_CountryCode = Take(rest, 2);
  return rest.empty();
}

bool Data::IsValid(std::string_view identifier) { return Data().Parse(identifier); }

// Matches the composing constructor, which insists on a language but does not check the form of
// the parts.
bool Data::IsValid(std::string_view languageCode, std::string_view, std::string_view) {
  return !languageCode.empty();
}

std::string Data::GetParentIdentifier(std::string_view identifier) {
  Data data(identifier);
  // A script alone is not dropped: "zh-Hant" has no parent here.
  if (data.m_CountryCode.empty()) return {};
  // Composing anew also brings in the dash: "zhHantTW" yields "zh-Hant".
  return Data(data.m_LanguageCode, data.m_ScriptCode, {}).m_Identifier;
}

}  // namespace KippoLocalization
