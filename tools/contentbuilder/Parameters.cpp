/*
 * Fills in a template: ApplyParameters gathers a value for each declared parameter into a
 * Substitution, in order of declaration, and then walks the file's tree with it once. What is put
 * in is not scanned again, so a "$" inside an argument stays as it is. Failures go through
 * Sources, which turns a location into file and line.
 */
#include "tools/contentbuilder/Parameters.h"

#include <algorithm>
#include <cctype>
#include <map>

namespace Content {
namespace {

constexpr char ParametersKey[] = "Parameters";

bool IsRequired(const YamlValue::Member& parameter) { return parameter.Value.Text == "required"; }

class Substitution {
 public:
  explicit Substitution(const Sources& sources) : m_Sources(sources) {}

  void Set(const std::string& name, YamlValue value) { m_Values[name] = std::move(value); }

  // Children come before the value itself; the other way round, a map or list just put in place of
  // "$Name" would be searched for parameters too.
  void Apply(YamlValue& value) const {
    for (YamlValue& element : value.Elements) Apply(element);
    for (auto& [name, member] : value.Members) {
      name = Expand(name, member.Line);
      Apply(member);
    }
    // "$Size" has a name of 4 and a length of 5, so the whole value is replaced, whatever its
    // kind. "$Drawing#hit" has 7 and 12 and is put together as text.
    if (size_t length = GetNameLength(value.Text, 0); length > 0 && length + 1 == value.Text.size()) {
      value = Get(value.Text.substr(1), value.Line);
    } else if (std::string text = Expand(value.Text, value.Line); text != value.Text) {
      // Scalar and Text must agree, so the scalar is read anew from the changed text. An unchanged
      // text keeps the scalar it had.
      value.Scalar = ReadPlainScalar(text);
      value.Text = std::move(text);
    }
  }

 private:
  // Of the name after the "$" at this position, or 0. It begins with a capital, so "$5" is only a text.
  static size_t GetNameLength(const std::string& text, size_t position) {
    auto at = [&](size_t i) { return static_cast<unsigned char>(i < text.size() ? text[i] : 0); };
    if (at(position) != '$' || !std::isupper(at(position + 1))) return 0;
    size_t length = 1;
    while (std::isalnum(at(position + 1 + length))) ++length;
    return length;
  }

  const YamlValue& Get(const std::string& name, int64_t location) const {
    auto found = m_Values.find(name);
    if (found == m_Values.end()) m_Sources.Fail(location, "there is no parameter \"" + name + "\"");
    return found->second;
  }

  std::string Expand(std::string text, int64_t location) const {
    for (size_t i = 0; i < text.size();) {
      size_t length = GetNameLength(text, i);
      if (length == 0) {
        ++i;
        continue;
      }
      const YamlValue& value = Get(text.substr(i + 1, length), location);
      m_Sources.Expect(value, YamlValue::Kind::Scalar, "a text or a number");
      text.replace(i, length + 1, value.Text);
      // With "pictures/bear.svg" for Drawing, 8 characters of "$Drawing#hit" make way for 17, and
      // the scan goes on at the "#".
      i += value.Text.size();
    }
    return text;
  }

  const Sources& m_Sources;
  std::map<std::string, YamlValue> m_Values;
};

}  // namespace

void ApplyParameters(YamlValue& file, const YamlValue* with, int64_t useLocation, const Sources& sources) {
  YamlValue parameters, noArguments;
  if (const YamlValue* declared = file.Find(ParametersKey)) {
    sources.Expect(*declared, YamlValue::Kind::Map, "names with their defaults");
    // Copied because the erase below destroys what `declared` points to.
    parameters = *declared;
    std::erase_if(file.Members, [](const auto& member) { return member.Name == ParametersKey; });
  }
  if (with) sources.Expect(*with, YamlValue::Kind::Map, "names of parameters with their values");
  const YamlValue& arguments = with ? *with : noArguments;
  for (const auto& [name, argument] : arguments.Members)
    if (!parameters.Find(name)) sources.Fail(argument.Line, "the template has no parameter \"" + name + "\"");

  Substitution substitution(sources);
  for (YamlValue::Member& parameter : parameters.Members) {
    const YamlValue* argument = arguments.Find(parameter.Name);
    if (!argument && IsRequired(parameter))
      sources.Fail(useLocation, "the template needs With: {" + parameter.Name + ": ...}");
    // A default may be made of the parameters before it.
    if (!argument) substitution.Apply(parameter.Value);
    // Arguments go in as they are, since a With was substituted together with the file it stands
    // in. A default that names a later parameter fails, as that one is not set yet.
    substitution.Set(parameter.Name, argument ? *argument : parameter.Value);
  }
  substitution.Apply(file);
}

bool NeedsArguments(const YamlValue& file) {
  const YamlValue* parameters = file.Find(ParametersKey);
  return parameters && std::ranges::any_of(parameters->Members, IsRequired);
}

}  // namespace Content
