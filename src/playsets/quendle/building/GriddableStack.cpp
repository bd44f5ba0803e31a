/*
 * Runs one pile in the air, from the grab of its root to its end. Pieces come and go through the
 * events of the pile's own grid, which put them on the pile's layer and keep the root and the
 * scale group up to date. The root's grab and release are passed on to the pile's own grabbable,
 * so that the whole pile follows the finger. UpdateStack steps the element handlers first, then
 * the scale group, the touch and the spring of the pile.
 */
#include "playsets/quendle/building/GriddableStack.h"

using namespace Engine;

namespace Quendle::Grids {

void GriddableStack::Declare(ClassBuilder& c) {
  c.Field("Camera", &GriddableStack::m_Camera);
  c.Field("GriddableLayer", &GriddableStack::m_GriddableLayer);
  c.Field("Alignment", &GriddableStack::m_Alignment);
  c.Field("ScaleGroupController", &GriddableStack::m_ScaleGroupController);
  c.Field("BlockBounceVelocity", &GriddableStack::m_BlockBounceVelocity);
}

// Not lazily: later the pieces hang below it, with parts of their own.
void GriddableStack::OnCreate() {
  m_Scalable = GetComponentInChildren<Components::Scalable>();
  for (auto* handler : m_Alignment->GetComponentsInChildren<IStackedElementHandler>(WithInactive))
    m_StackedElementHandlers.push_back(handler);
}

void GriddableStack::OnEnable() {
  Subscribe<&GridController::OnGriddableAdded, &GriddableStack::GriddableAdded>(GetGridController());
  Subscribe<&GridController::OnGriddableRemoved, &GriddableStack::GriddableRemoved>(GetGridController());
}

void GriddableStack::DestroyStack() {
  // Raised before the object goes, so that listeners can still use the pile while they let go of
  // it.
  OnWillBeDestroyed.Raise(*this);
  Destroy(&GetSceneObject());
}

void GriddableStack::UpdateStack() {
  // They put the views on their cells, from where the group then moves them.
  for (const Ref<IStackedElementHandler>& handler : m_StackedElementHandlers) handler->UpdateElements();
  // A finished group is dropped here; GrabbedRoot starts a new one when it needs it.
  if (m_ScaleGroup && m_ScaleGroup->IsFinishedScaling()) m_ScaleGroup.reset();
  if (m_ScaleGroup) m_ScaleGroupController->UpdateScaleGroup(*m_ScaleGroup);
  // Lets the pile go when its touch has ended and the root is no longer grabbed, even if no
  // release of the root has come through DroppedRoot. Otherwise it would hang on a finger that is
  // gone.
  if (m_GivenTouch && !m_GivenTouch.IsDown() && !KippoPlayset::Core::GrabbableUtil::IsGrabbed(m_Root))
    DropStack();
  if (m_Scalable) m_Scalable->UpdateScalable({.Response = 0.1f, .Damping = 0.8f});
}

// ---- Pieces ----

void GriddableStack::SetRoot(IGriddable& root) {
  m_Root = &root;
  Subscribe<&Grabbable::OnGrab, &GriddableStack::GrabbedRoot>(root.GetGrabbable());
  Subscribe<&Grabbable::OnRelease, &GriddableStack::DroppedRoot>(root.GetGrabbable());
  StartScaleGroup();
}

void GriddableStack::StartScaleGroup() {
  auto cellOf = [](const IGriddable& piece) { return piece.GetGriddable().GetGridModel().GetPosition(); };
  m_ScaleGroup.emplace(m_Alignment->GetSceneObject(), *m_Root, cellOf(*m_Root));
  // For a new pile the grid is still empty here, and its pieces join the group later through
  // GriddableAdded. When a new root takes over, the remaining pieces are taken from the grid at
  // once.
  for (const Ref<IGriddable>& piece : GetGridController().GetGriddables())
    m_ScaleGroup->Add(*piece, cellOf(*piece));
}

void GriddableStack::GriddableAdded(IGriddable& piece) {
  Griddable& griddable = piece.GetGriddable();
  griddable.MoveInto(*m_GriddableLayer, griddable.IsInFront());
  griddable.PutDragModelOnGridModel();
  if (m_ScaleGroup) m_ScaleGroup->Add(piece, GetGridController().GridPosition(piece));
}

void GriddableStack::GriddableRemoved(IGriddable& piece) {
  // The old root's events must be disconnected, or grabbing that piece elsewhere would still move
  // this pile. SetRoot also builds a new scale group around the next root. With no piece left the
  // root stays null, and the manager destroys the empty pile at its next update.
  if (m_Root == &piece) {
    Unsubscribe<&Grabbable::OnGrab, &GriddableStack::GrabbedRoot>(piece.GetGrabbable());
    Unsubscribe<&Grabbable::OnRelease, &GriddableStack::DroppedRoot>(piece.GetGrabbable());
    m_Root = nullptr;
    if (const auto& others = GetGridController().GetGriddables(); !others.empty()) SetRoot(*others.front());
  }
  if (m_ScaleGroup) m_ScaleGroup->Remove(piece);
}

// ---- The finger ----

void GriddableStack::GrabStack(Touch& touch) {
  m_GivenTouch = &touch;
  m_Grabbable->Grab(m_Camera.Get(), touch);
  // Set after Grab, so that the root's offset is the one that counts. The pile must have a root
  // here.
  m_Grabbable->SetGrabOffset(m_Root->GetGrabbable()->GetGrabOffset());
}

void GriddableStack::DropStack() {
  if (m_GivenTouch) m_Grabbable->Release(*m_GivenTouch);
  // With the touch cleared, a second call releases nothing, so DroppedRoot and UpdateStack can
  // both end the same hold.
  m_GivenTouch = nullptr;
}

void GriddableStack::GrabbedRoot(Grabbable&, Touch& touch) {
  GrabStack(touch);
  OnGrabbed.Raise(*this);
  if (!m_ScaleGroup) StartScaleGroup();
  m_ScaleGroup->AddImpulse({0, m_BlockBounceVelocity});
}

void GriddableStack::DroppedRoot() {
  DropStack();
  OnReleased.Raise(*this);
}

}  // namespace Quendle::Grids

ENGINE_CLASS(Quendle::Grids::GriddableStack)
