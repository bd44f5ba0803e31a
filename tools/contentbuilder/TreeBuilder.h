#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Json.h"
#include "tools/contentbuilder/ContentFolder.h"
#include "tools/contentbuilder/Sources.h"

namespace Content {

// Turns a file that somebody wrote into the document that the engine reads: templates are put in where they
// are used, paths of files become identifiers, and every value keeps the location where it was written.
class TreeBuilder {
 public:
  TreeBuilder(ContentFolder& folder, const ContentFile& file) : m_Folder(folder), m_File(file) {}

  // The document of a scene or template. Throws ContentError.
  Engine::Json BuildTree();
  // The document of a settings asset. Throws ContentError.
  Engine::Json BuildSettings();

 private:
  struct Field {
    std::string Name;
    Engine::Json Value;
    int64_t Location;
  };
  struct Component {
    std::string Type;
    int64_t Location;
    bool IsEnabled = true;
    std::vector<Field> Fields;
  };
  // A point of a picture: the pivot of a part, or the anchor.
  struct Pivot {
    std::string Picture;
    Pictures::Vec2 Point;
  };
  struct Node {
    std::string Name, Tag;
    Engine::Json Layer;
    bool IsActive = true;
    int64_t Location = 0;
    // The sources whose top object it is: none, a file, or a file and the templates that it begins with.
    std::vector<int64_t> TopOf;
    // What it stands for in a picture. That is its position, unless it was given one.
    std::optional<Pivot> Origin;
    Pictures::ColorMap Colors;
    std::vector<Component> Components;
    std::vector<Node> Children;
  };
  // What holds for a node because of those above it.
  struct Inherited {
    Pictures::ColorMap Colors;
    // By picture.
    std::map<std::string, Pictures::Vec2> Origins;
  };

  Node ReadFile(const ContentFile& file, const YamlValue* with, int64_t useLocation);
  void ReadNode(const YamlValue& value, Node& node);
  bool ReadPlacement(const std::string& name, const YamlValue& value, Node& node);
  void UseTemplate(const YamlValue& path, const YamlValue* with, Node& node);
  void ReadOverrides(const YamlValue& value, Node& node);
  void ReadColors(const YamlValue& value, Node& node) const;
  Pivot ReadPivot(const YamlValue& value);
  bool ReadFlag(const YamlValue& value) const;
  void ReadComponents(const YamlValue& value, Node& node) const;
  void ReadComponent(const std::string& type, const YamlValue& value, Node& node,
                     std::map<std::string, size_t>& counts) const;
  static Component& GetComponent(Node& node, const std::string& type, size_t index, int64_t location);
  static Component& GetTransform(Node& node);
  static void SetField(Component& component, Field field);

  Engine::Json BeginDocument() const;
  Engine::Json WriteNode(Node& node, Inherited inherited);
  void WriteFields(const std::vector<Field>& fields, const Pictures::ColorMap& colors, Engine::Json& record);

  ContentFolder& m_Folder;
  const ContentFile& m_File;
  Sources m_Sources;
  // The files that are being read, the outermost first.
  std::vector<const ContentFile*> m_Open;
};

}  // namespace Content
