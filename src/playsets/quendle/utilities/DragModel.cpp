/*
 * Passes on the grab, release and move events of the components beside it, with itself as the
 * argument.
 */
#include "playsets/quendle/utilities/DragModel.h"

using namespace Engine;

namespace Quendle {

void DragModel::OnEnable() {
  Subscribe<&Grabbable::OnGrab, &DragModel::Grabbed>(m_Grabbable);
  Subscribe<&Grabbable::OnRelease, &DragModel::Released>(m_Grabbable);
  Subscribe<&Moveable::OnDidMove, &DragModel::Moved>(m_Moveable);
}

}  // namespace Quendle

ENGINE_CLASS(Quendle::DragModel)
