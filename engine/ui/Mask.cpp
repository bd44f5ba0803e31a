#include "engine/ui/Mask.h"

#include "engine/core/Fields.h"
#include "engine/ui/Graphic.h"

namespace Engine {

void Mask::Declare(ClassBuilder& c) { c.Field("IsGraphicShown", &Mask::m_IsGraphicShown); }

const Graphic* Mask::FindGraphicAbove(const SceneObject& object) {
  for (const SceneObject* above = object.GetParent(); above; above = above->GetParent()) {
    const Mask* mask = above->GetComponent<Mask>();
    const Graphic* graphic = mask && mask->IsEnabled() ? above->GetComponent<Graphic>() : nullptr;
    if (graphic && graphic->IsEnabled()) return graphic;
  }
  return nullptr;
}

}  // namespace Engine

ENGINE_CLASS(Engine::Mask)
