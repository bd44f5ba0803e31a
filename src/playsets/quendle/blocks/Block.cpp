/*
 * Joins the parts of a block to the town. OnCreate fits the pivot and the touch area to the cells
 * that the block takes up. OnEnable then subscribes to the grabbable, menu bar item, bounds
 * checker, grid and door, and sets up the responders. From there on, what those parts report comes
 * out as events that carry the block, as messages through Send, or as both.
 */
#include "playsets/quendle/blocks/Block.h"

#include "playsets/quendle/blocks/MessageResponder.h"
#include "playsets/quendle/citizens/CitizenAcceptor.h"
#include "playsets/quendle/grid/GridController.h"

using namespace Engine;

namespace Quendle {

using Blocks::BlockMessage;

void Block::Declare(ClassBuilder& c) {
  c.Field("Moveable", &Block::m_Moveable);
  c.Field("StartingScale", &Block::m_StartingScale);
  c.Field("AddSound", &Block::m_AddSound);
  c.Field("RemoveSound", &Block::m_RemoveSound);
  c.Field("TapSound", &Block::m_TapSound);
  c.Field("DoorOpenSound", &Block::m_DoorOpenSound);
  c.Field("DoorCloseSound", &Block::m_DoorCloseSound);
  c.Field("PlayDoorSounds", &Block::m_PlayDoorSounds);
}

void Block::OnCreate() {
  // A scale left at 0 would let MatchStartingScale shrink the view to nothing, so it counts as
  // full size.
  if (m_StartingScale == 0) m_StartingScale = 1;
  if (m_TouchArea && !m_TouchArea->GetCamera()) m_TouchArea->SetCamera(Camera::GetMain());
  FitToCells();
}

// So that a kind of block names its size only once: the scale parent goes to the middle of the bottom edge,
// and a touch area on it covers the cells.
void Block::FitToCells() {
  // If the size comes to (2, 3), half is (1, 1.5): the pivot goes to x 1, y 0, and the touch
  // area's centre 1.5 above it.
  const Vector2 half = Grids::Grid::CellLocalPosition(m_Griddable->GetGridModel().GetSize()) / 2;
  Transform& pivot = GetViewController().GetScaleParent();
  pivot.SetLocalPosition({half.X, 0, pivot.GetLocalPosition().Z});
  // The centre below is measured from the pivot, so a touch area on another object keeps its own
  // settings.
  if (!m_TouchArea || &m_TouchArea->GetTransform() != &pivot) return;
  // Even the smallest must be easy to hit: 2 cm on a tablet.
  constexpr float MinExtent = 0.49f;
  m_TouchArea->SetUseRendererBounds(false);
  m_TouchArea->SetCenter({0, half.Y});
  // Extents are half sizes. A half height of 0.3 becomes 0.49 around the same centre, so the area
  // then reaches 0.19 below the bottom edge.
  m_TouchArea->SetExtents({std::max(half.X, MinExtent), std::max(half.Y, MinExtent)});
}

Citizens::CitizenAcceptor* Block::GetCitizenAcceptor() const {
  return GetComponentInChildren<Citizens::CitizenAcceptor>();
}

void Block::OnEnable() {
  Subscribe<&Grabbable::OnGrab, &Block::DragBegan>(m_Grabbable);
  Subscribe<&Grabbable::OnRelease, &Block::DragEnded>(m_Grabbable);
  Subscribe<&MenuBar::MenuBarItem::OnAdded, &Block::AddedToMenuBar>(m_MenuBarItem);
  Subscribe<&MenuBar::MenuBarItem::OnRemoved, &Block::RemovedFromMenuBar>(m_MenuBarItem);
  // Being out of bounds is not listened for yet, so a block that starts below the scene is not
  // reported.
  Subscribe<&BoundsChecker::IsInBounds, &Block::StartTrackingBounds>(m_BoundsChecker);
  Subscribe<&Grids::Griddable::OnAddedToGrid, &Block::AddedToGrid>(m_Griddable);
  if (auto* door = GetCitizenAcceptor()) {
    Subscribe<&Citizens::CitizenAcceptor::OnOpen, &Block::Open>(door);
    Subscribe<&Citizens::CitizenAcceptor::OnClose, &Block::Close>(door);
    Subscribe<&Citizens::CitizenAcceptor::OnOccupy, &Block::AddCitizen>(door);
    Subscribe<&Citizens::CitizenAcceptor::OnDeoccupy, &Block::RemoveCitizen>(door);
  }
  // Inactive ones are included, or a part that starts switched off could not be switched on by a
  // message.
  for (auto* responder : GetComponentsInChildren<Blocks::IMessageResponder>(WithInactive)) {
    responder->SubscribeToDispatcher();
    responder->Initialize();
  }
}

Vector2 Block::GetCenterOffset() const {
  return (GetTransform().GetPosition() - GetViewController().GetScaleParent().GetPosition()).XY();
}

void Block::Send(BlockMessage message) {
  // A block without a dispatcher drops its messages, but its events still go out.
  if (m_BlockMessageDispatcher) m_BlockMessageDispatcher->DispatchMessage(message);
}

void Block::DragEnded(Grabbable&, Touch& touch) {
  if (touch.IsTap()) {
    Send(BlockMessage::Tapped);
    OnTap.Raise(*this);
  }
  OnRelease.Raise(*this);
}

void Block::ManualTap() {
  Send(BlockMessage::Tapped);
  OnBounce.Raise(*this);
}

void Block::AddedToGrid(Grids::Griddable& griddable, Grids::GridController& grid) {
  griddable.GetDragModel().SetPosition(grid.GridPosition(*this));
}

void Block::AddedToBuildingSpot(BuildingSpot& spot) {
  OnAddedToBuildingSpot.Raise(*this, spot);
  Send(BlockMessage::EnteredBuildingSpot);
}

void Block::RemovedFromBuildingSpot(BuildingSpot& spot) {
  OnRemovedFromBuildingSpot.Raise(*this, spot);
  Send(BlockMessage::LeftBuildingSpot);
}

// ---- Bounds ----

void Block::UpdateBoundsChecker() {
  if (m_BoundsChecker) m_BoundsChecker->CheckBounds();
}

void Block::StartTrackingBounds() {
  // Swaps one subscription for the other. With checks at heights 0, -11 and -12, the first arms
  // LeftBounds, the second raises OnLeftBounds and the third goes unheard.
  Unsubscribe<&BoundsChecker::IsInBounds, &Block::StartTrackingBounds>(m_BoundsChecker);
  Subscribe<&BoundsChecker::IsOutOfBounds, &Block::LeftBounds>(m_BoundsChecker);
}

void Block::LeftBounds() {
  // Comes before the event, so that a listener that checks the bounds again does not set it off
  // twice.
  Unsubscribe<&BoundsChecker::IsOutOfBounds, &Block::LeftBounds>(m_BoundsChecker);
  OnLeftBounds.Raise(*this);
}

// ---- The door ----

void Block::Open() {
  Send(BlockMessage::HoveredCitizenEntered);
  if (m_PlayDoorSounds) OnDoorOpen.Raise(*this);
}

void Block::Close() {
  Send(BlockMessage::HoveredCitizenLeft);
  if (m_PlayDoorSounds) OnDoorClose.Raise(*this);
}

void Block::AddCitizen() {
  // The order matters to a receiver that goes on with CitizenEntered and off with
  // HoveredCitizenLeft: this way round it ends up on. RemoveCitizen mirrors it.
  Send(BlockMessage::HoveredCitizenLeft);
  Send(BlockMessage::CitizenEntered);
}

void Block::RemoveCitizen() {
  Send(BlockMessage::CitizenExited);
  Send(BlockMessage::HoveredCitizenEntered);
}

}  // namespace Quendle

ENGINE_CLASS(Quendle::Block)
