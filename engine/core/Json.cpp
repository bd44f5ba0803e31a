/*
 * Reads JSON texts into Json values, writes them back and gives access to their content. Parse
 * lets the nlohmann parser send events to a Builder, which keeps a stack of the objects and arrays
 * still open and moves each finished one into its parent. ToText walks the finished value
 * recursively. The const accessors answer a wrong kind with a fallback or a shared empty value,
 * while the changing ones turn the value into the kind they need.
 */
#include "engine/core/Json.h"

#include <charconv>
#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>
#include <unordered_set>

namespace Engine {
namespace {

// Builds the value from the parser's events.
class Builder : public nlohmann::json_sax<nlohmann::json> {
 public:
  Json Result;
  std::string Error;

  bool null() override { return Put(Json()); }
  bool boolean(bool value) override { return Put(Json(value)); }
  bool number_integer(number_integer_t value) override { return Put(Json(int64_t{value})); }
  // Integers without a minus sign arrive here. Those above the int64 range become a double, since
  // the cast would turn them negative.
  bool number_unsigned(number_unsigned_t value) override {
    if (value > static_cast<uint64_t>(std::numeric_limits<int64_t>::max()))
      return Put(Json(static_cast<double>(value)));
    return Put(Json(static_cast<int64_t>(value)));
  }
  bool number_float(number_float_t value, const string_t&) override { return Put(Json(double{value})); }
  bool string(string_t& value) override { return Put(Json(std::move(value))); }
  bool binary(binary_t&) override { return false; }
  bool start_object(size_t) override { return Open(Json::MakeObject()); }
  bool end_object() override { return Close(); }
  bool start_array(size_t) override { return Open(Json::MakeArray()); }
  bool end_array() override { return Close(); }
  // Comes before the member's value. The name waits in its level until Put takes it, even while a
  // nested object or array is read, as that has a level of its own.
  bool key(string_t& name) override {
    if (!m_Levels.back().Names.insert(name).second) {
      Error = "the name \"" + name + "\" is given twice";
      return false;
    }
    m_Levels.back().Key = std::move(name);
    return true;
  }
  bool parse_error(size_t, const std::string&, const nlohmann::json::exception& exception) override {
    Error = exception.what();
    return false;
  }

 private:
  struct Level {
    Json Value;
    std::string Key;
    std::unordered_set<std::string> Names;
  };

  bool Open(Json value) {
    // The 501st open object or array is refused, which bounds the recursion in AppendValue when a
    // parsed value is written.
    if (m_Levels.size() >= 500) {
      Error = "nested too deeply";
      return false;
    }
    m_Levels.push_back({std::move(value), {}, {}});
    return true;
  }
  // The level is removed before Put, so that Put sees the parent, or no level at all for the
  // outermost value.
  bool Close() {
    Json value = std::move(m_Levels.back().Value);
    m_Levels.pop_back();
    return Put(std::move(value));
  }
  bool Put(Json value) {
    if (m_Levels.empty()) {
      Result = std::move(value);
    } else if (Level& level = m_Levels.back(); level.Value.IsArray()) {
      level.Value.Elements().push_back(std::move(value));
    } else {
      // The names are known to be distinct, so there is no need to look for the member.
      level.Value.AddMember(std::move(level.Key), std::move(value));
    }
    return true;
  }

