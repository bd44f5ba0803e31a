#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace Engine {

// A JSON value. Objects keep the order of their members. Reading never throws: a value of another kind gives
// the fallback, a missing member gives the null value.
class Json {
 public:
  using Member = std::pair<std::string, Json>;
  using Array = std::vector<Json>;
  using Members = std::vector<Member>;

  Json() = default;
  Json(std::nullptr_t) {}
  Json(bool value) : m_Value(value) {}
  Json(int value) : m_Value(static_cast<int64_t>(value)) {}
  Json(unsigned value) : m_Value(static_cast<int64_t>(value)) {}
  Json(int64_t value) : m_Value(value) {}
  Json(float value) : m_Value(static_cast<double>(value)) {}
  Json(double value) : m_Value(value) {}
  Json(const char* value) : m_Value(std::string(value)) {}
  Json(std::string_view value) : m_Value(std::string(value)) {}
  Json(std::string value) : m_Value(std::move(value)) {}
  Json(Array value) : m_Value(std::move(value)) {}
  Json(Members value) : m_Value(std::move(value)) {}
  static Json MakeArray() { return Json(Array()); }
  static Json MakeObject() { return Json(Members()); }

  // Reads a whole text. On failure the result is null and the error says what is wrong and where.
  // Repeated member names are refused.
  static Json Parse(std::string_view text, std::string* error = nullptr);
  // Compact, or indented by two spaces. Numbers are written the same in every language.
  std::string ToText(bool indented = false) const;

  bool IsNull() const { return std::holds_alternative<std::monostate>(m_Value); }
  bool IsBool() const { return std::holds_alternative<bool>(m_Value); }
  bool IsInteger() const { return std::holds_alternative<int64_t>(m_Value); }
  bool IsNumber() const { return IsInteger() || std::holds_alternative<double>(m_Value); }
  bool IsText() const { return std::holds_alternative<std::string>(m_Value); }
  bool IsArray() const { return std::holds_alternative<Array>(m_Value); }
  bool IsObject() const { return std::holds_alternative<Members>(m_Value); }

  bool AsBool(bool fallback = false) const;
  int64_t AsInteger(int64_t fallback = 0) const;
  double AsNumber(double fallback = 0) const;
  // The text, or an empty one.
  const std::string& AsText() const;
  // The elements, or none.
  const Array& Elements() const;
  Array& Elements();
  // The members, or none.
  const Members& GetMembers() const;

  size_t Size() const;
  // The member of that name, or null when there is none.
  const Json* Find(std::string_view name) const;
  // The member of that name, or the null value.
  const Json& operator[](std::string_view name) const;
  const Json& operator[](size_t index) const;
  // Sets or adds a member; a value that is no object becomes one.
  Json& Set(std::string_view name, Json value);
  // Adds a member whose name is known to be new.
  Json& AddMember(std::string name, Json value);
  // Appends an element; a value that is no array becomes one.
  Json& Append(Json value);

  bool operator==(const Json&) const = default;

 private:
  std::variant<std::monostate, bool, int64_t, double, std::string, Array, Members> m_Value;
};

}  // namespace Engine
