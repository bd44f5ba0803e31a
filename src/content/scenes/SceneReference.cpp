/*
 * Resolves a scene reference through the scene map at each call. The reference itself holds
 * nothing but the GUID, so it needs no update when the map gives the scene another path or bundle.
 */
#include "content/scenes/SceneReference.h"

#include "content/IdentifierField.h"
#include "content/scenes/SceneMap.h"

namespace KippoCore::Scenes {

std::string SceneReference::GetAssetBundleName() const { return SceneMap::GetAssetBundleName(m_Guid); }
std::string SceneReference::GetAssetPath() const { return SceneMap::GetAssetPath(m_Guid); }
std::string SceneReference::GetScenePath() const { return SceneMap::GetScenePath(m_Guid); }

}  // namespace KippoCore::Scenes

void Engine::FieldKind<KippoCore::Scenes::SceneReference>::Read(const Json& json,
                                                                KippoCore::Scenes::SceneReference& value,
                                                                FieldReader& reader) {
  // ReadIdentifier gets the map's own Contains to check identifiers with.
  value.SetGuid(KippoCore::ReadIdentifier(json, reader, "scene", &KippoCore::Scenes::SceneMap::Contains));
}
