/*
 * Steps the rotation springs first, then the stretch springs, and the bendy docks last, on each
 * call of UpdateDriver.
 */
#include "playsets/quendle/blocks/BlockPartDriver.h"

using namespace Engine;

namespace Quendle::Tools {

void BlockPartDriver::UpdateDriver() {
  for (auto& spring : m_RotationSprings) spring.ApplySpring();
  for (auto& spring : m_StretchSprings) spring.ApplySpring();
  for (auto& dock : m_BendyDocks) dock.UpdateDock();
}

}  // namespace Quendle::Tools

ENGINE_CLASS(Quendle::Tools::BlockPartDriver)
