#include "playsets/quendle/building/GriddableStackManager.h"

#include "audio/AudioManager.h"

using namespace Engine;

namespace Quendle::Blocks {

namespace {

// A pile that is held a little too low, by less than a cell, is helped up.
constexpr Vector2 Raised{0, 0.3f};
// How far beyond the edge of the view a pile still lands.
constexpr float LandingReach = 3.5f;
// In units a frame. While the scene scrolls faster, a held pile stays under the finger: on its cell it would
// go along with the land, and jump back to the next one.
constexpr float MaxScrollVelocity = 0.002f;

}  // namespace

void GriddableStackManager::Declare(ClassBuilder& c) {
  c.Field("GriddableStackTemplate", &GriddableStackManager::m_GriddableStackTemplate);
  c.Field("AirLayer", &GriddableStackManager::m_AirLayer);
  c.Field("Dragger", &GriddableStackManager::m_Dragger);
  c.Field("Dropper", &GriddableStackManager::m_Dropper);
  c.Field("ScrollingMoveable", &GriddableStackManager::m_ScrollingMoveable);
  c.Field("BuildingSpot", &GriddableStackManager::m_BuildingSpot);
  c.Field("StackDisposalSound", &GriddableStackManager::m_StackDisposalSound);
  c.Field("DestroyDropDistance", &GriddableStackManager::m_DestroyDropDistance);
  c.Field("MaxSnapVelocity", &GriddableStackManager::m_MaxSnapVelocity);
}

Grids::GriddableStack& GriddableStackManager::CreateStack(Grids::IGriddable& root) {
  const Grids::GridController* holder = root.GetGriddable().GetGridController();
  const auto riders = holder ? holder->GetConnected(root) : Grids::GridController::Pieces();

  GriddableStack& stack = Clone(*m_GriddableStackTemplate, &m_AirLayer->GetSceneObject());
  stack.GetSceneObject().SetActive(true);
  m_AirLayer->Add(stack.GetLayer());
  stack.GetMoveable()->SetPosition(root.GetGriddable().GetGridModel().GetPosition());
  stack.SetRoot(root);
  stack.OnWillBeDestroyed.Add<&GriddableStackManager::RemoveGriddableStack>(*this);
  stack.OnSplitStack.Add<&GriddableStackManager::CreateSplitStack>(*this);
  OnStackCreated.Raise(stack);

  stack.GetGridController().Add(root);
  for (const Ref<Grids::IGriddable>& rider : riders) stack.GetGridController().Add(*rider);
  m_GriddableStacks.Add(stack);
  return stack;
}

void GriddableStackManager::UpdateGriddableStackManager() {
  m_GriddableStacks.ForEach([&](GriddableStack& stack) { UpdateGriddableStack(stack); });
}

void GriddableStackManager::UpdateGriddableStack(GriddableStack& stack) {
  if (stack.GetGridController().GetGriddables().empty()) return stack.DestroyStack();
  const bool isHeld = stack.GetGrabbable()->IsGrabbed();
  isHeld ? UpdateDrag(stack) : UpdateDrop(stack);
  CheckForGrid(stack);
  stack.UpdateStack();
  if (!isHeld && stack.GetMoveable()->GetPosition().Y < m_DestroyDropDistance) stack.DestroyStack();
}

void GriddableStackManager::UpdateDrag(GriddableStack& stack) const {
  m_Dragger->ApplyDragger(&stack);
  // The pile climbs out from under the finger, but does not slide sideways.
  Grabbable& grabbable = *stack.GetGrabbable();
  const float sideways = grabbable.GetGrabOffset().X;
  m_Dragger->DecayGrabOffset(&stack);
  grabbable.SetGrabOffset({sideways, grabbable.GetGrabOffset().Y});
}

void GriddableStackManager::UpdateDrop(GriddableStack& stack) const {
  m_Dropper->ApplyDropper(&stack);
  if (stack.GetMoveable()->GetPosition().Y < m_DestroyDropDistance / 2 && stack.MarkForDisposal())
    if (auto* audio = KippoAudio::AudioManager::GetInstance()) audio->Play(m_StackDisposalSound.Get());
}

// Only the root needs support, but all must fit.
bool GriddableStackManager::CanStand(GriddableStack& stack, Vector2 offset) const {
  return m_BuildingSpot->SupportsGriddable(*stack.GetRoot(), offset) &&
         m_BuildingSpot->FitsGrid(stack.GetGridController(), offset);
}

std::optional<Vector2> GriddableStackManager::FindPosition(GriddableStack& stack, Vector2 offset) const {
  for (const Vector2 position : {offset, offset + Raised})
    if (CanStand(stack, position)) return position;
  return std::nullopt;
}

void GriddableStackManager::CheckForGrid(GriddableStack& stack) {
  const Moveable& moveable = *stack.GetMoveable();
  stack.GetAlignment().SetPosition(moveable.GetPosition());
  if (stack.GetGrabbable()->IsGrabbed()) return SnapWhileDragging(stack);
  if (moveable.GetVelocity().Y > 0) return;
  stack.Unsnap();
  const float reach = std::abs(Ref<Camera>(Camera::GetMain())->ScreenToScene({}).X) + LandingReach;
  if (std::abs(moveable.GetPosition().X) <= reach)
    Grids::Grid::Sweep(moveable.GetVelocity(), [&](Vector2 offset) { return Land(stack, offset); });
}

bool GriddableStackManager::Land(GriddableStack& stack, Vector2 offset) const {
  const auto position = FindPosition(stack, offset);
  if (!position) return false;
  AlignToSpot(stack, *position);
  // Right between two cells, a rider may have been tested in another one than it is in now.
  const bool canStand = CanStand(stack, {});
  if (canStand)
    m_BuildingSpot->ApplyStack(stack);
  else
    stack.GetAlignment().SetPosition(stack.GetMoveable()->GetPosition());
  return canStand;
}

void GriddableStackManager::AlignToSpot(GriddableStack& stack, Vector2 offset) const {
  stack.GetAlignment().SetPosition(stack.GetMoveable()->GetPosition() + offset);
  const Grids::GridController& grid = m_BuildingSpot->GetGridController();
  stack.GetAlignment().SetPosition(grid.GridPosition(*stack.GetRoot()));
}

void GriddableStackManager::SnapWhileDragging(GriddableStack& stack) const {
  const auto offset = FindPosition(stack, {});
  const bool isScrolling =
      m_ScrollingMoveable && m_ScrollingMoveable->GetVelocity().Length() > MaxScrollVelocity;
  if (!offset || isScrolling) return stack.Unsnap();
  if (stack.GetMoveable()->GetVelocity().Length() > m_MaxSnapVelocity) return;
  AlignToSpot(stack, *offset);
  if (!stack.Snap()) return;
  // So that the pile does not jump when the finger moves on. It goes to its cell at once: on a glide it would
  // be too fast to stay snapped, and show beside its cell for a frame.
  const Vector2 position = stack.GetAlignment().GetPosition();
  stack.GetGrabbable()->SetGrabOffset(stack.GetGrabbable()->GetTouchPosition() - position);
  stack.GetMoveable()->SetPosition(position);
  stack.GetAlignment().SetPosition(position);
}

}  // namespace Quendle::Blocks

ENGINE_CLASS(Quendle::Blocks::GriddableStackManager)
