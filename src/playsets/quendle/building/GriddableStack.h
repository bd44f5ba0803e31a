#pragma once

#include <optional>

#include "playsets/quendle/grid/GridController.h"
#include "playsets/quendle/views/ScaleGroupController.h"

namespace Quendle::Grids {

// Steps one kind of piece in a pile. It lies on the pile's alignment or below.
class IStackedElementHandler {
 public:
  virtual ~IStackedElementHandler() = default;
  virtual void UpdateElements() = 0;
};

// A pile in the air: the piece that the child has taken, its root, with all that rests on it. Its own object
// follows the finger or falls. The pieces hang on the alignment below that, which snaps to the cells of the
// town and has the pile's own grid. The GriddableStackManager makes, moves and ends it.
class GriddableStack final : public Engine::Component, public virtual KippoPlayset::Core::IDraggable {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<GriddableStack&> OnWillBeDestroyed;
  // Its root was caught again, or let go.
  Engine::Event<GriddableStack&> OnGrabbed, OnReleased;
  // Only by the calls of the same names.
  Engine::Event<IGriddable&> OnSplitStack;
  Engine::Event<GriddableStack&> OnAligned, OnUnaligned;

  Moveable* GetMoveable() const override { return &*m_Moveable; }
  Grabbable* GetGrabbable() const override { return m_Grabbable.Get(); }
  Moveable& GetAlignment() const { return *m_Alignment; }
  GridController& GetGridController() const {
    return m_Alignment->GetSceneObject().GetOrAddComponent<GridController>();
  }
  Layer& GetLayer() const { return *m_Layer; }

  IGriddable* GetRoot() const { return m_Root.Get(); }
  void SetRoot(IGriddable& root);
  // If it is the root, the oldest of the others takes its place.
  void RemoveFromStack(IGriddable& piece) { GetGridController().Remove(piece); }

  // Tell the listeners that the pile parts at that piece, or that it has snapped to the town or left it.
  void SplitStack(IGriddable& piece) { OnSplitStack.Raise(piece); }
  void Aligned() { OnAligned.Raise(*this); }
  void Unaligned() { OnUnaligned.Raise(*this); }

  // The finger holds the pile where it holds the root.
  void GrabStack(Touch& touch);
  void DropStack();
  // True for the first snap after a frame without a place to stand.
  bool Snap() { return !std::exchange(m_IsSnapped, true); }
  void Unsnap() { m_IsSnapped = false; }
  // True the first time.
  bool MarkForDisposal() { return !std::exchange(m_IsMarkedForDisposal, true); }
  // With all pieces that it still has.
  void DestroyStack();
  void UpdateStack();

  void OnCreate() override;
  void OnEnable() override;
  void OnDestroy() override { m_ScaleGroup.reset(); }

 private:
  void StartScaleGroup();
  void GriddableAdded(IGriddable& piece);
  void GriddableRemoved(IGriddable& piece);
  void GrabbedRoot(Grabbable&, Touch& touch);
  void DroppedRoot();

  Engine::Ref<Engine::Camera> m_Camera;
  Engine::OnSelfOrAdded<Layer> m_Layer{this};
  // It takes the pieces: that of the alignment, or one below.
  Engine::Ref<Layer> m_GriddableLayer;
  Engine::InChildren<Moveable> m_Moveable{this};
  Engine::Ref<Moveable> m_Alignment;
  Engine::InChildren<Grabbable> m_Grabbable{this};
  Engine::Ref<ScaleGroupController> m_ScaleGroupController;
  float m_BlockBounceVelocity = 0.05f;

  Engine::Ref<IGriddable> m_Root;
  bool m_IsSnapped = false, m_IsMarkedForDisposal = false;
  std::optional<ScaleGroup> m_ScaleGroup;
  KippoTouch::TouchRef m_GivenTouch;
  std::vector<Engine::Ref<IStackedElementHandler>> m_StackedElementHandlers;
  Engine::Ref<Components::Scalable> m_Scalable;
};

}  // namespace Quendle::Grids
