#include "playsets/quendle/views/Fadable.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle::Components {

void Fadable::Declare(ClassBuilder& c) { c.Field("MeshRenderer", &Fadable::m_MeshRenderer); }

void Fadable::SetOpacity(float opacity) {
  const Material* material = m_MeshRenderer->GetMaterial();
  m_MeshRenderer->GetOverrides().SetColor("_Color",
                                          (material ? material->GetColor() : Color()).WithAlpha(opacity));
}

}  // namespace Quendle::Components

ENGINE_CLASS(Quendle::Components::Fadable)
