/*
 * Ties a piece to the grid that holds it and to the layer that it is drawn in. GridController
 * calls SetGrid and RemoveFromGrid as it adds and removes the piece; both change the pointer
 * before they raise their event, so listeners see the new state.
 */
#include "playsets/quendle/grid/Griddable.h"

#include "playsets/quendle/grid/GridController.h"

using namespace Engine;

namespace Quendle::Grids {

void Griddable::Declare(ClassBuilder& c) {
  c.Field("DragModel", &Griddable::m_DragModel);
  c.Field("GridModel", &Griddable::m_GridModel);
  c.Field("Layer", &Griddable::m_Layer);
  c.Field("IsInFront", &Griddable::m_IsInFront);
}

void Griddable::MoveInto(Layer& layer, bool isInFront) {
  // The end of the layer's children is in front, index 0 behind.
  layer.Insert(isInFront ? layer.GetChildCount() : 0, *m_Layer);
  if (auto* moveable = GetComponent<Moveable>()) moveable->SetParent(&layer.GetSceneObject());
}

void Griddable::SetGrid(GridController& grid) {
  m_GridController = &grid;
  OnAddedToGrid.Raise(*this, grid);
}

void Griddable::RemoveFromGrid() {
  // Without a grid there is nothing to leave, so no event is raised.
  if (!IsGridded()) return;
  m_GridController = nullptr;
  OnRemovedFromGrid.Raise(*this);
}

}  // namespace Quendle::Grids

ENGINE_CLASS(Quendle::Grids::Griddable)
