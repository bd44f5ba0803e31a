/*
 * Keeps the template fields that wait for a scene and reads them into each copy. Resolve leads
 * from original objects and components to their copies, so the originals must still exist when it
 * runs.
 */
#include "engine/scene/SceneReferences.h"

#include "engine/assets/ContentReader.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

SceneReferences::SceneReferences(const Json& document, std::vector<SceneObject*> tops)
    : m_Tops(std::move(tops)) {
  for (const auto& [name, member] : document.GetMembers())
    if (name != "Root") m_Document.AddMember(name, member);
}

std::vector<std::string> SceneReferences::Resolve(const CopyContext& copies, SceneObject& sceneTop) const {
  ContentReader reader(m_Document);
  reader.SetSceneTop(sceneTop);
  for (size_t source = 0; source < m_Tops.size(); ++source)
    if (m_Tops[source]) reader.SetTop(source, static_cast<SceneObject&>(*copies.Counterpart(m_Tops[source])));
  for (const Entry& entry : m_Entries) {
    auto& copy = static_cast<Component&>(*copies.Counterpart(entry.Original));
    // A component that is its own counterpart was not copied; reading here would write into the
    // template.
    if (&copy == entry.Original) continue;
    reader.SetSceneObject(copy.GetSceneObject(), 0);
    reader.Read(copy, entry.Record);
  }
  return reader.GetProblems();
}

}  // namespace Engine
