#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Json.h"

namespace Content {

// A value of a YAML file, with the line it stands in.
struct YamlValue {
  enum class Kind { Scalar, List, Map };
  struct Member;

  Kind Is = Kind::Scalar;
  // The TreeBuilder, which puts values of several files together, adds which file it is.
  int64_t Line = 0;
  // Of a scalar: its value, and how it is written.
  Engine::Json Scalar;
  std::string Text;
  std::vector<YamlValue> Elements;
  std::vector<Member> Members;

  // The member of that name, or null.
  const YamlValue* Find(std::string_view name) const;
  Engine::Json ToJson() const;
};

struct YamlValue::Member {
  std::string Name;
  YamlValue Value;
};

// What a text without quotes means: nothing, a flag, a number, or itself.
Engine::Json ReadPlainScalar(const std::string& text);

// Reads a whole file. Throws a ContentError, which calls the file by the given name; a name that is given
// twice in one map is an error too.
YamlValue ReadYaml(const std::filesystem::path& file, const std::string& name);
// The same for its text.
YamlValue ParseYaml(const std::string& text, const std::string& name);

}  // namespace Content
