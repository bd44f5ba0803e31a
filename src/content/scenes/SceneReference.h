#pragma once

#include <compare>
#include <string>

#include "engine/core/Fields.h"

namespace KippoCore::Scenes {

// Names a scene by its identifier, which stays when the scene's file is renamed. A plain value; it can be the
// key of a map. An empty identifier means no scene.
//
// As a field, it is written as the path of the scene's file: `NextScene: scenes/title.yaml`.
class SceneReference {
 public:
  SceneReference() = default;
  explicit SceneReference(std::string guid) : m_Guid(std::move(guid)) {}

  const std::string& GetGuid() const { return m_Guid; }
  void SetGuid(std::string guid) { m_Guid = std::move(guid); }

  // From the scene map; empty for a scene that is not in it.
  std::string GetAssetBundleName() const;
  std::string GetAssetPath() const;
  // The path that the engine loads the scene by.
  std::string GetScenePath() const;

  auto operator<=>(const SceneReference&) const = default;

 private:
  std::string m_Guid;
};

}  // namespace KippoCore::Scenes

template <>
struct Engine::FieldKind<KippoCore::Scenes::SceneReference>
    : Engine::PlainFieldKind<KippoCore::Scenes::SceneReference> {
  static void Read(const Json& json, KippoCore::Scenes::SceneReference& value, FieldReader& reader);
};
