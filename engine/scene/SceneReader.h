#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/assets/ContentReader.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/SceneReferences.h"

namespace Engine {

// Makes the tree of a scene or template document: first all objects, then their fields, whose references may
// lead to any of them. Either can be done in slices. Nothing runs a callback until the tree is put into a
// scene.
//
//   {"Sources": [...], "Root": {
//     "Name": "Title", "At": 1, "Tag": "Hub", "Layer": "Scenery", "Active": false, "TopOf": [0],
//     "Components": [{"Type": "Engine.Transform", "At": 2, "Fields": {...}, "Lines": [...], "Enabled":
//     false}], "Children": [...]}}
//
// TopOf names the sources whose top object this is; see ContentReader.
class SceneReader {
 public:
  enum class Kind { Scene, Template };

  // The document must outlive the reader. Throws when it is none of this kind.
  explicit SceneReader(const Json& document, Kind kind = Kind::Scene);
  ~SceneReader();

  // Goes on until there is nothing left to do, or isTimeUp answers true; it is asked after each object. True
  // when all is done.
  bool MakeObjects(const std::function<bool()>& isTimeUp = {});
  // Who owns the tree takes it when all objects are made.
  std::unique_ptr<SceneObject> TakeRoot() { return std::move(m_Root); }
  // The tree must still be there.
  bool ReadFields(const std::function<bool()>& isTimeUp = {});
  // Of a template, when all is read. Null when it refers to no scene.
  std::unique_ptr<SceneReferences> TakeSceneReferences() { return std::move(m_SceneReferences); }

  float GetProgress() const;
  const std::vector<std::string>& GetProblems() const { return m_Reader.GetProblems(); }
  const std::vector<std::string>& GetUses() const { return m_Reader.GetUses(); }

 private:
  void MakeObject(const Json& node, SceneObject* parent);
  void TellLoaded();

  struct Node {
    const Json* Document;
    SceneObject* Parent;
  };
  struct Part {
    const Json* Record;
    Component* Target;
  };
  const Json& m_Document;
  Kind m_Kind;
  ContentReader m_Reader;
  std::unique_ptr<SceneReferences> m_SceneReferences;
  std::unique_ptr<SceneObject> m_Root;
  std::vector<Node> m_Nodes;
  std::vector<Part> m_Parts;
  size_t m_ObjectCount = 0, m_Next = 0;
  // Each object is a step, and so are the fields of each component.
  size_t m_StepCount;
};

}  // namespace Engine
