#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/Json.h"
#include "tools/contentbuilder/ContentFolder.h"

namespace Content {

// Turns what people write into the documents that the engine reads: templates are put in where they are used,
// paths of files become identifiers, and every value keeps the place where it was written.
class TreeBuilder {
 public:
  explicit TreeBuilder(const ContentFolder& folder) : m_Folder(folder) {}

  // The document of a scene or template. Throws ContentError.
  Engine::Json BuildTree(const ContentFile& file);
  // The document of a settings asset. Throws ContentError.
  Engine::Json BuildSettings(const ContentFile& file) const;

 private:
  struct Field {
    std::string Name;
    Engine::Json Value;
    int64_t Place;
  };
  struct Component {
    std::string Type;
    int64_t Place;
    bool IsEnabled = true;
    std::vector<Field> Fields;
  };
  struct Node {
    std::string Name, Tag;
    Engine::Json Layer;
    bool IsActive = true;
    int64_t Place = 0;
    // The sources whose top object it is: none, a file, or a file and the template that it begins with.
    std::vector<size_t> TopOf;
    std::vector<Component> Components;
    std::vector<Node> Children;
  };
  struct Tree {
    std::vector<std::string> Sources;
    Node Top;
  };
  // The file that is being read.
  struct Context {
    const ContentFile& File;
    Tree& Whole;
  };

  const Tree& GetTree(const ContentFile& file);
  void ReadNode(const Context& context, const YamlValue& value, Node& node, bool isTop);
  void UseTemplate(const Context& context, const YamlValue& value, Node& node);
  void ReadComponents(const Context& context, const YamlValue& value, Node& node) const;
  void ReadComponent(const Context& context, const std::string& type, const YamlValue& value, Node& node,
                     std::map<std::string, size_t>& counts) const;
  static Component& GetComponent(Node& node, const std::string& type, size_t index, int64_t place);
  static void SetField(Component& component, Field field);
  Engine::Json Resolve(const ContentFile& file, const YamlValue& value) const;
  static Engine::Json WriteNode(const Node& node);
  static void WriteFields(const std::vector<Field>& fields, Engine::Json& record);

  const ContentFolder& m_Folder;
  std::map<std::string, Tree> m_Trees;
  std::vector<std::string> m_Open;
};

}  // namespace Content
