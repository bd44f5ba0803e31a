/*
 * Reads declared fields from JSON and writes them back. ReadFields matches each member of a JSON
 * object to a FieldInfo and calls its Read function, which leads to the FieldKind of the member's
 * type. Problems go to FieldReader::Fail and reading goes on with the next member. The reader's
 * path of entered names tells where the problem is, so each Enter needs its Leave.
 */
#include "engine/core/Fields.h"

#include <charconv>

#include "engine/core/Format.h"

namespace Engine {
namespace {

// Reads a list of numbers; how many there were, or 0 after a Fail.
size_t ReadNumbers(const Json& json, float* values, size_t fewest, size_t most, FieldReader& reader) {
  size_t count = json.Size();
  bool isGood = json.IsArray() && count >= fewest && count <= most;
  // All elements are checked before any is stored. Callers ask for at least two numbers, so 0 can
  // only mean failure.
  for (size_t i = 0; isGood && i < count; ++i) isGood = json[i].IsNumber();
  if (!isGood) {
    reader.Fail(Format("list of {0} numbers expected", most));
    return 0;
  }
  for (size_t i = 0; i < count; ++i) values[i] = static_cast<float>(json[i].AsNumber());
  return count;
}

}  // namespace

std::string FieldReader::GetFieldPath() const {
  std::string path;
  // Names are joined with dots, and list elements count as names: the Time of the third key in
  // Keys is "Keys.2.Time".
  for (const std::string& name : m_FieldPath) path += (path.empty() ? "" : ".") + name;
  return path;
}

const FieldInfo* FieldReader::FindField(std::span<const FieldInfo> fields, std::string_view name,
                                        const Json&) {
  for (const FieldInfo& field : fields)
    if (field.Name == name) return &field;
  Fail("there is no such field");
  return nullptr;
}

void ReadFields(std::span<const FieldInfo> fields, void* owner, const Json& members, FieldReader& reader) {
  for (const auto& [name, value] : members.GetMembers()) {
    // Entered before the lookup, so that an unknown name is itself part of the reported path.
    // Fields that the JSON does not mention keep their values.
    reader.Enter(name);
    if (const FieldInfo* field = reader.FindField(fields, name, value))
      field->Read(*field, owner, value, reader);
    reader.Leave();
  }
}

Json WriteFields(std::span<const FieldInfo> fields, const void* owner) {
  Json json = Json::MakeObject();
  for (const FieldInfo& field : fields)
    if (field.Write) json.AddMember(field.Name, field.Write(field, owner));
  return json;
}

void FieldKind<std::string>::Read(const Json& json, std::string& value, FieldReader& reader) {
  if (!json.IsText()) return reader.Fail("text expected");
  value = json.AsText();
}

void FieldKind<Vector2>::Read(const Json& json, Vector2& value, FieldReader& reader) {
  if (json.IsNumber()) {
    value.X = value.Y = static_cast<float>(json.AsNumber());
    return;
  }
  float n[2];
  if (ReadNumbers(json, n, 2, 2, reader)) value = {n[0], n[1]};
}

void FieldKind<Vector3>::Read(const Json& json, Vector3& value, FieldReader& reader) {
  // The present z is put in first, so a list of two numbers leaves it unchanged.
  float n[3] = {0, 0, value.Z};
  if (ReadNumbers(json, n, 2, 3, reader)) value = {n[0], n[1], n[2]};
}

Json FieldKind<Vector2>::Write(Vector2 value) { return Json::Array{value.X, value.Y}; }
Json FieldKind<Vector3>::Write(Vector3 value) { return Json::Array{value.X, value.Y, value.Z}; }

void FieldKind<Vector4>::Read(const Json& json, Vector4& value, FieldReader& reader) {
  float n[4];
  if (ReadNumbers(json, n, 4, 4, reader)) value = {n[0], n[1], n[2], n[3]};
}

void FieldKind<Rect>::Read(const Json& json, Rect& value, FieldReader& reader) {
  float n[4];
  if (ReadNumbers(json, n, 4, 4, reader)) value = {n[0], n[1], n[2], n[3]};
}

void FieldKind<Color>::Read(const Json& json, Color& value, FieldReader& reader) {
  if (json.IsText()) {
    const std::string& text = json.AsText();
    uint32_t number = 0;
    const char* end = text.data() + text.size();
    // from_chars stops at the first character that is no hexadecimal digit, so the text is good
    // only if it stops at the end.
    bool isGood = text.starts_with('#') && (text.size() == 7 || text.size() == 9) &&
                  std::from_chars(text.data() + 1, end, number, 16).ptr == end;
    if (!isGood) return reader.Fail("colour such as #ff7b6b expected");
    // Six digits get full alpha: #ff7b6b becomes 0xff7b6bff, and the bytes are then taken from the
    // top as red, green, blue and alpha.
    if (text.size() == 7) number = number << 8 | 0xff;
    value = Color32(static_cast<uint8_t>(number >> 24), static_cast<uint8_t>(number >> 16),
                    static_cast<uint8_t>(number >> 8), static_cast<uint8_t>(number));
    return;
  }
  // A list of three numbers keeps this alpha of 1.
  float n[4] = {1, 1, 1, 1};
  if (ReadNumbers(json, n, 3, 4, reader)) value = {n[0], n[1], n[2], n[3]};
}

void FieldKind<Color32>::Read(const Json& json, Color32& value, FieldReader& reader) {
  // Starts from the present colour, so that after a Fail the old one is written back.
  Color color = value;
  FieldKind<Color>::Read(json, color, reader);
  value = color;
}

void FieldKind<LayerMask>::Read(const Json& json, LayerMask& value, FieldReader& reader) {
  auto layer = [&](const Json& one) -> uint32_t {
    if (one.IsText()) {
      if (one.AsText() == "All") return ~0u;
      int number = reader.FindLayer(one.AsText());
      // FindLayer has reported an unknown name already, so it just adds no bit. Layer 3 gives 8.
      return number < 0 ? 0 : 1u << number;
    }
    // The limit of 32 keeps the shift within the width of the mask.
    if (one.IsInteger() && one.AsInteger() >= 0 && one.AsInteger() < 32) return 1u << one.AsInteger();
    reader.Fail("name of an object layer expected");
    return 0;
  };
  // Cleared first, as a list adds its layers bit by bit: [0, 3] gives 1 | 8 = 9. An element that
  // fails adds nothing, while the others still count.
  value.Value = 0;
  if (json.IsArray())
    for (const Json& one : json.Elements()) value.Value |= layer(one);
  else
    value.Value = layer(json);
}

}  // namespace Engine
