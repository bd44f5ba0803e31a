#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Json.h"
#include "tools/contentbuilder/ContentFolder.h"

namespace Content {

// The files that one document is put together from, a template once for each use. A location is a line in one
// of them; see Engine::ContentReader.
class Sources {
 public:
  // The file's YAML, with locations for lines.
  YamlValue Add(const ContentFile& file);
  static int64_t GetSource(int64_t location);

  // Throws a ContentError that names file and line.
  [[noreturn]] void Fail(int64_t location, const std::string& problem) const;
  void Expect(const YamlValue& value, YamlValue::Kind kind, const std::string& what) const;

  const Engine::Json& GetPaths() const { return m_Paths; }

 private:
  Engine::Json m_Paths = Engine::Json::MakeArray();
};

}  // namespace Content
