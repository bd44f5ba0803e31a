#include "tools/contentbuilder/TreeBuilder.h"

#include <algorithm>

#include "tools/contentbuilder/ContentError.h"

namespace Content {
namespace {

using Engine::Json;

// See Engine::ContentReader.
constexpr int64_t LinesPerSource = 1'000'000;
constexpr char TransformType[] = "Engine.Transform";

[[noreturn]] void Fail(const ContentFile& file, const YamlValue& value, const std::string& problem) {
  throw ContentError(file.Path, value.Line, problem);
}

void Expect(const ContentFile& file, const YamlValue& value, YamlValue::Kind kind, const char* name) {
  if (value.Is != kind) Fail(file, value, std::string(name) + " expected");
}

bool ReadFlag(const ContentFile& file, const YamlValue& value) {
  if (!value.Scalar.IsBool()) Fail(file, value, "true or false expected");
  return value.Scalar.AsBool();
}

// The places and sources of a tree that becomes part of another one.
template <class Node>
void Shift(Node& node, size_t sources) {
  int64_t change = static_cast<int64_t>(sources) * LinesPerSource;
  node.Place += change;
  for (size_t& source : node.TopOf) source += sources;
  for (auto& component : node.Components) {
    component.Place += change;
    for (auto& field : component.Fields) field.Place += change;
  }
  for (Node& child : node.Children) Shift(child, sources);
}

}  // namespace

Json TreeBuilder::BuildTree(const ContentFile& file) {
  m_Open.clear();
  const Tree& tree = GetTree(file);
  Json document;
  document.Append("Sources", Json::Array(tree.Sources.begin(), tree.Sources.end()));
  document.Append("Root", WriteNode(tree.Top));
  return document;
}

Json TreeBuilder::BuildSettings(const ContentFile& file) const {
  Json document, fields = Json::MakeObject(), lines = Json::MakeArray();
  document.Append("Sources", Json::Array{file.Path});
  document.Append("Type", file.Yaml.Find("Type")->Text);
  document.Append("At", file.Yaml.Find("Type")->Line);
  for (const auto& [name, value] : file.Yaml.Members) {
    if (name == "Type" || name == "Identifier") continue;
    fields.Append(name, Resolve(file, value));
    lines.Add(value.Line);
  }
  document.Append("Fields", std::move(fields));
  document.Append("Lines", std::move(lines));
  return document;
}

const TreeBuilder::Tree& TreeBuilder::GetTree(const ContentFile& file) {
  if (auto found = m_Trees.find(file.Path); found != m_Trees.end()) return found->second;
  m_Open.push_back(file.Path);
  Tree tree;
  tree.Sources.push_back(file.Path);
  tree.Top.Name = file.Name;
  ReadNode({file, tree}, file.Yaml, tree.Top, true);
  m_Open.pop_back();
  return m_Trees[file.Path] = std::move(tree);
}

void TreeBuilder::ReadNode(const Context& context, const YamlValue& value, Node& node, bool isTop) {
  const ContentFile& file = context.File;
  Expect(file, value, YamlValue::Kind::Map, "an object with a Name, Components, Children ...");
  if (isTop) node.TopOf.push_back(0);
  node.Place = value.Line;
  if (const YamlValue* source = value.Find("Template")) UseTemplate(context, *source, node);

  static const std::string transform = TransformType;
  auto setTransform = [&](const std::string& field, const YamlValue& member, Json set) {
    SetField(GetComponent(node, transform, 0, value.Line), {field, std::move(set), member.Line});
  };
  for (const auto& [name, member] : value.Members) {
    if (name == "Name") {
      node.Name = member.Text;
    } else if (name == "Tag") {
      node.Tag = member.Text;
    } else if (name == "Layer") {
      node.Layer = member.Scalar;
    } else if (name == "Active") {
      node.IsActive = ReadFlag(file, member);
    } else if (name == "Position" || name == "Angles" || name == "Scale") {
      setTransform(name, member, member.ToJson());
    } else if (name == "Angle") {
      setTransform("Angles", member, Json::Array{0, 0, member.ToJson()});
    } else if (name == "Components") {
      ReadComponents(context, member, node);
    } else if (name == "Override") {
      Expect(file, member, YamlValue::Kind::Map, "paths of objects inside the template");
      for (const auto& [path, changes] : member.Members) {
        Node* target = &node;
        for (size_t begin = 0; target && begin <= path.size();) {
          size_t end = std::min(path.find('/', begin), path.size());
          auto child = std::ranges::find(target->Children, path.substr(begin, end - begin), &Node::Name);
          target = child == target->Children.end() ? nullptr : &*child;
          begin = end + 1;
        }
        if (!target) Fail(file, changes, "the template has no object \"" + path + "\"");
        int64_t place = target->Place;
        ReadNode(context, changes, *target, false);
        target->Place = place;
      }
    } else if (name == "Children") {
      Expect(file, member, YamlValue::Kind::List, "a list of objects");
      for (const YamlValue& child : member.Elements)
        ReadNode(context, child, node.Children.emplace_back(), false);
    } else if (name != "Template" && !(isTop && name == "Identifier")) {
      Fail(
          file, member,
          "\"" + name +
              "\" is none of Name, Tag, Layer, Active, Position, Angle, Angles, Scale, Components, Children, "
              "Template, Override");
    }
  }
  if (node.Name.empty()) Fail(file, value, "Name is missing");
  if (node.Name.find('/') != std::string::npos) Fail(file, value, "a Name cannot contain \"/\"");
}

void TreeBuilder::UseTemplate(const Context& context, const YamlValue& value, Node& node) {
  const ContentFile* source = m_Folder.Find(value.Text);
  if (!source || source->Kind != FileKind::Template)
    Fail(context.File, value, "there is no template \"" + value.Text + "\"");
  if (std::ranges::find(m_Open, source->Path) != m_Open.end())
    Fail(context.File, value, "\"" + value.Text + "\" would be a part of itself");
  std::vector<size_t> topOf = std::move(node.TopOf);
  const Tree& tree = GetTree(*source);
  node = tree.Top;
  Shift(node, context.Whole.Sources.size());
  node.TopOf.insert(node.TopOf.end(), topOf.begin(), topOf.end());
  context.Whole.Sources.insert(context.Whole.Sources.end(), tree.Sources.begin(), tree.Sources.end());
}

void TreeBuilder::ReadComponents(const Context& context, const YamlValue& value, Node& node) const {
  if (value.Is == YamlValue::Kind::Scalar && !value.Scalar.IsNull())
    Fail(context.File, value, "a list of components expected");
  std::map<std::string, size_t> counts;
  for (const auto& [type, fields] : value.Members) ReadComponent(context, type, fields, node, counts);
  for (const YamlValue& element : value.Elements) {
    if (element.Is == YamlValue::Kind::Scalar) {
      YamlValue noFields;
      noFields.Line = element.Line;
      ReadComponent(context, element.Text, noFields, node, counts);
    } else {
      if (element.Members.size() != 1) Fail(context.File, element, "one class name with its fields expected");
      ReadComponent(context, element.Members[0].first, element.Members[0].second, node, counts);
    }
  }
}

void TreeBuilder::ReadComponent(const Context& context, const std::string& type, const YamlValue& value,
                                Node& node, std::map<std::string, size_t>& counts) const {
  bool isEmpty = value.Is == YamlValue::Kind::Scalar && value.Scalar.IsNull();
  if (!isEmpty) Expect(context.File, value, YamlValue::Kind::Map, "the fields of the component");
  Component& component = GetComponent(node, type, counts[type]++, value.Line);
  for (const auto& [name, field] : value.Members) {
    if (name == "Enabled")
      component.IsEnabled = ReadFlag(context.File, field);
    else
      SetField(component, {name, Resolve(context.File, field), field.Line});
  }
}

TreeBuilder::Component& TreeBuilder::GetComponent(Node& node, const std::string& type, size_t index,
                                                  int64_t place) {
  for (Component& component : node.Components)
    if (component.Type == type && index-- == 0) return component;
  // The transform comes first, as in the engine.
  auto end = type == TransformType ? node.Components.begin() : node.Components.end();
  return *node.Components.insert(end, Component{type, place, true, {}});
}

void TreeBuilder::SetField(Component& component, Field field) {
  auto old = std::ranges::find(component.Fields, field.Name, &Field::Name);
  if (old == component.Fields.end())
    component.Fields.push_back(std::move(field));
  else
    *old = std::move(field);
}

Json TreeBuilder::Resolve(const ContentFile& file, const YamlValue& value) const {
  try {
    return m_Folder.Resolve(value.ToJson());
  } catch (const std::invalid_argument& error) {
    Fail(file, value, error.what());
  }
}

Json TreeBuilder::WriteNode(const Node& node) {
  Json json;
  json.Append("Name", node.Name);
  json.Append("At", node.Place);
  if (!node.TopOf.empty()) {
    Json& sources = json.Append("TopOf", Json::MakeArray());
    for (size_t source : node.TopOf) sources.Add(static_cast<int64_t>(source));
  }
  if (!node.Tag.empty()) json.Append("Tag", node.Tag);
  if (!node.Layer.IsNull()) json.Append("Layer", node.Layer);
  if (!node.IsActive) json.Append("Active", false);
  if (!node.Components.empty()) {
    Json& components = json.Append("Components", Json::MakeArray());
    for (const Component& component : node.Components) {
      Json& record = components.Add(Json::MakeObject());
      record.Append("Type", component.Type);
      record.Append("At", component.Place);
      if (!component.IsEnabled) record.Append("Enabled", false);
      if (!component.Fields.empty()) WriteFields(component.Fields, record);
    }
  }
  if (!node.Children.empty()) {
    Json& children = json.Append("Children", Json::MakeArray());
    for (const Node& child : node.Children) children.Add(WriteNode(child));
  }
  return json;
}

void TreeBuilder::WriteFields(const std::vector<Field>& fields, Json& record) {
  Json values = Json::MakeObject(), lines = Json::MakeArray();
  for (const Field& field : fields) {
    values.Append(field.Name, field.Value);
    lines.Add(field.Place);
  }
  record.Append("Fields", std::move(values));
  record.Append("Lines", std::move(lines));
}

}  // namespace Content
