/*
 * Refreshes the tube and then tells the dock's listeners, so they hear of the step once the mesh
 * is up to date.
 */
#include "playset/characters/bezier/BezierDriver.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Rigs {

void BezierDriver::Declare(ClassBuilder& c) {
  PartDriverBase::Declare(c);
  c.Field("BezierDock", &BezierDriver::m_BezierDock);
  c.Field("BezierRenderer", &BezierDriver::m_BezierRenderer);
}

void BezierDriver::UpdateDriver() {
  // Moves nothing until RebuildMesh has run with valid input.
  if (m_BezierRenderer) m_BezierRenderer->ManualUpdate();
  if (m_BezierDock) m_BezierDock->UpdateDock();
}

}  // namespace KippoPlayset::Rigs

ENGINE_CLASS(KippoPlayset::Rigs::BezierDriver)
