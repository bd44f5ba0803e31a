#pragma once

#include "playsets/quendle/blocks/BlockView.h"
#include "playsets/quendle/grid/GridModel.h"
#include "playsets/quendle/utilities/DragModel.h"
#include "playsets/quendle/views/ViewController.h"

namespace Quendle {

// The view of a block. Its first child is the scale parent: that has the Scalable, and all pictures lie below
// it.
class BlockViewController final : public Components::ViewController {
 public:
  Engine::Transform& GetScaleParent() const { return GetSceneObject().GetChild(0).GetTransform(); }
  void SetViewToType(BlockViewType type);
  // Shows the block on its cell, or where the finger has it.
  void UpdatePosition(const Grids::GridModel& model) { GetMoveable()->SetPosition(model.GetPosition()); }
  void UpdatePosition(const DragModel& model) {
    GetMoveable()->SetPosition(model.GetMoveable()->GetPosition());
  }

 private:
  Engine::AllInChildren<BlockView, Engine::WithInactive> m_BlockViews{this};
};

}  // namespace Quendle
