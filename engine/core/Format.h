#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

namespace Engine {

// One value to be put into a text.
class FormatArgument {
 public:
  template <class T>
  FormatArgument(const T& value) {
    if constexpr (std::is_same_v<T, bool>) {
      m_Kind = Kind::Text;
      m_Text = value ? "True" : "False";
    } else if constexpr (std::is_enum_v<T>) {
      m_Kind = Kind::Integer;
      m_Integer = static_cast<int64_t>(value);
    } else if constexpr (std::is_integral_v<T>) {
      m_Kind = Kind::Integer;
      m_Integer = static_cast<int64_t>(value);
    } else if constexpr (std::is_floating_point_v<T>) {
      m_Kind = std::is_same_v<T, float> ? Kind::Float : Kind::Double;
      m_Real = value;
    } else {
      m_Kind = Kind::Text;
      m_Text = std::string_view(value);
    }
  }
  FormatArgument(const char* value) : m_Kind(Kind::Text), m_Text(value ? value : "") {}
  FormatArgument(std::nullptr_t) : m_Kind(Kind::Text) {}

  // Appends the value in the given form: "", "D4", "0000", "F1", "x2", "0.0", "0.##". An unknown form counts
  // as none. Numbers are written the same in every language.
  void AppendTo(std::string& text, std::string_view form) const;

 private:
  enum class Kind : uint8_t { Text, Integer, Float, Double };
  Kind m_Kind;
  int64_t m_Integer = 0;
  double m_Real = 0;
  std::string_view m_Text;
};

// Fills the placeholders {0}, {1:D4} ... of a format; {{ and }} are single braces. A broken placeholder, or
// one without a value, is printed as it stands: a wrong text never ends its caller.
std::string FormatList(std::string_view format, std::span<const FormatArgument> arguments);

template <class... T>
std::string Format(std::string_view format, const T&... values) {
  if constexpr (sizeof...(T) == 0) {
    return FormatList(format, {});
  } else {
    const FormatArgument arguments[] = {FormatArgument(values)...};
    return FormatList(format, arguments);
  }
}

}  // namespace Engine
