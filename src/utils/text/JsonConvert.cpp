#include "utils/text/JsonConvert.h"

#include <stdexcept>
#include <unordered_map>

#include "engine/core/Format.h"
#include "utils/text/JsonConvertStringExtensions.h"

using namespace Engine;

namespace KippoUtils {
namespace {

std::string ToUnderscores(std::string_view name) {
  return JsonConvertStringExtensions::PascalToUnderscoreCase(name);
}

// The value with all names in it, however deep, in underscore case.
Json WithUnderscores(const Json& json) {
  if (json.IsArray()) {
    Json result = Json::MakeArray();
    for (const Json& element : json.Elements()) result.Append(WithUnderscores(element));
    return result;
  }
  if (json.IsObject()) {
    // Of names that become the same the last one counts. Json::Set would search all members each time.
    Json::Members members;
    std::unordered_map<std::string, size_t> indices;
    for (const auto& [name, value] : json.GetMembers()) {
      auto [entry, isNew] = indices.try_emplace(ToUnderscores(name), members.size());
      if (isNew) members.emplace_back(entry->first, nullptr);
      members[entry->second].second = WithUnderscores(value);
    }
    return members;
  }
  return json;
}

}  // namespace

std::string JsonConvert::Write(Json json, Formatting formatting, Settings settings) {
  if (settings != Settings::None) json = WithUnderscores(json);
  return json.ToText(formatting == Formatting::Indented);
}

JsonConvert::Reader::Reader(std::string_view text, Settings settings) : m_Settings(settings) {
  std::string error;
  m_Json = Json::Parse(text, &error);
  if (!error.empty()) Fail(error);
  if (settings != Settings::None) m_Json = WithUnderscores(m_Json);
}

void JsonConvert::Reader::Fail(std::string_view problem) {
  std::string path = GetFieldPath();
  throw std::runtime_error(path.empty() ? std::string(problem) : Format("{0}: {1}", path, problem));
}

const FieldInfo* JsonConvert::Reader::FindField(std::span<const FieldInfo> fields, std::string_view name,
                                                const Json& value) {
  if (value.IsNull()) return nullptr;
  for (const FieldInfo& field : fields)
    if ((m_Settings == Settings::None ? field.Name : ToUnderscores(field.Name)) == name) return &field;
  return nullptr;
}

}  // namespace KippoUtils
