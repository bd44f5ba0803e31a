/*
 * Turns the records of a built document into field values, and references into objects, assets and
 * layer numbers. While Read or Check runs, m_Record and the reader's field path tell which field
 * is meant; from these come the line that a problem names and the file in which a path starts.
 * SetSceneObject and SetTop must come before the references that depend on them. Problems are
 * gathered in a list, so one bad field does not stop the reading.
 */
#include "engine/assets/ContentReader.h"

#include <algorithm>
#include <charconv>

#include "engine/assets/AssetLibrary.h"
#include "engine/assets/FieldCheck.h"
#include "engine/scene/ObjectLayers.h"
#include "engine/scene/ObjectPath.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

// The document is kept by reference and must outlive the reader. Each top is null until SetTop
// gives it.
ContentReader::ContentReader(const Json& document)
    : m_Document(document), m_Tops(document["Sources"].Size(), nullptr) {}

void ContentReader::Read(Object& object, const Json& record) {
  m_Record = &record;
  // Starts over with each record, so GetWaitingFields must be fetched before the next Read.
  m_Waiting = {};
  ReadFields(object.GetClass()->GetFields(), &object, record["Fields"], *this);
  m_Record = nullptr;
}

void ContentReader::Check(Object& object, const Json& record) {
  if (!AssetLibrary::Get().IsChecking()) return;
  m_Record = &record;
  FieldCheck::RunAll(object, record["Fields"], *this);
  m_Record = nullptr;
}

void ContentReader::SetTop(size_t source, SceneObject& top) {
  if (source < m_Tops.size()) m_Tops[source] = &top;
}

std::optional<size_t> ContentReader::GetFieldIndex() const {
  std::string field = GetFieldPath();
  // Lines has entries for whole fields only, so "Camera.Size" is looked up as "Camera". Without a
  // dot, find gives npos and the name keeps its length.
  field.resize(std::min(field.find('.'), field.size()));
  const Json::Members& fields = (*m_Record)["Fields"].GetMembers();
  for (size_t i = 0; i < fields.size(); ++i)
    if (fields[i].first == field) return i;
  return std::nullopt;
}

int64_t ContentReader::GetFieldLocation() const {
  if (!m_Record) return m_ObjectLocation;
  const int64_t location = (*m_Record)["At"].AsInteger();
  const std::optional<size_t> index = GetFieldIndex();
  // Outside a known field, or where Lines has no number for it, the location of the record itself
  // must do.
  return index ? (*m_Record)["Lines"][*index].AsInteger(location) : location;
}

// Puts the current field aside for when there is a scene. Fields and Lines grow together, since a
// field's index also finds its line. Must be called while a field of the record is being read,
// else value() throws.
void ContentReader::LetFieldWait() {
  const auto& [name, value] = (*m_Record)["Fields"].GetMembers()[GetFieldIndex().value()];
  Json fields = m_Waiting["Fields"], lines = m_Waiting["Lines"];
  // A field with several such references, as in a list, is put aside once and whole.
  if (fields.Find(name)) return;
  fields.Set(name, value);
  lines.Append(GetFieldLocation());
  m_Waiting = Json::Members{{"Type", (*m_Record)["Type"]}, {"Fields", fields}, {"Lines", lines}};
}

void ContentReader::Fail(std::string_view problem) { FailAt(GetFieldLocation(), problem); }

void ContentReader::FailAt(int64_t location, std::string_view problem) {
  std::string text = m_Document["Sources"][static_cast<size_t>(location / LinesPerSource)].AsText();
  if (location % LinesPerSource > 0) text += ":" + std::to_string(location % LinesPerSource);
  text += ": ";
  if (m_SceneObject) text += m_SceneObject->GetPath();
  if (m_Record) {
    if (m_SceneObject) text += ", ";
    text += (*m_Record)["Type"].AsText();
    // A space at the end means that nothing was named since the last separator, so neither a dot
    // nor another colon follows.
    if (std::string field = GetFieldPath(); !field.empty()) text += (text.back() == ' ' ? "" : ".") + field;
  }
  if (text.back() != ' ') text += ": ";
  m_Problems.push_back(text + std::string(problem));
}

// A path starts at the top of the scene with "//", at the top of its own source file with "/", and
// else at the current object.
Object* ContentReader::FindObject(std::string_view path) {
  SceneObject* object = m_SceneObject;
  if (!object) {
    Fail("only scenes and templates have objects to refer to");
    return nullptr;
  }
  std::string_view rest = path;
  const bool isFromScene = rest.starts_with("//");
  if (isFromScene) {
    if (!m_SceneTop) {
      // No problem is noted here: the reference stays null and its field is kept for later.
      LetFieldWait();
      return nullptr;
    }
    object = m_SceneTop;
    rest.remove_prefix(2);
  } else if (rest.starts_with('/')) {
    // The file that wrote the field counts: "/Camera" at location 1000007 starts from m_Tops[1].
    size_t source = static_cast<size_t>(GetFieldLocation() / LinesPerSource);
    object = source < m_Tops.size() ? m_Tops[source] : nullptr;
    rest.remove_prefix(1);
  }
  std::string problem;
  Object* found = object ? FollowPath(*object, rest, problem) : nullptr;
  if (found) return found;
  const std::string quoted = "\"" + std::string(path) + "\"";
  Fail((problem.empty() ? "there is no object " + quoted : quoted + ": " + problem) +
       (isFromScene ? " in the scene \"" + m_SceneTop->GetName() + "\"" : ""));
  return nullptr;
}

Object* ContentReader::FindAsset(std::string_view identifier, const ClassInfo& type) {
  size_t part = 0;
  const char* end = identifier.data() + identifier.size();
  bool isPart = identifier.starts_with('#') &&
                std::from_chars(identifier.data() + 1, end, part) == std::from_chars_result{end, {}};
  AssetLibrary& library = AssetLibrary::Get();
  // Load answers null in either case, so a changed count tells a broken asset from one that does
  // not exist.
  int failures = library.GetFailureCount();
  Asset* asset = isPart ? library.Load(m_Document["Parts"].AsText(), ClassInfo::Of<Asset>())
                        : library.Load(identifier, type);
  // Noted before the part is taken, so the use names the asset that has the parts.
  if (asset && std::ranges::find(m_Uses, asset->GetIdentifier()) == m_Uses.end())
    m_Uses.push_back(asset->GetIdentifier());
  if (asset && isPart) asset = asset->GetPart(part);
  if (!asset && library.GetFailureCount() != failures)
    Fail("\"" + std::string(identifier) + "\"" + std::string(IsBroken));
  else if (!asset)
    Fail("there is no " + std::string(type.GetShortName()) + " \"" + std::string(identifier) + "\"");
  return asset;
}

int ContentReader::FindLayer(std::string_view name) {
  const Json::Array& own = m_Document["Layers"].Elements();
  // The document's own names come before the app's, and just the first 32 count. An empty name
  // matches none of them.
  for (size_t i = 0; i < std::min<size_t>(own.size(), 32); ++i)
    if (!name.empty() && own[i].AsText() == name) return static_cast<int>(i);
  int layer = ObjectLayers::Find(name);
  if (layer < 0) Fail("there is no object layer \"" + std::string(name) + "\"");
  return layer;
}

}  // namespace Engine
