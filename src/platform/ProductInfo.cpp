/*
 * Binds the product's fields for loading and reduces a version text to its first two numbers. The
 * setters store what they are given; the check applies only where it is called.
 */
#include "platform/ProductInfo.h"

#include <charconv>

#include "engine/core/Format.h"

using namespace Engine;

namespace KippoPlatform {

void ProductInfo::Declare(ClassBuilder& c) {
  c.Field("DisplayName", &ProductInfo::m_DisplayName);
  c.Field("AnalyticsName", &ProductInfo::m_AnalyticsName);
  c.Field("AppCode", &ProductInfo::m_AppCode);
  c.Field("Identifier", &ProductInfo::m_Identifier);
  c.Field("Version", &ProductInfo::m_Version);
  c.Field("Build", &ProductInfo::m_Build);
  c.Field("EngineServicesOptions", &ProductInfo::m_EngineServicesOptions);
}

std::string ProductInfo::CheckVersion(std::string_view input) {
  constexpr char Fallback[] = "1.0";
  std::vector<int> numbers;
  // The <= allows one more pass for an empty last part, so "2." fails to parse there and gives
  // "1.0".
  for (size_t start = 0, end; start <= input.size(); start = end + 1) {
    end = std::min(input.find('.', start), input.size());
    int& number = numbers.emplace_back();
    auto [rest, error] = std::from_chars(input.data() + start, input.data() + end, number);
    // Refuses an empty part, a number too large for int, trailing text as in "5b", and a minus
    // sign, which from_chars accepts.
    if (error != std::errc() || rest != input.data() + end || number < 0) return Fallback;
  }
  return numbers.size() >= 2 && numbers.size() <= 4 ? Format("{0}.{1}", numbers[0], numbers[1]) : Fallback;
}

}  // namespace KippoPlatform

ENGINE_CLASS(KippoPlatform::ProductInfo)
