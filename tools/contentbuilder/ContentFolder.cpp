/*
 * Builds a catalogue of a content folder and answers from it what a path means. The constructor
 * reads bundles.yaml first, since its fixed identifiers go into the entries that the walk over the
 * files makes afterwards. Resolve then replaces paths by identifiers, by way of IsPath, Split and
 * GetVariant, and so appends recoloured and single-part pictures to the same list. The cache of
 * facts refers to entries by address and the path map by index, so the list may grow only at its
 * end. Lookups take paths relative to the folder; messages and ContentFile::Path have its name in
 * front.
 */
#include "tools/contentbuilder/ContentFolder.h"

#include <algorithm>

#include "tools/contentbuilder/ContentError.h"
#include "tools/contentbuilder/Hash.h"

namespace Content {
namespace {

namespace fs = std::filesystem;

constexpr char BundlesFile[] = "bundles.yaml";

// Maps an extension to how its file is read. Case matters, so ".SVG" is unknown. Template is
// provisional for YAML: AddFile turns it into Settings or Scene where that fits.
const std::map<std::string, FileKind, std::less<>>& GetKinds() {
  static const std::map<std::string, FileKind, std::less<>> kinds = {
      {".yaml", FileKind::Template}, {".svg", FileKind::Picture}, {".sound", FileKind::Sound},
      {".abc", FileKind::Sound},     {".wav", FileKind::Sound},   {".ogg", FileKind::Sound},
      {".json", FileKind::Text},     {".txt", FileKind::Text}};
  return kinds;
}

// The text of a member that must be there.
std::string GetText(const YamlValue& value, std::string_view name, const std::string& file) {
  const YamlValue* member = value.Find(name);
  if (!member || member->Text.empty())
    throw ContentError(file, value.Line, std::string(name) + " is missing");
  return member->Text;
}

Playset ReadPlayset(const YamlValue& value, const std::string& file) {
  Playset playset{GetText(value, "Name", file), GetText(value, "Folder", file),
                  GetText(value, "Module", file)};
  // A missing member is blamed on the line of the whole record, an unknown key on its own line.
  // Thus a misspelt "Hosted" is reported and not taken for false.
  for (const auto& [key, member] : value.Members) {
    if (key == "Hosted") {
      if (!member.Scalar.IsBool()) throw ContentError(file, member.Line, "true or false expected");
      playset.IsHosted = member.Scalar.AsBool();
    } else if (key != "Name" && key != "Folder" && key != "Module") {
      throw ContentError(file, member.Line, "Name, Folder, Module or Hosted expected");
    }
  }
  return playset;
}

// Hidden files and the copies that editors leave.
bool IsOfEditor(const std::string& name) { return name.starts_with('.') || name.ends_with('~'); }

bool IsIdentifier(std::string_view text) {
  return text.size() == 32 && text.find_first_not_of("0123456789abcdef") == std::string_view::npos;
}

}  // namespace

// A missing folder makes canonical throw, and that reaches the caller, while a failure inside
// `attempt` costs just the file at hand.
ContentFolder::ContentFolder(const fs::path& given, std::vector<std::string>& problems)
    : m_Folder(fs::canonical(given)), m_Name(m_Folder.filename().string()) {
  const fs::path& folder = m_Folder;
  auto attempt = [&](const fs::path& file, auto&& work) {
    try {
      work();
    } catch (const std::exception& exception) {
      problems.push_back(
          Describe(exception, file, GetLongPath(file.lexically_relative(folder).generic_string())));
    }
  };
  // Comes before the walk because AddFile looks into m_Identifiers. When it fails midway, what it
  // had read until then stays in force.
  attempt(folder / BundlesFile, [&] { ReadBundles(); });
  std::vector<fs::path> files;
  // Files at the top are about the folder, not part of the app.
  for (const auto& entry : fs::recursive_directory_iterator(folder))
    if (entry.is_regular_file() && entry.path().parent_path() != folder &&
        entry.path().extension() != ".md" && !IsOfEditor(entry.path().filename().string()))
      files.push_back(entry.path());
  // The iterator promises no order; sorting gives files and messages the same order on each run.
  std::ranges::sort(files);
  for (const fs::path& file : files) attempt(file, [&] { AddFile(file); });

  // Once Resolve has replaced paths, two files with one identifier could not be told apart. The
  // clash is reported against the later one, and both stay in the list.
  std::map<std::string, const ContentFile*> identifiers;
  for (const ContentFile& file : m_Files)
    if (auto [other, isNew] = identifiers.emplace(file.Identifier, &file); !isNew)
      problems.push_back(file.Path + ": its identifier is that of " + other->second->Path);
}

// The identifier is the hash of the relative path, unless the file has its own Identifier, unless
// bundles.yaml fixes one for the path. So a file with neither gets a new identifier when it is
// moved or renamed. An exception leaves the file out of both the list and the path map.
void ContentFolder::AddFile(const fs::path& file) {
  std::string path = file.lexically_relative(m_Folder).generic_string();
  ContentFile added{FileKind::Text, GetLongPath(path), file, Hash(path), file.stem().string(), {}};
  auto kind = GetKinds().find(file.extension().string());
  if (kind == GetKinds().end()) throw ContentError(added.Path, 0, "files of this kind cannot be built");
  added.Kind = kind->second;
  if (added.Kind == FileKind::Template) {
    added.Yaml = ReadYaml(file, added.Path);
    if (added.Yaml.Find("Type"))
      added.Kind = FileKind::Settings;
    else if (path.starts_with("scenes/"))
      added.Kind = FileKind::Scene;
    if (const YamlValue* identifier = added.Yaml.Find("Identifier")) {
      if (!IsIdentifier(identifier->Text))
        throw ContentError(added.Path, identifier->Line, "32 hex digits expected");
      added.Identifier = identifier->Text;
    }
  }
  if (auto fixed = m_Identifiers.find(path); fixed != m_Identifiers.end()) added.Identifier = fixed->second;
  m_ByPath[path] = m_Files.size();
  m_Files.push_back(std::move(added));
}

void ContentFolder::ReadBundles() {
  fs::path file = m_Folder / BundlesFile;
  if (!fs::exists(file)) return;
  std::string name = GetLongPath(BundlesFile);
  for (const auto& [key, value] : ReadYaml(file, name).Members) {
    if (key == "Playsets") {
      for (const YamlValue& playset : value.Elements) m_Playsets.push_back(ReadPlayset(playset, name));
    } else if (key == "Modules") {
      for (const auto& [type, folder] : value.Members) m_Modules.emplace_back(type, folder.Text);
    } else if (key == "Identifiers") {
      for (const auto& [path, identifier] : value.Members) {
        if (!IsIdentifier(identifier.Text))
          throw ContentError(name, identifier.Line, "32 hex digits expected");
        m_Identifiers[path] = identifier.Text;
      }
    } else {
      throw ContentError(name, value.Line, "Playsets, Modules or Identifiers expected");
    }
  }
}

// For "content/pictures/glimmet/sun.svg" the folder's name and "pictures/" are cut off, and
// "glimmet/sun.svg" matches the Folder "glimmet". The slash added to Folder keeps
// "glimmet2/sun.svg" from matching. The result points into m_Playsets, and GetLayerNames compares
// such addresses.
const Playset* ContentFolder::FindPlayset(const ContentFile& file) const {
  std::string_view path = std::string_view(file.Path).substr(m_Name.size() + 1);
  if (path.starts_with("Resources/")) return nullptr;
  path.remove_prefix(path.find('/') + 1);
  for (const Playset& playset : m_Playsets)
    if (path.starts_with(playset.Folder + "/")) return &playset;
  return nullptr;
}

std::string ContentFolder::GetOwner(const ContentFile& file) const {
  if (const Playset* playset = FindPlayset(file)) return playset->Folder;
  // "scenes/demo.yaml" counts as well.
  std::string_view path = std::string_view(file.Path).substr(m_Name.size() + 1);
  path.remove_prefix(path.find('/') + 1);
  return path.substr(0, path.find_first_of("/.")) == DevelopersFolder ? DevelopersFolder : "";
}

std::string ContentFolder::ExplainOwner(const ContentFile& file, const std::string& user) const {
  const std::string owner = GetOwner(file);
  // What has no owner is open to everybody. A built-in user has an empty name, so it is refused
  // what a playset or the demo folders own.
  if (owner.empty() || owner == user) return {};
  return "it belongs to another archive, for files in folders named \"" + owner + "\"";
}

const ContentFile* ContentFolder::Find(std::string_view path) const {
  auto found = m_ByPath.find(path);
  return found == m_ByPath.end() ? nullptr : &m_Files[found->second];
}

const Pictures::PictureFacts& ContentFolder::GetFacts(const ContentFile& picture, const std::string& part) {
  if (auto known = m_Facts.find({&picture, part}); known != m_Facts.end()) return known->second;
  try {
    // The right side of the assignment runs first, so when ReadFacts throws, no empty entry stays
    // in the cache.
    return m_Facts[{&picture, part}] = Pictures::ReadFacts(picture.File, part);
  } catch (const Pictures::PictureError& error) {
    // In the words of its conversion, so that it is told once.
    throw ContentError(Describe(error, picture.File, picture.Path));
  }
}

// "pictures/bear.svg#arm" gives the entry of "pictures/bear.svg" and "arm". A part counts as
// present when the facts of the whole picture list a pivot for it.
std::pair<const ContentFile&, std::string> ContentFolder::Split(const std::string& path) {
  size_t mark = path.find('#');
  std::string name = path.substr(0, mark);
  const ContentFile* file = Find(name);
  if (!file) throw std::invalid_argument("there is no file \"" + name + "\"");
  if (mark == std::string::npos) return {*file, ""};
  std::string part = path.substr(mark + 1);
  if (file->Kind != FileKind::Picture || !GetFacts(*file).Pivots.contains(part))
    throw std::invalid_argument("\"" + name + "\" has no part \"" + part + "\"");
  return {*file, part};
}

// Finds or appends the entry for a part and its recolouring. A whole picture without effective
// colours has an empty suffix, so the lookup meets the picture itself. Otherwise the suffix reads
// like "#arm~" and 8 hex digits, and equal requests lead to one entry.
const ContentFile& ContentFolder::GetVariant(const ContentFile& picture, Pictures::Variant variant) {
  // A picture that has none of the colours is not stored again.
  std::erase_if(variant.Colors, [&](const auto& change) {
    return change.first == change.second || !GetFacts(picture, variant.Part).Colors.contains(change.first);
  });
  std::string part = variant.Part.empty() ? "" : "#" + variant.Part, colors;
  for (const auto& [from, to] : variant.Colors) colors += from + to;
  std::string suffix = part + (colors.empty() ? "" : "~" + Hash(colors).substr(0, 8));
  auto [entry, isNew] = m_ByPath.emplace(picture.Path.substr(m_Name.size() + 1) + suffix, m_Files.size());
  if (isNew)
    m_Files.push_back({FileKind::Picture,
                       picture.Path + suffix,
                       picture.File,
                       Hash(picture.Identifier + suffix),
                       picture.Name + part,
                       {},
                       std::move(variant)});
  return m_Files[entry->second];
}

Pictures::Vec2 ContentFolder::GetPivot(const std::string& path) {
  auto [file, part] = Split(path);
  if (file.Kind != FileKind::Picture) throw std::invalid_argument("\"" + path + "\" is no picture");
  return part.empty() ? Pictures::Vec2() : GetFacts(file).Pivots.at(part);
}

Engine::Json ContentFolder::GetLayerNames(const ContentFile& file) const {
  for (const Playset& playset : m_Playsets) {
    std::string settings = "Resources/" + playset.Name + "/";
    if (FindPlayset(file) != &playset && !file.Path.starts_with(GetLongPath(settings))) continue;
    const ContentFile* tags = Find(settings + "TagManager.yaml");
    if (const YamlValue* names = tags ? tags->Yaml.Find("Layers") : nullptr) return names->ToJson();
  }
  return {};
}

// Builds a new value from the inside out. Names of members stay as they are, even when they look
// like paths.
Engine::Json ContentFolder::Resolve(const Engine::Json& value, const Pictures::ColorMap& colors) {
  if (value.IsText()) {
    if (!IsPath(value.AsText())) return value;
    auto [file, part] = Split(value.AsText());
    return (file.Kind == FileKind::Picture ? GetVariant(file, {part, colors}) : file).Identifier;
  }
  if (!value.IsArray() && !value.IsObject()) return value;
  Engine::Json resolved = value.IsArray() ? Engine::Json::MakeArray() : Engine::Json::MakeObject();
  for (const Engine::Json& element : value.Elements()) resolved.Append(Resolve(element, colors));
  for (const auto& [name, member] : value.GetMembers()) resolved.AddMember(name, Resolve(member, colors));
  return resolved;
}

// "pictures/sunn.svg" has its slash at 8, its dot at 13, a known extension and a real first
// folder, so it counts as a path without such a file, and Split reports the slip. "and/or" has no
// dot and stays plain text.
bool ContentFolder::IsPath(std::string_view text) const {
  text = text.substr(0, text.find('#'));
  if (Find(text)) return true;
  size_t slash = text.find('/'), dot = text.rfind('.');
  if (slash == std::string_view::npos || dot == std::string_view::npos || dot < slash) return false;
  return GetKinds().contains(text.substr(dot)) && fs::is_directory(m_Folder / text.substr(0, slash));
}

}  // namespace Content
