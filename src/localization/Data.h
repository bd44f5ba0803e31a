#pragma once

#include <string>
#include <string_view>

namespace KippoLocalization {

// An identifier such as "pt-BR" or "zh-Hant-TW" and its parts: language, script and country. Parts that it
// lacks are empty.
class Data {
 public:
  Data() = default;
  // Throws when the text is empty or of another form. "enUS" and "en US" are fine too and stay as they are.
  explicit Data(std::string_view identifier);
  // Composes the identifier. Only the language must be there.
  Data(std::string_view languageCode, std::string_view scriptCode, std::string_view countryCode);

  // Whether the constructor takes it.
  static bool IsValid(std::string_view identifier);
  static bool IsValid(std::string_view languageCode, std::string_view scriptCode,
                      std::string_view countryCode);
  // The next wider one: "zh-Hant" for "zh-Hant-TW", "pt" for "pt-BR". Empty when there is no country to leave
  // out. Throws like the constructor.
  static std::string GetParentIdentifier(std::string_view identifier);

  const std::string& GetIdentifier() const { return m_Identifier; }
  const std::string& GetLanguageCode() const { return m_LanguageCode; }
  const std::string& GetScriptCode() const { return m_ScriptCode; }
  const std::string& GetCountryCode() const { return m_CountryCode; }

  bool operator==(const Data&) const = default;

 private:
  bool Parse(std::string_view identifier);

  std::string m_Identifier, m_LanguageCode, m_ScriptCode, m_CountryCode;
};

}  // namespace KippoLocalization
