#pragma once

#include "playsets/quendle/grid/GridModel.h"
#include "playsets/quendle/views/ViewController.h"

namespace Quendle::Grids {

class GridController;

// Makes a piece something that a grid can hold; it lies on the piece's top object. A piece is in three
// places: its grid model is where it counts as standing, its drag model where the finger has it, and its view
// where it is seen.
class Griddable final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<Griddable&, GridController&> OnAddedToGrid;
  Engine::Event<Griddable&> OnRemovedFromGrid, OnAddedToScaleGroup;
  // With the grid that holds it, or null.
  Engine::Event<Griddable&, GridController*> OnDraggedOutOfCell;

  // Null as well when that grid has gone.
  GridController* GetGridController() const { return m_GridController.Get(); }
  bool IsGridded() const { return !!m_GridController; }

  Moveable& GetDragModel() const { return *m_DragModel; }
  GridModel& GetGridModel() const { return *m_GridModel; }
  Layer& GetLayer() const { return *m_Layer; }
  // It is drawn in front of the pieces that are not.
  bool IsInFront() const { return m_IsInFront; }

  void PutDragModelOnGridModel() { m_DragModel->SetPosition(m_GridModel->GetPosition()); }
  // Moves the piece below the layer, in front of the others there or behind them.
  void MoveInto(Layer& layer, bool isInFront);
  void AddedToScaleGroup() { OnAddedToScaleGroup.Raise(*this); }
  void DraggedOutOfCell() { OnDraggedOutOfCell.Raise(*this, GetGridController()); }

 private:
  friend class GridController;

  void SetGrid(GridController& grid);
  void RemoveFromGrid();

  Engine::Ref<Moveable> m_DragModel;
  Engine::InChildren<GridModel> m_GridModel{this};
  Engine::InChildren<Layer> m_Layer{this};
  bool m_IsInFront = false;
  Engine::Ref<GridController> m_GridController;
};

// A piece: a block or a citizen.
class IGriddable : public virtual KippoPlayset::Core::IDraggable, public virtual Components::IViewController {
 public:
  virtual Griddable& GetGriddable() const = 0;
};

}  // namespace Quendle::Grids
