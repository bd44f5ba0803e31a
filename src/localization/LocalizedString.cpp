/*
 * Holds the values of one text and picks the plural form for a count. A language's rule turns the
 * count into an index, and GetPluralString takes the value at that index, so the values must stand
 * in the order that the rule numbers them. Rules and form counts are worked out from the language
 * identifier at the first request and then kept.
 */
#include "localization/LocalizedString.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/PerWorld.h"

namespace KippoLocalization {
namespace {

// Matching by beginning lets "zh" cover "zh-Hans" and "zh-Hant".
bool StartsWithAny(const std::string& identifier, std::initializer_list<const char*> beginnings) {
  return std::ranges::any_of(beginnings, [&](const char* text) { return identifier.starts_with(text); });
}

// 11 to 14 must be tested first, since their last digits would select other forms: 112 leaves 12
// and gives 2, but 21 gives 0, 3 gives 1 and 5 gives 2.
int GetRussianForm(float count) {
  if (LocalizedString::CountEquals(std::fmod(std::abs(count), 100.0f), {11, 12, 13, 14})) return 2;
  if (LocalizedString::CountEndsWith(count, {1})) return 0;
  return LocalizedString::CountEndsWith(count, {2, 3, 4}) ? 1 : 2;
}

PluralizationRule GetDefaultPluralizationRule(const std::string& identifier) {
  if (StartsWithAny(identifier, {"zh", "ja", "ko", "th", "tr"})) return [](float) { return 0; };
  if (StartsWithAny(identifier, {"en", "da", "de", "nl", "no", "se", "fi", "it", "es", "pt-PT"}))
    return [](float count) { return LocalizedString::CountEquals(count, {1}) ? 0 : 1; };
  // Unlike in the group above, zero takes the first form here: 0 gives 0 in French but 1 in
  // English.
  if (StartsWithAny(identifier, {"fr", "pt-BR"}))
    return [](float count) { return LocalizedString::CountEquals(count, {0, 1}) ? 0 : 1; };
  if (StartsWithAny(identifier, {"ru"})) return GetRussianForm;
  Engine::Log::Warning(nullptr, "Could not get pluralization rule for language: {0}", identifier);
  // GetPluralString turns -1 into an empty text.
  return [](float) { return -1; };
}

// Keep this in step with the rules above: the count is the highest form that the language's rule
// returns plus one, such as 3 for Russian with its forms 0 to 2.
int GetDefaultPluralCount(const std::string& identifier) {
  if (StartsWithAny(identifier,
                    {"en", "da", "de", "nl", "no", "se", "fi", "it", "es", "pt-PT", "fr", "pt-BR"}))
    return 2;
  return StartsWithAny(identifier, {"ru"}) ? 3 : 1;
}

template <class T>
using ByLanguage = Engine::PerWorld<std::map<std::string, T>>;
ByLanguage<PluralizationRule> s_PluralizationRules;
ByLanguage<int> s_PluralCounts;

// The language's value, which is found out at the first request.
template <class T>
T& GetCached(const ByLanguage<T>& cache, const Language& language, T (*getDefault)(const std::string&)) {
  // The default is worked out only when the identifier is missing, so a count stored by
  // SetPluralCount beforehand stays in force.
  auto found = cache->find(language.GetIdentifier());
  if (found == cache->end())
    found = cache->emplace(language.GetIdentifier(), getDefault(language.GetIdentifier())).first;
  return found->second;
}

}  // namespace

LocalizedString::LocalizedString(const Engine::Json& entry) : m_Key(entry["key"].AsText()) {
  for (const Engine::Json& value : entry["values"].Elements()) m_Values.push_back(value.AsText());
}

std::string LocalizedString::GetString() const { return m_Values.empty() ? "" : m_Values[0]; }

std::string LocalizedString::GetPluralString(int count, const PluralizationRule& rule) const {
  if (!rule) return {};
  // With the values "coin" and "coins" in English, a count of 3 gives form 1, "coins". A form
  // beyond the values gives an empty text.
  int form = rule(static_cast<float>(count));
  return form >= 0 && static_cast<size_t>(form) < m_Values.size() ? m_Values[static_cast<size_t>(form)] : "";
}

PluralizationRule LocalizedString::GetPluralizationRule(const Language& language) {
  return GetCached(s_PluralizationRules, language, GetDefaultPluralizationRule);
}
void LocalizedString::SetPluralizationRule(const Language&, const PluralizationRule&) {
  throw std::logic_error("Not implemented");
}

int LocalizedString::GetPluralCount(const Language& language) {
  return GetCached(s_PluralCounts, language, GetDefaultPluralCount);
}
void LocalizedString::SetPluralCount(const Language& language, int count) {
  (*s_PluralCounts)[language.GetIdentifier()] = count;
}

bool LocalizedString::CountEquals(float count, std::initializer_list<float> values) {
  return std::ranges::any_of(values, [&](float value) { return std::abs(value - count) < 0.001f; });
}

bool LocalizedString::CountEndsWith(float count, std::initializer_list<int> digits) {
  // The pattern writes a whole count without a decimal point, so 21 ends in '1'. Only one
  // character is compared, so digits must be 0 to 9.
  char last = Engine::Format("{0:0.######}", count).back();
  return std::ranges::any_of(digits, [&](int digit) { return last == '0' + digit; });
}

}  // namespace KippoLocalization
