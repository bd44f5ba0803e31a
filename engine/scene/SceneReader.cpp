/*
 * Builds a tree of scene objects from a JSON document in two passes. MakeObjects works through a
 * stack of pending nodes and notes each known component with its record in m_Parts; ReadFields
 * then fills those components in. Both keep their place in members between calls, so the work can
 * be spread over many calls.
 */
#include "engine/scene/SceneReader.h"

#include <stdexcept>

#include "engine/scene/ILoadObserver.h"
#include "engine/scene/Transform.h"

namespace Engine {
namespace {

// A root with two components and one child with one component gives (1 + 2) + (1 + 1) = 5.
size_t CountSteps(const Json& node) {
  size_t count = 1 + node["Components"].Elements().size();
  for (const Json& child : node["Children"].Elements()) count += CountSteps(child);
  return count;
}

}  // namespace

SceneReader::SceneReader(const Json& document, Kind kind)
    : m_Document(document), m_Kind(kind), m_Reader(document), m_StepCount(CountSteps(document["Root"])) {
  if (!document["Root"].IsObject()) throw std::runtime_error("it holds no objects");
  m_Nodes.push_back({&document["Root"], nullptr});
}
SceneReader::~SceneReader() = default;

bool SceneReader::MakeObjects(const std::function<bool()>& isTimeUp) {
  while (!m_Nodes.empty()) {
    Node node = m_Nodes.back();
    m_Nodes.pop_back();
    MakeObject(*node.Document, node.Parent);
    ++m_ObjectCount;
    // Asked only after an object is made, so a call with work left gets on by at least one.
    if (isTimeUp && isTimeUp()) break;
  }
  return m_Nodes.empty();
}

void SceneReader::MakeObject(const Json& node, SceneObject* parent) {
  auto made = Make<SceneObject>();
  SceneObject& object = *made;
  object.SetName(node["Name"].AsText());
  object.SetTag(node["Tag"].AsText());
  object.SetActive(node["Active"].AsBool(true));
  if (parent)
    SceneObject::AttachNew(std::move(made), parent);
  else
    m_Root = std::move(made);
  if (!parent && m_Kind == Kind::Scene) m_Reader.SetSceneTop(object);
  int64_t location = node["At"].AsInteger();
  m_Reader.SetSceneObject(object, location);
  if (const Json* layer = node.Find("Layer")) {
    int64_t number = layer->IsInteger() ? layer->AsInteger() : m_Reader.FindLayer(layer->AsText());
    if (layer->IsInteger() && (number < 0 || number > 31))
      m_Reader.Fail("object layer from 0 to 31 expected");
    object.SetLayer(static_cast<int>(number));
  }
  for (const Json& source : node["TopOf"].Elements())
    m_Reader.SetTop(static_cast<size_t>(source.AsInteger()), object);

  for (const Json& record : node["Components"].Elements()) {
    const std::string& name = record["Type"].AsText();
    const ClassInfo* type = ClassInfo::Find(name);
    if (!type || !type->IsComponent()) {
      m_Reader.FailAt(record["At"].AsInteger(location), "there is no component class \"" + name + "\"");
      continue;
    }
    // An object already has its Transform, so that one is filled in and no second is added.
    Component& component =
        type == &ClassInfo::Of<Transform>() ? object.GetTransform() : object.AddComponent(*type);
    if (!record["Enabled"].AsBool(true)) component.SetEnabled(false);
    m_Parts.push_back({&record, &component});
  }
  const Json::Array& children = node["Children"].Elements();
  // Pushed last to first, since the stack gives back the newest: of children A and B, A is
  // attached first, and A's own children are made before B.
  for (size_t i = children.size(); i > 0; --i) m_Nodes.push_back({&children[i - 1], &object});
}

bool SceneReader::ReadFields(const std::function<bool()>& isTimeUp) {
  while (m_Next < m_Parts.size()) {
    const Part& part = m_Parts[m_Next++];
    m_Reader.SetSceneObject(part.Target->GetSceneObject(), (*part.Record)["At"].AsInteger());
    m_Reader.Read(*part.Target, *part.Record);
    m_Reader.Check(*part.Target, *part.Record);
    if (const Json& waiting = m_Reader.GetWaitingFields(); !waiting.IsNull()) {
      // The tops are gathered while objects are made, so they are complete only after MakeObjects
      // is done.
      if (!m_SceneReferences)
        m_SceneReferences = std::make_unique<SceneReferences>(m_Document, m_Reader.GetTops());
      m_SceneReferences->Add(*part.Target, waiting);
    }
    // Being inside the loop, this cannot happen again on a later call with nothing left. A problem
    // from either pass keeps all observers from being told.
    if (m_Next == m_Parts.size() && GetProblems().empty()) TellLoaded();
    if (isTimeUp && isTimeUp()) break;
  }
  return m_Next == m_Parts.size();
}

void SceneReader::TellLoaded() {
  for (const Part& part : m_Parts)
    if (auto* observer = Cast<ILoadObserver>(part.Target)) observer->OnLoaded();
}

// The root alone counts as one step, so the divisor is never 0.
float SceneReader::GetProgress() const {
  return static_cast<float>(m_ObjectCount + m_Next) / static_cast<float>(m_StepCount);
}

}  // namespace Engine
