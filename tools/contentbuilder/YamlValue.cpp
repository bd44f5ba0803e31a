/*
 * Turns YAML text into a tree of YamlValue whose values carry their lines, and reports what is
 * wrong as a ContentError. ReadYaml loads a file and passes its text to ParseYaml, where a Reader
 * first checks the letters, then yaml-cpp parses the text, and then the Reader walks the nodes
 * from the top down. The Reader also keeps the raw lines, because the parser drops comments and a
 * colour without quotes looks like one. ReadPlainScalar decides the type of what stands without
 * quotes.
 */
#include "tools/contentbuilder/YamlValue.h"

#include <yaml-cpp/depthguard.h>
#include <yaml-cpp/yaml.h>

#include <charconv>
#include <cmath>
#include <sstream>

#include "engine/device/Files.h"
#include "tools/contentbuilder/ContentError.h"

namespace Content {
namespace {

using Engine::Json;

class Reader {
 public:
  Reader(std::string name, const std::string& text) : m_Name(std::move(name)) {
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) m_Lines.push_back(std::move(line));
    // What is built of it is JSON, which takes no other letters.
    for (size_t i = 0; i < m_Lines.size(); ++i)
      if (Json::Parse(Json(m_Lines[i]).ToText()).AsText() != m_Lines[i])
        Fail(static_cast<int>(i) + 1, "text in UTF-8 expected");
  }

  YamlValue Read(const YAML::Node& node, int line, int depth) {
    YamlValue value;
    // yaml-cpp counts lines from 0 and gives -1 to a node without a place, which then keeps the
    // line passed down by its parent.
    if (int own = node.Mark().line; own >= 0) line = own + 1;
    value.Line = line;
    if (depth > 200) Fail(line, "nested too deeply");
    switch (node.Type()) {
      case YAML::NodeType::Sequence:
        value.Is = YamlValue::Kind::List;
        for (const YAML::Node& element : node) value.Elements.push_back(Read(element, line, depth + 1));
        break;
      case YAML::NodeType::Map:
        value.Is = YamlValue::Kind::Map;
        for (const auto& member : node) ReadMember(value, member.first, member.second, depth);
        break;
      case YAML::NodeType::Scalar:
        value.Text = node.Scalar();
        // A quoted text has the tag "!".
        value.Scalar = node.Tag() == "!" ? Json(value.Text) : ReadPlainScalar(value.Text);
        break;
      // An empty value stays as YamlValue begins: a scalar without text. ReadMember relies on this
      // to notice a value that was taken for a comment.
      default:
        break;
    }
    return value;
  }

  [[noreturn]] void Fail(int line, const std::string& problem) const {
    throw ContentError(m_Name, line, problem);
  }

 private:
  void ReadMember(YamlValue& map, const YAML::Node& key, const YAML::Node& member, int depth) {
    int line = key.Mark().line + 1;
    if (!key.IsScalar()) Fail(line, "a name expected");
    const std::string& name = key.Scalar();
    if (map.Find(name)) Fail(line, "\"" + name + "\" is given twice");
    YamlValue value = Read(member, line, depth + 1);
    // The line of the name is where people look.
    value.Line = line;
    if (value.Is == YamlValue::Kind::Scalar && value.Scalar.IsNull() && IsCommentedOut(line, name))
      Fail(line, "a text that begins with # needs quotes");
    map.Members.push_back({name, std::move(value)});
  }

  // Color: #ff7b6b
  bool IsCommentedOut(int line, const std::string& name) const {
    if (static_cast<size_t>(line) > m_Lines.size()) return false;
    const std::string& text = m_Lines[static_cast<size_t>(line) - 1];
    size_t end = text.find(name + ":");
    if (end == std::string::npos) return false;
    end = text.find_first_not_of(' ', end + name.size() + 1);
    // In "Color: #ff7b6b" the first letter after the name and its spaces is #, and the f behind it
    // is a hexadecimal digit, so it counts as a colour. In "Color: # later" a space follows, so it
    // is a real comment and the value stays empty.
    return end != std::string::npos && end + 1 < text.size() && text[end] == '#' &&
           std::isxdigit(static_cast<unsigned char>(text[end + 1]));
  }

  std::string m_Name;
  std::vector<std::string> m_Lines;
};

}  // namespace

Json ReadPlainScalar(const std::string& text) {
  if (text.empty() || text == "~" || text == "null") return {};
  if (text == "true") return true;
  if (text == "false") return false;
  std::string_view digits = std::string_view(text).substr(text[0] == '-' || text[0] == '+' ? 1 : 0);
  auto isDigit = [&](size_t i) { return i < digits.size() && digits[i] >= '0' && digits[i] <= '9'; };
  // An identifier such as 00012 stays a text.
  bool isNumber = digits.find_first_not_of("0123456789.eE+-") == digits.npos &&
                  (isDigit(0) ? digits[0] != '0' || !isDigit(1) : digits.starts_with('.'));
  // -5, 0.5 and .5 pass, 00012 does not. The test looks only at the letters and the beginning: 1-2
  // passes it as well, and becomes a text at the end because neither conversion below uses it up.
  if (!isNumber) return text;
  const char *begin = text.data() + (text[0] == '+' ? 1 : 0), *end = text.data() + text.size();
  int64_t integer = 0;
  // The conversion must reach the end of the text, so 1.5, which stops at the point, goes on to be
  // read as a real number. So does an integer that does not fit in 64 bits.
  if (auto [last, error] = std::from_chars(begin, end, integer); last == end && error == std::errc())
    return integer;
  double real = 0;
  // What is too large would become infinite in a float.
  if (auto [last, error] = std::from_chars(begin, end, real);
      last == end && error == std::errc() && std::isfinite(static_cast<float>(real)))
    return real;
  return text;
}

const YamlValue* YamlValue::Find(std::string_view name) const {
  for (const Member& member : Members)
    if (member.Name == name) return &member.Value;
  return nullptr;
}

Json YamlValue::ToJson() const {
  if (Is == Kind::Scalar) return Scalar;
  Json json = Is == Kind::List ? Json::MakeArray() : Json::MakeObject();
  for (const YamlValue& element : Elements) json.Append(element.ToJson());
  for (const Member& member : Members) json.AddMember(member.Name, member.Value.ToJson());
  return json;
}

YamlValue ReadYaml(const std::filesystem::path& file, const std::string& name) {
  std::string error;
  std::optional<std::string> text = Engine::Files::Read(file.string(), &error);
  if (!text) throw ContentError(name, 0, error);
  return ParseYaml(*text, name);
}

YamlValue ParseYaml(const std::string& text, const std::string& name) {
  Reader reader(name, text);
  try {
    std::vector<YAML::Node> documents = YAML::LoadAll(text);
    if (documents.size() > 1) reader.Fail(0, "one document expected; \"---\" begins another one");
    return documents.empty() ? YamlValue() : reader.Read(documents.front(), 1, 0);
  } catch (const YAML::DeepRecursion&) {
    // DeepRecursion is itself a YAML::Exception, so it has to be caught before the handler below.
    reader.Fail(0, "nested too deeply");
  } catch (const YAML::Exception& exception) {
    reader.Fail(exception.mark.line + 1, exception.msg);
  }
}

}  // namespace Content
