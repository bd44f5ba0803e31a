#pragma once

#include <string>
#include <vector>

#include "engine/core/Json.h"

namespace Engine {

class Component;
class CopyContext;
class SceneObject;
class Template;

// The fields of a template that refer to objects of a scene ("//Camera"). In the template they stay none;
// they are read again for each copy, before its first callback.
class SceneReferences {
 public:
  // The template's document, and the top objects of its sources; see ContentReader.
  SceneReferences(const Json& document, std::vector<SceneObject*> tops);

  // The record has only the fields that wait for a scene.
  void Add(Component& component, Json record) { m_Entries.push_back({&component, std::move(record)}); }

  // Reads them into those components that were copied. The answer lists what is wrong.
  std::vector<std::string> Resolve(const CopyContext& copies, SceneObject& sceneTop) const;

 private:
  struct Entry {
    Component* Original;
    Json Record;
  };
  // All but its objects.
  Json m_Document;
  std::vector<SceneObject*> m_Tops;
  std::vector<Entry> m_Entries;
};

// For the content builder: what a copy of the template would miss in a scene. No callback runs.
std::vector<std::string> TryCopy(const Template& original, SceneObject& sceneTop);

}  // namespace Engine
