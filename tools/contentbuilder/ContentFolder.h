#pragma once

#include <deque>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "tools/contentbuilder/YamlValue.h"
#include "tools/pictures/PictureReader.h"

namespace Content {

// The first three are written in YAML.
enum class FileKind { Scene, Template, Settings, Picture, Sound, Text };

// One file that a person edits and that becomes an asset or a scene.
struct ContentFile {
  FileKind Kind;
  // "content/pictures/title/sun.svg"
  std::string Path;
  std::filesystem::path File;
  std::string Identifier;
  // "sun"
  std::string Name;
  // Of scenes, templates and settings.
  YamlValue Yaml;
  // Of a picture. Each part and each recolouring that is used counts as a file: "bear.svg#arm".
  Pictures::Variant Variant = {};
};

// All files below a folder of its name belong to a playset, wherever that lies: "pictures/glimmet",
// "scenes/glimmet".
struct Playset {
  // "Glimmet"
  std::string Name;
  std::string Folder;
  // The class of its content descriptor, which names it in the submodule map.
  std::string Module;
  // Its bundles are downloaded from the bundle host; else they ship with the app.
  bool IsHosted = false;
};

// The folders of scenes for developers. Like those of a playset, their files have an archive of their own.
constexpr char DevelopersFolder[] = "demo";

// What lies in content/, and what content/bundles.yaml says of it.
class ContentFolder {
 public:
  // An empty one.
  ContentFolder() = default;
  // Problems are added to the list; what is broken is left out.
  ContentFolder(const std::filesystem::path& folder, std::vector<std::string>& problems);

  // Resolve adds the variants of pictures as it meets them.
  const std::deque<ContentFile>& GetFiles() const { return m_Files; }
  const std::vector<Playset>& GetPlaysets() const { return m_Playsets; }
  // Module classes and their folders, for the submodule map.
  const std::vector<std::pair<std::string, std::string>>& GetModules() const { return m_Modules; }
  // The playset that a file belongs to, or null: then it is built into the app.
  const Playset* FindPlayset(const ContentFile& file) const;
  // The name of the folders for which alone a file is there: "glimmet", "demo". Empty when it is built in.
  std::string GetOwner(const ContentFile& file) const;
  // Why files of an owner cannot use this one, or empty.
  std::string ExplainOwner(const ContentFile& file, const std::string& user) const;

  // By the path as authors write it, "pictures/title/sun.svg", or null.
  const ContentFile* Find(std::string_view path) const;
  // Puts identifiers in place of paths, also inside lists and records; pictures are recoloured on the way.
  // Throws std::invalid_argument when there is no such file or part.
  Engine::Json Resolve(const Engine::Json& value, const Pictures::ColorMap& colors = {});
  // Where "pictures/bear.svg#arm" has its origin in the whole picture, in metres. Throws as Resolve does.
  Pictures::Vec2 GetPivot(const std::string& path);
  // What the playset that a file belongs to calls the object layers: the Layers of its
  // Resources/NAME/TagManager.yaml. The settings beside that belong to it too. Null when there are none.
  Engine::Json GetLayerNames(const ContentFile& file) const;

  // The file as messages name it.
  std::string GetLongPath(std::string_view path) const { return m_Name + "/" + std::string(path); }

 private:
  void AddFile(const std::filesystem::path& file);
  void ReadBundles();
  // The file and the part that a path names.
  std::pair<const ContentFile&, std::string> Split(const std::string& path);
  const ContentFile& GetVariant(const ContentFile& picture, Pictures::Variant variant);
  const Pictures::PictureFacts& GetFacts(const ContentFile& picture, const std::string& part = {});
  // Whether a text reads like the path of a file in this folder, though there may be none.
  bool IsPath(std::string_view text) const;

  std::filesystem::path m_Folder;
  // "content"
  std::string m_Name;
  std::deque<ContentFile> m_Files;
  std::map<std::pair<const ContentFile*, std::string>, Pictures::PictureFacts> m_Facts;
  std::map<std::string, size_t, std::less<>> m_ByPath;
  std::map<std::string, std::string, std::less<>> m_Identifiers;
  std::vector<Playset> m_Playsets;
  std::vector<std::pair<std::string, std::string>> m_Modules;
};

}  // namespace Content
