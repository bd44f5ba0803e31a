#pragma once

#include <optional>
#include <string>
#include <string_view>

// Numbers and flags as the store keeps them, the same in every language. Reading skips blanks around a value,
// and answers none for a text that is no such value.
namespace KippoUtils::StoredText {

// With as many digits as it takes to read it back exactly: "7", "0.1", "1E+20".
std::string FromDouble(double value);
// Older files may have a decimal comma.
std::optional<double> ToDouble(std::string_view text);
std::optional<int> ToInt(std::string_view text);
// "True" or "False", in any letter case.
std::optional<bool> ToBool(std::string_view text);

}  // namespace KippoUtils::StoredText
