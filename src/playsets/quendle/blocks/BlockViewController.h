#pragma once

#include "playsets/quendle/blocks/BlockView.h"
#include "playsets/quendle/views/ViewController.h"

namespace Quendle {

// The view of a block. Its first child is the scale parent: that has the Scalable, and all pictures lie below
// it.
class BlockViewController final : public Components::ViewController {
 public:
  Engine::Transform& GetScaleParent() const { return GetSceneObject().GetChild(0).GetTransform(); }
  void SetViewToType(BlockViewType type);

 private:
  Engine::AllInChildren<BlockView, Engine::WithInactive> m_BlockViews{this};
};

}  // namespace Quendle
