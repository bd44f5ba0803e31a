/*
 * Holds the bend that the dock reads for its points, and passes each change on to the renderer's
 * "_Bend" property.
 */
#include "playset/characters/bendy/BendyMesh.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Effects::Bendy {

void BendyMesh::Declare(ClassBuilder& c) {
  c.Field("Renderer", &BendyMesh::m_Renderer);
  c.Field("BendAmount", &BendyMesh::m_BendAmount);
}

void BendyMesh::SetBendAmount(float amount) {
  // The part driver sets this at every step, so an unchanged amount skips the property write.
  if (amount == m_BendAmount) return;
  m_BendAmount = amount;
  if (m_Renderer && m_Renderer->HasProperty("_Bend")) m_Renderer->GetOverrides().SetFloat("_Bend", amount);
}

}  // namespace KippoPlayset::Effects::Bendy

ENGINE_CLASS(KippoPlayset::Effects::Bendy::BendyMesh)
