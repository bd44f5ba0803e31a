/*
 * Owns the tree to be copied and marks its root as belonging to this template.
 */
#include "engine/assets/Template.h"

#include "engine/scene/SceneReferences.h"

namespace Engine {

// Defined here because destroying the unique_ptr needs the full SceneReferences, which the header
// only declares.
Template::Template() = default;
Template::~Template() = default;

void Template::SetRoot(std::unique_ptr<SceneObject> root) {
  m_Root = std::move(root);
  if (m_Root) m_Root->m_Template = this;
}

void Template::SetSceneReferences(std::unique_ptr<SceneReferences> references) {
  m_SceneReferences = std::move(references);
}

const ClassInfo& GetTemplateClass() { return ClassInfo::Of<Template>(); }

void Template::EndAllReferences() {
  if (m_Root) m_Root->EndTreeReferences();
  Asset::EndAllReferences();
}

}  // namespace Engine

ENGINE_CLASS(Engine::Template)
