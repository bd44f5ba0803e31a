/*
 * Overrides `_Color` on the renderer with the material's own colour at the given alpha, so
 * repeated calls never compound and the shared material stays untouched.
 */
#include "utils/effects/FadableBase.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoUtils {

void FadableBase::Declare(ClassBuilder& c) { c.Field("MeshRenderer", &FadableBase::m_MeshRenderer); }

void FadableBase::SetOpacity(float opacity) {
  const Material* material = m_MeshRenderer->GetMaterial();
  m_MeshRenderer->GetOverrides().SetColor("_Color",
                                          (material ? material->GetColor() : Color()).WithAlpha(opacity));
}

}  // namespace KippoUtils
