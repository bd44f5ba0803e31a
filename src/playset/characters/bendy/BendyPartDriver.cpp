/*
 * Each step runs from cause to effect: the springs move first, the mesh then takes their stretch
 * and turn, and the dock tells its anchors last. Anchors read the mesh's bend while they are told,
 * so an earlier dock update would place them by the previous step's bend.
 */
#include "playset/characters/bendy/BendyPartDriver.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Rigs {

void BendyPartDriver::Declare(ClassBuilder& c) {
  PartDriverBase::Declare(c);
  c.Field("BendyDock", &BendyPartDriver::m_BendyDock);
  c.Field("BendyMesh", &BendyPartDriver::m_BendyMesh);
  c.Field("RotationSpring", &BendyPartDriver::m_RotationSpring);
  c.Field("StretchSpring", &BendyPartDriver::m_StretchSpring);
}

void BendyPartDriver::UpdateDriver() {
  // The search runs once, even if it finds nothing, and keeps springs that are already set.
  if (!std::exchange(m_DidSearchSprings, true)) {
    if (!m_RotationSpring) m_RotationSpring = GetComponent<Core::RotationSpring>();
    if (!m_StretchSpring) m_StretchSpring = GetComponent<Core::StretchSpring>();
  }
  if (m_RotationSpring) m_RotationSpring->ApplySpring();
  if (m_StretchSpring) m_StretchSpring->ApplySpring();
  if (m_BendyMesh) UpdateBendyMesh(*m_BendyMesh);
  if (m_BendyDock) m_BendyDock->UpdateDock();
}

void BendyPartDriver::UpdateBendyMesh(Effects::Bendy::BendyMesh& mesh) const {
  if (const Core::Stretchable* stretchable = Ask<&Core::StretchSpring::GetStretchable>(m_StretchSpring))
    mesh.GetTransform().SetLocalScale(stretchable->GetTransform().GetLocalScale());
  if (const Core::Rotatable* rotatable = Ask<&Core::RotationSpring::GetRotatable>(m_RotationSpring)) {
    float length = rotatable->GetLength();
    // Spreads the turn over the length: 30 degrees over 2 units gives 15 per unit, which adds up
    // to 30 again at height 2. A length near zero gives no bend instead of a huge one.
    mesh.SetBendAmount(length > VectorEpsilon ? rotatable->GetDegrees() / length : 0);
  }
}

}  // namespace KippoPlayset::Rigs

ENGINE_CLASS(KippoPlayset::Rigs::BendyPartDriver)
