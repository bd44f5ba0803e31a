/*
 * Turns a scene, template or settings file into a JSON document that keeps source locations beside
 * its contents. A tree takes two passes: ReadFile and ReadNode merge templates, overrides and the
 * file's own members into Nodes, then WriteNode settles what depends on the parents, namely
 * colours and positions from pivots, and has paths replaced by identifiers. In the first pass a
 * field read later replaces an earlier one, so ReadNode takes the template before the other
 * members. m_Sources grows during the reading, and m_Open holds the files that are being read.
 */
#include "tools/contentbuilder/TreeBuilder.h"

#include <algorithm>

#include "tools/contentbuilder/Parameters.h"

namespace Content {
namespace {

using Engine::Json;

constexpr char TransformType[] = "Engine.Transform";

bool IsEmpty(const YamlValue& value) { return value.Is == YamlValue::Kind::Scalar && value.Scalar.IsNull(); }

// The map that does what `inner` and then `outer` do. What `outer` says of a colour as it is drawn holds
// first.
Pictures::ColorMap Chain(Pictures::ColorMap inner, Pictures::ColorMap outer) {
  // With red to blue in `inner` and blue to green in `outer`, red now becomes green. merge then
  // adds the entries whose colour `outer` lacks, so red and blue both end as green.
  for (auto& [from, to] : inner)
    if (auto again = outer.find(to); again != outer.end()) to = again->second;
  outer.merge(inner);
  return outer;
}

}  // namespace

Json TreeBuilder::BuildTree() {
  Node top = ReadFile(m_File, nullptr, 0);
  // Must follow ReadFile: the list of sources is complete once all templates have been read.
  Json document = BeginDocument();
  document.AddMember("Root", WriteNode(top, {}));
  return document;
}

Json TreeBuilder::BuildSettings() {
  const YamlValue yaml = m_Sources.Add(m_File);
  std::vector<Field> fields;
  for (const auto& [name, value] : yaml.Members)
    if (name != "Type" && name != "Identifier") fields.push_back({name, value.ToJson(), value.Line});
  Json document = BeginDocument();
  // Type is there, since ContentFolder classes a file as Settings by that very member.
  document.AddMember("Type", yaml.Find("Type")->Text);
  document.AddMember("At", yaml.Find("Type")->Line);
  WriteFields(fields, {}, document);
  return document;
}

// ---- Reading ----

TreeBuilder::Node TreeBuilder::ReadFile(const ContentFile& file, const YamlValue* with, int64_t useLocation) {
  // Adding comes first so that a failure in the parameters can name the file. For the top file
  // `useLocation` is 0, which means source 0 and no line, so a missing argument is reported with
  // the file's name alone.
  YamlValue yaml = m_Sources.Add(file);
  ApplyParameters(yaml, with, useLocation, m_Sources);
  std::erase_if(yaml.Members, [](const auto& member) { return member.Name == "Identifier"; });
  Node top;
  top.Name = file.Name;
  top.TopOf = {Sources::GetSource(yaml.Line)};
  top.Location = yaml.Line;
  // UseTemplate searches this stack of unfinished files to stop a template that contains itself.
  m_Open.push_back(&file);
  ReadNode(yaml, top);
  m_Open.pop_back();
  return top;
}

// `node` may be new, or filled already when ReadOverrides calls: then what is named here changes
// it and the rest stays. Children are added to those it has.
void TreeBuilder::ReadNode(const YamlValue& value, Node& node) {
  m_Sources.Expect(value, YamlValue::Kind::Map, "an object with a Name, Components, Children ...");
  const YamlValue* with = value.Find("With");
  if (const YamlValue* path = value.Find("Template"))
    UseTemplate(*path, with, node);
  else if (with)
    m_Sources.Fail(with->Line, "With needs a Template beside it");

  for (const auto& [name, member] : value.Members) {
    if (name == "Template" || name == "With" || ReadPlacement(name, member, node)) continue;
    if (name == "Name") {
      node.Name = member.Text;
    } else if (name == "Tag") {
      node.Tag = member.Text;
    } else if (name == "Layer") {
      node.Layer = member.Scalar;
    } else if (name == "Active") {
      node.IsActive = ReadFlag(member);
    } else if (name == "Picture") {
      if (IsEmpty(member)) continue;
      node.Origin = ReadPivot(member);
      // Meets the first renderer that the node has, or makes one. The path stays a text here, as
      // the colours of the parents are not known before WriteNode.
      SetField(GetComponent(node, "Engine.MeshRenderer", 0, member.Line), {"Mesh", member.Text, member.Line});
    } else if (name == "Colors") {
      ReadColors(member, node);
    } else if (name == "Components") {
      ReadComponents(member, node);
    } else if (name == "Override") {
      ReadOverrides(member, node);
    } else if (name == "Children") {
      m_Sources.Expect(member, YamlValue::Kind::List, "a list of objects");
      for (const YamlValue& child : member.Elements) {
        node.Children.emplace_back().Location = child.Line;
        ReadNode(child, node.Children.back());
      }
    } else {
      m_Sources.Fail(member.Line,
                     "\"" + name +
                         "\" is none of Name, Tag, Layer, Active, Position, Angle, Angles, Scale, "
                         "Picture, Colors, Components, Children, Template, With, Override");
    }
  }
  // Checked after the loop, since Name may stand anywhere or come from the template. A "/" in it
  // would split the name in the paths of Override.
  if (node.Name.empty()) m_Sources.Fail(value.Line, "Name is missing");
  if (node.Name.find_first_of("/:") != std::string::npos)
    m_Sources.Fail(value.Line, "a Name cannot contain \"/\" or \":\"");
}

bool TreeBuilder::ReadPlacement(const std::string& name, const YamlValue& value, Node& node) {
  if (name == "Position" && value.Scalar.IsText()) {
    node.Origin = ReadPivot(value);
    // WriteNode works out a position from the pivot when no Position is given, so numbers that a
    // template brought have to go.
    std::erase_if(GetTransform(node).Fields, [](const Field& field) { return field.Name == "Position"; });
  } else if (name == "Scale" && value.Scalar.IsNumber()) {
    SetField(GetTransform(node), {name, Json::Array{value.Scalar, value.Scalar, 1}, value.Line});
  } else if (name == "Position" || name == "Angles" || name == "Scale") {
    SetField(GetTransform(node), {name, value.ToJson(), value.Line});
  } else if (name == "Angle") {
    // Kept under the name Angles, so an Angle of 30 becomes [0, 0, 30] and replaces the Angles of
    // a template.
    SetField(GetTransform(node), {"Angles", Json::Array{0, 0, value.ToJson()}, value.Line});
  } else {
    return false;
  }
  return true;
}

void TreeBuilder::UseTemplate(const YamlValue& path, const YamlValue* with, Node& node) {
  const ContentFile* source = m_Folder.Find(path.Text);
  if (!source || source->Kind != FileKind::Template)
    m_Sources.Fail(path.Line, "there is no template \"" + path.Text + "\"");
  // Text without an identifier goes into no archive.
  if (std::string reason = m_Folder.ExplainOwner(*source, m_Folder.GetOwner(m_File));
      !reason.empty() && !m_File.Identifier.empty())
    m_Sources.Fail(path.Line, "\"" + path.Text + "\" cannot be used here: " + reason);
  if (std::ranges::find(m_Open, source) != m_Open.end())
    m_Sources.Fail(path.Line, "\"" + path.Text + "\" would be a part of itself");

  // An override may swap one template for another. The slot keeps its name and its place, though not the
  // placement that the old template brought along.
  Node slot = std::exchange(node, ReadFile(*source, with, path.Line));
  // A new child has no name yet and takes the template's.
  if (!slot.Name.empty()) node.Name = slot.Name;
  if (slot.Origin && !node.Origin) node.Origin = slot.Origin;
  // TopOf lists the sources that this object is the top of. A transform field from one of them
  // came with the old template and is dropped. One written elsewhere, such as the Position that a
  // scene gives to its child, is carried over and beats that of the new template.
  for (const Field& field : GetTransform(slot).Fields)
    if (std::ranges::find(slot.TopOf, Sources::GetSource(field.Location)) == slot.TopOf.end())
      SetField(GetTransform(node), field);
  node.TopOf.insert(node.TopOf.end(), slot.TopOf.begin(), slot.TopOf.end());
}

void TreeBuilder::ReadOverrides(const YamlValue& value, Node& node) {
  m_Sources.Expect(value, YamlValue::Kind::Map, "paths of objects inside the template");
  for (const auto& [path, changes] : value.Members) {
    Node* target = &node;
    // For "body/arm" the first round takes "body" and moves to 5, the second takes "arm" and moves
    // to 9, past the size of 8. Because of the <=, a path that ends in "/" gets a last round with
    // an empty name, which no object has, and fails.
    for (size_t begin = 0; begin <= path.size();) {
      const std::string name = path.substr(begin, path.find('/', begin) - begin);
      auto count = std::ranges::count(target->Children, name, &Node::Name);
      if (count == 0) m_Sources.Fail(changes.Line, "the template has no object \"" + path + "\"");
      if (count > 1) m_Sources.Fail(changes.Line, "several objects are called \"" + name + "\"");
      target = &*std::ranges::find(target->Children, name, &Node::Name);
      begin += name.size() + 1;
    }
    ReadNode(changes, *target);
  }
}

void TreeBuilder::ReadColors(const YamlValue& value, Node& node) const {
  const char* expected = "pairs of colours such as \"#e8a15c\": \"#f7f3e8\"";
  if (!IsEmpty(value)) m_Sources.Expect(value, YamlValue::Kind::Map, expected);
  Pictures::ColorMap colors;
  for (const auto& [name, member] : value.Members) {
    std::string from = Pictures::NormalizeColor(name), to = Pictures::NormalizeColor(member.Text);
    if (from.empty() || to.empty()) m_Sources.Fail(member.Line, expected + std::string(" expected"));
    colors[from] = to;
  }
  // The colours that the template brought are applied before those given here.
  node.Colors = Chain(node.Colors, colors);
}

// Keeps the path without its part, so that all parts of one drawing share a key in the inherited
// origins. When the facts of the picture cannot be read, a ContentError comes, which passes
// through here unchanged.
TreeBuilder::Pivot TreeBuilder::ReadPivot(const YamlValue& value) {
  try {
    return {value.Text.substr(0, value.Text.find('#')), m_Folder.GetPivot(value.Text)};
  } catch (const std::invalid_argument& error) {
    m_Sources.Fail(value.Line, error.what());
  }
}

bool TreeBuilder::ReadFlag(const YamlValue& value) const {
  if (!value.Scalar.IsBool()) m_Sources.Fail(value.Line, "true or false expected");
  return value.Scalar.AsBool();
}

void TreeBuilder::ReadComponents(const YamlValue& value, Node& node) const {
  if (value.Is == YamlValue::Kind::Scalar && !IsEmpty(value))
    m_Sources.Fail(value.Line, "a list of components expected");
  // Counts the mentions of a class in this list: the second mention changes the second component
  // of that class that the node has, or adds one.
  std::map<std::string, size_t> counts;
  for (const auto& [type, fields] : value.Members) ReadComponent(type, fields, node, counts);
  for (const YamlValue& element : value.Elements) {
    if (element.Is == YamlValue::Kind::Scalar) {
      YamlValue noFields;
      noFields.Line = element.Line;
      ReadComponent(element.Text, noFields, node, counts);
    } else {
      if (element.Members.size() != 1)
        m_Sources.Fail(element.Line, "one class name with its fields expected");
      ReadComponent(element.Members[0].Name, element.Members[0].Value, node, counts);
    }
  }
}

void TreeBuilder::ReadComponent(const std::string& type, const YamlValue& value, Node& node,
                                std::map<std::string, size_t>& counts) const {
  if (!IsEmpty(value)) m_Sources.Expect(value, YamlValue::Kind::Map, "the fields of the component");
  Component& component = GetComponent(node, type, counts[type]++, value.Line);
  for (const auto& [name, field] : value.Members) {
    if (name == "Enabled")
      component.IsEnabled = ReadFlag(field);
    else
      SetField(component, {name, field.ToJson(), field.Line});
  }
}

TreeBuilder::Component& TreeBuilder::GetComponent(Node& node, const std::string& type, size_t index,
                                                  int64_t location) {
  // `index` drops just when the type matches, so it counts the components of this type alone.
  for (Component& component : node.Components)
    if (component.Type == type && index-- == 0) return component;
  // The transform comes first, as in the engine.
  auto end = type == TransformType ? node.Components.begin() : node.Components.end();
  return *node.Components.insert(end, Component{type, location, true, {}});
}

TreeBuilder::Component& TreeBuilder::GetTransform(Node& node) {
  return GetComponent(node, TransformType, 0, node.Location);
}

void TreeBuilder::SetField(Component& component, Field field) {
  // A replaced field keeps its place in the order but takes the new location, so messages point to
  // the line that counts.
  auto old = std::ranges::find(component.Fields, field.Name, &Field::Name);
  if (old == component.Fields.end())
    component.Fields.push_back(std::move(field));
  else
    *old = std::move(field);
}

// ---- Writing ----

Json TreeBuilder::BeginDocument() const {
  Json document;
  document.AddMember("Sources", m_Sources.GetPaths());
  if (Json names = m_Folder.GetLayerNames(m_File); !names.IsNull())
    document.AddMember("Layers", std::move(names));
  return document;
}

Json TreeBuilder::WriteNode(Node& node, Inherited inherited) {
  // `inherited` is a copy, so changes reach the children and not the siblings. Colours of the
  // parents act on the outcome of the node's own.
  inherited.Colors = Chain(node.Colors, std::move(inherited.Colors));
  if (node.Origin) {
    // A position is relative to the nearest object above with a pivot in the same picture: with
    // (1, 2) there and (1.5, 3) here, Position is [0.5, 1]. The node's pivot is stored even when a
    // written Position wins, as its children measure from it.
    const Pictures::Vec2 own = node.Origin->Point,
                         above = std::exchange(inherited.Origins[node.Origin->Picture], own);
    if (own != above && std::ranges::count(GetTransform(node).Fields, "Position", &Field::Name) == 0)
      SetField(GetTransform(node),
               {"Position", Json::Array{own.X - above.X, own.Y - above.Y}, node.Location});
  }

  Json json;
  json.AddMember("Name", node.Name);
  json.AddMember("At", node.Location);
  if (!node.TopOf.empty()) json.AddMember("TopOf", Json::Array(node.TopOf.begin(), node.TopOf.end()));
  if (!node.Tag.empty()) json.AddMember("Tag", node.Tag);
  if (!node.Layer.IsNull()) json.AddMember("Layer", node.Layer);
  if (!node.IsActive) json.AddMember("Active", false);
  if (!node.Components.empty()) {
    Json& components = json.AddMember("Components", Json::MakeArray());
    for (const Component& component : node.Components) {
      Json& record = components.Append(Json::MakeObject());
      record.AddMember("Type", component.Type);
      record.AddMember("At", component.Location);
      if (!component.IsEnabled) record.AddMember("Enabled", false);
      if (!component.Fields.empty()) WriteFields(component.Fields, inherited.Colors, record);
    }
  }
  if (!node.Children.empty()) {
    Json& children = json.AddMember("Children", Json::MakeArray());
    for (Node& child : node.Children) children.Append(WriteNode(child, inherited));
  }
  return json;
}

// Lines runs parallel to Fields: its nth location is that of the nth field. A bad path deep inside
// a list is reported at the location of the whole field.
void TreeBuilder::WriteFields(const std::vector<Field>& fields, const Pictures::ColorMap& colors,
                              Json& record) {
  Json values = Json::MakeObject(), lines = Json::MakeArray();
  for (const Field& field : fields) {
    try {
      values.AddMember(field.Name, m_Folder.Resolve(field.Value, colors));
    } catch (const std::invalid_argument& error) {
      m_Sources.Fail(field.Location, error.what());
    }
    lines.Append(field.Location);
  }
  record.AddMember("Fields", std::move(values));
  record.AddMember("Lines", std::move(lines));
}

}  // namespace Content
