/*
 * Numbers the files of one document and packs a file's index and a line into one integer, index *
 * LinesPerSource + line; Fail divides it again to name both.
 */
#include "tools/contentbuilder/Sources.h"

#include "engine/assets/ContentReader.h"
#include "tools/contentbuilder/ContentError.h"

namespace Content {
namespace {

constexpr int64_t LinesPerSource = Engine::ContentReader::LinesPerSource;

void ShiftLines(YamlValue& value, int64_t change) {
  value.Line += change;
  for (YamlValue& element : value.Elements) ShiftLines(element, change);
  for (auto& [name, member] : value.Members) ShiftLines(member, change);
}

}  // namespace

YamlValue Sources::Add(const ContentFile& file) {
  YamlValue value = file.Yaml;
  ShiftLines(value, static_cast<int64_t>(m_Paths.Size()) * LinesPerSource);
  m_Paths.Append(file.Path);
  return value;
}

int64_t Sources::GetSource(int64_t location) { return location / LinesPerSource; }

void Sources::Fail(int64_t location, const std::string& problem) const {
  throw ContentError(m_Paths[static_cast<size_t>(GetSource(location))].AsText(), location % LinesPerSource,
                     problem);
}

void Sources::Expect(const YamlValue& value, YamlValue::Kind kind, const std::string& what) const {
  if (value.Is != kind) Fail(value.Line, what + " expected");
}

}  // namespace Content
