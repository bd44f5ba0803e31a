#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"

namespace Engine {

class SceneObject;

// Reads objects from a built document, and names the line that a person wrote when something is wrong with
// it:
//
//   {"Sources": ["content/scenes/title.yaml", "content/templates/flower.yaml"],
//    "Type": "KippoTouch.TouchArea", "At": 12,
//    "Fields": {"Camera": "/Camera", "Priority": 3}, "Lines": [13, 1000007]}
//
// A document can also name an asset as its "Parts"; the reference "#3" then means the third part of that
// asset. Lines has a location for each field. A location is a line number plus a million times the index of
// its source file. A document that uses a template names the template's file among its sources, once for each
// use. "Layers" lists names of object layers, from 0 on, that hold in it beside the app's.
class ContentReader final : public FieldReader {
 public:
  // How a problem ends that only follows from one in another file.
  static constexpr std::string_view IsBroken = " is broken itself";
  static constexpr int64_t LinesPerSource = 1'000'000;

  explicit ContentReader(const Json& document);

  // Reads "Fields" into the object.
  void Read(Object& object, const Json& record);
  // After Read, in the content builder alone: runs the object's FieldChecks.
  void Check(Object& object, const Json& record);
  // What the next problems and references are about: an object of the tree, and its location.
  void SetSceneObject(SceneObject& object, int64_t location) {
    m_SceneObject = &object;
    m_ObjectLocation = location;
  }
  // The top object of a source file; "/" in the references of that file leads to it.
  void SetTop(size_t source, SceneObject& top);
  const std::vector<SceneObject*>& GetTops() const { return m_Tops; }
  // The top object of the scene; "//" leads to it. Without one, as in a template, such references stay none.
  void SetSceneTop(SceneObject& top) { m_SceneTop = &top; }
  // The last record that was read, with only those fields that wait for a scene; null when none does.
  const Json& GetWaitingFields() const { return m_Waiting; }

  void Fail(std::string_view problem) override;
  void FailAt(int64_t location, std::string_view problem);
  Object* FindObject(std::string_view path) override;
  Object* FindAsset(std::string_view identifier, const ClassInfo& type) override;
  int FindLayer(std::string_view name) override;

  // "content/scenes/title.yaml:13: Title/Sun, KippoTouch.TouchArea.Camera: there is no such field"
  const std::vector<std::string>& GetProblems() const { return m_Problems; }
  // The identifiers of the assets that were found, each once.
  const std::vector<std::string>& GetUses() const { return m_Uses; }

 private:
  // Of the field that is being read, among those of the record.
  std::optional<size_t> GetFieldIndex() const;
  int64_t GetFieldLocation() const;
  void LetFieldWait();

  const Json& m_Document;
  std::vector<SceneObject*> m_Tops;
  SceneObject* m_SceneTop = nullptr;
  SceneObject* m_SceneObject = nullptr;
  int64_t m_ObjectLocation = 0;
  const Json* m_Record = nullptr;
  Json m_Waiting;
  std::vector<std::string> m_Problems, m_Uses;
};

}  // namespace Engine