  std::vector<Level> m_Levels;
};

// Broken UTF-8 is replaced, or no reader would take the whole text.
void AppendText(std::string& out, const std::string& text) {
  // The call adds the quotes and escapes; with its default handler it would throw on broken UTF-8.
  out += nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

void AppendValue(std::string& out, const Json& value, bool indented, int depth) {
  auto newLine = [&](int level) {
    if (!indented) return;
    out += '\n';
    out.append(static_cast<size_t>(level) * 2, ' ');
  };
  if (value.IsNull()) {
    out += "null";
  } else if (value.IsBool()) {
    out += value.AsBool() ? "true" : "false";
  } else if (value.IsInteger()) {
    // Integers must be handled before IsNumber is asked, which holds for them too: 3 would be
    // written as 3.0.
    out += std::to_string(value.AsInteger());
  } else if (value.IsNumber()) {
    double number = value.AsNumber();
    char buffer[64];
    // JSON has no infinity and no not-a-number.
    if (!std::isfinite(number)) number = 0;
    auto end = std::to_chars(buffer, buffer + sizeof buffer, number).ptr;
    std::string text(buffer, end);
    // A whole double such as 3 is written as "3.0", so that reading the text gives a double again
    // and not an integer.
    if (text.find_first_of(".e") == std::string::npos) text += ".0";
    out += text;
  } else if (value.IsText()) {
    AppendText(out, value.AsText());
  } else {
    bool isArray = value.IsArray();
    out += isArray ? '[' : '{';
    bool first = true;
    auto separate = [&] {
      if (!first) out += ',';
      first = false;
      newLine(depth + 1);
    };
    for (const Json& element : value.Elements()) {
      separate();
      AppendValue(out, element, indented, depth + 1);
    }
    for (const auto& [name, member] : value.GetMembers()) {
      separate();
      AppendText(out, name);
      out += indented ? ": " : ":";
      AppendValue(out, member, indented, depth + 1);
    }
    // Without any content the brackets stay together, as [] or {}, even when indented.
    if (!first) newLine(depth);
    out += isArray ? ']' : '}';
  }
}

}  // namespace

Json Json::Parse(std::string_view text, std::string* error) {
  Builder builder;
  bool read = nlohmann::json::sax_parse(text.begin(), text.end(), &builder);
  if (error) *error = read ? std::string() : builder.Error.empty() ? "not a JSON text" : builder.Error;
  return read ? std::move(builder.Result) : Json();
}

std::string Json::ToText(bool indented) const {
  std::string text;
  AppendValue(text, *this, indented, 0);
  return text;
}

bool Json::AsBool(bool fallback) const {
  const bool* value = std::get_if<bool>(&m_Value);
  return value ? *value : fallback;
}

int64_t Json::AsInteger(int64_t fallback) const {
  if (const int64_t* value = std::get_if<int64_t>(&m_Value)) return *value;
  const double* real = std::get_if<double>(&m_Value);
  // Decimals are cut off, so 2.9 gives 2. The bound keeps the cast within int64, which ends at
  // about 9.22e18; not-a-number fails the comparison and gives the fallback.
  return real && std::abs(*real) < 9e18 ? static_cast<int64_t>(*real) : fallback;
}

double Json::AsNumber(double fallback) const {
  if (const double* value = std::get_if<double>(&m_Value)) return *value;
  const int64_t* integer = std::get_if<int64_t>(&m_Value);
  return integer ? static_cast<double>(*integer) : fallback;
}

const std::string& Json::AsText() const {
  static const std::string empty;
  const std::string* value = std::get_if<std::string>(&m_Value);
  return value ? *value : empty;
}

const Json::Array& Json::Elements() const {
  static const Array empty;
  const Array* value = std::get_if<Array>(&m_Value);
  return value ? *value : empty;
}

// Asking a value of another kind for changeable elements discards its content: a text or an object
// becomes an empty array.
Json::Array& Json::Elements() {
  if (!IsArray()) m_Value = Array();
  return std::get<Array>(m_Value);
}

const Json::Members& Json::GetMembers() const {
  static const Members empty;
  const Members* value = std::get_if<Members>(&m_Value);
  return value ? *value : empty;
}

size_t Json::Size() const { return IsArray() ? Elements().size() : GetMembers().size(); }

// Compares the names in turn, so the time grows with their number. The pointer may dangle once a
// member is added.
const Json* Json::Find(std::string_view name) const {
  for (const Member& member : GetMembers())
    if (member.first == name) return &member.second;
  return nullptr;
}

const Json& Json::operator[](std::string_view name) const {
  static const Json null;
  const Json* value = Find(name);
  return value ? *value : null;
}

// An index past the end, or a value that is no array, gives the shared null value, so lookups can
// be chained without checks.
const Json& Json::operator[](size_t index) const {
  static const Json null;
  return index < Elements().size() ? Elements()[index] : null;
}

Json& Json::Set(std::string_view name, Json value) {
  // A replaced member keeps its place in the order. The cast is allowed because this object is not
  // const here.
  if (const Json* old = Find(name)) return const_cast<Json&>(*old) = std::move(value);
  return AddMember(std::string(name), std::move(value));
}

// Does not look for the name: with a repeated one, Find would return the older member. The
// returned reference holds until the next member is added, which may move them all.
Json& Json::AddMember(std::string name, Json value) {
  if (!IsObject()) m_Value = Members();
  return std::get<Members>(m_Value).emplace_back(std::move(name), std::move(value)).second;
}

Json& Json::Append(Json value) { return Elements().emplace_back(std::move(value)); }

}  // namespace Engine
