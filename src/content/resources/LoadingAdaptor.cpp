/*
 * Translates between the type that was asked for and the type that is stored: GetFileType says
 * what to load, and TakeAsset finds the wanted object in what came back.
 */
#include "content/resources/LoadingAdaptor.h"

#include "engine/assets/Template.h"
#include "engine/scene/Component.h"

using namespace Engine;

namespace KippoCore::Resources {

const ClassInfo& LoadingAdaptor::GetFileType() const {
  bool isPart = m_Type.IsComponent() || &m_Type == &ClassInfo::Of<SceneObject>();
  return isPart ? GetTemplateClass() : m_Type;
}

bool LoadingAdaptor::TakeAsset(Asset* loaded) {
  if (loaded && m_Type.IsInstance(loaded)) {
    m_Asset = loaded;
  } else if (Template* source = Cast<Template>(loaded)) {
    SceneObject& top = source->GetRoot();
    if (m_Type.IsInstance(&top)) m_Asset = &top;
    for (const auto& component : top.GetComponentList())
      if (!m_Asset && m_Type.IsInstance(component.get())) m_Asset = component.get();
  }
  return static_cast<bool>(m_Asset);
}

}  // namespace KippoCore::Resources
