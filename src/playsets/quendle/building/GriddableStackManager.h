#pragma once

#include "engine/sound/AudioClip.h"
#include "playset/collections/RefSet.h"
#include "playset/core/grabbing/Dragger.h"
#include "playset/core/motion/Dropper.h"
#include "playsets/quendle/building/BuildingSpot.h"
#include "playsets/quendle/building/GriddableStack.h"

namespace Quendle::Blocks {

// Makes and moves all piles in the air. One that is held follows the finger, and snaps to the building spot
// wherever it could stand there, but not while the scene scrolls. One that is let go falls until it finds
// such a place, or is gone.
class GriddableStackManager final : public Engine::Component {
 public:
  using GriddableStack = Grids::GriddableStack;

  static void Declare(Engine::ClassBuilder& c);

  // While it is still empty.
  Engine::Event<GriddableStack&> OnStackCreated;
  // OnSplitStack of any pile.
  Engine::Event<Grids::IGriddable&> OnSplitFromStack;

  // Takes the piece, and all that rests on it, out of their grid. Nobody holds the pile yet.
  GriddableStack& CreateStack(Grids::IGriddable& root);
  // Once a frame.
  void UpdateGriddableStackManager();

 private:
  void UpdateGriddableStack(GriddableStack& stack);
  void UpdateDrag(GriddableStack& stack) const;
  void UpdateDrop(GriddableStack& stack) const;
  void CheckForGrid(GriddableStack& stack);
  // False if it cannot stand there.
  bool Land(GriddableStack& stack, Engine::Vector2 offset) const;
  bool CanStand(GriddableStack& stack, Engine::Vector2 offset) const;
  // The offset at which it can stand: this one, or a little higher.
  std::optional<Engine::Vector2> FindPosition(GriddableStack& stack, Engine::Vector2 offset) const;
  void AlignToSpot(GriddableStack& stack, Engine::Vector2 offset) const;
  void SnapWhileDragging(GriddableStack& stack) const;
  void RemoveGriddableStack(GriddableStack& stack) { m_GriddableStacks.Remove(stack); }
  void CreateSplitStack(Grids::IGriddable& piece) { OnSplitFromStack.Raise(piece); }

  // An inactive object of the scene.
  Engine::Ref<GriddableStack> m_GriddableStackTemplate;
  Engine::InChildren<Layer> m_AirLayer{this};
  Engine::Ref<KippoPlayset::Core::Dragger> m_Dragger;
  Engine::Ref<KippoPlayset::Core::Dropper> m_Dropper;
  // The pan moveable; optional.
  Engine::Ref<Moveable> m_ScrollingMoveable;
  Engine::Ref<BuildingSpot> m_BuildingSpot;
  // Half way down to the height at which a pile is destroyed.
  Engine::AssetHandle<Engine::AudioClip> m_StackDisposalSound;
  float m_DestroyDropDistance = -20;
  // A held pile does not snap while it moves faster. In units a frame.
  float m_MaxSnapVelocity = 0.125f;

  KippoPlayset::Utils::Collections::RefSet<GriddableStack> m_GriddableStacks;
};

}  // namespace Quendle::Blocks
