/*
 * Keeps a list of citizens that hover over the door, and one resident. The first to hover opens
 * it, and the last to leave closes it unless somebody lives there. A listed citizen's
 * OnDraggedOver ends the hover as soon as it names another door or null. UpdateAcceptor watches
 * the resident but moves nobody: it raises an event, and the listener makes the move.
 */
#include "playsets/quendle/citizens/CitizenAcceptor.h"

#include "engine/core/Fields.h"
#include "playsets/quendle/blocks/Block.h"

using namespace Engine;

namespace Quendle::Citizens {

void CitizenAcceptor::Declare(ClassBuilder& c) { c.Field("SpawnType", &CitizenAcceptor::m_SpawnType); }

void CitizenAcceptor::OnDragEnter(Citizen& citizen) {
  // A drag comes here again and again, so a citizen already listed is not added or subscribed
  // twice.
  if (IsOccupied() || std::count(m_DraggedCitizens.begin(), m_DraggedCitizens.end(), &citizen)) return;
  m_DraggedCitizens.push_back(&citizen);
  citizen.OnDraggedOver.Add<&CitizenAcceptor::DraggedOver>(*this);
  if (m_DraggedCitizens.size() == 1) OnOpen.Raise();
}

void CitizenAcceptor::DraggedOver(Citizen& citizen, CitizenAcceptor* door) {
  if (door != this) OnDragExit(citizen);
}

void CitizenAcceptor::OnDragExit(Citizen& citizen) {
  // Nothing erased means that it was not hovering, so no handler is removed and no door closed.
  if (!std::erase(m_DraggedCitizens, &citizen)) return;
  citizen.OnDraggedOver.Remove<&CitizenAcceptor::DraggedOver>(*this);
  if (m_DraggedCitizens.empty() && !IsOccupied()) OnClose.Raise();
}

Vector2 CitizenAcceptor::PositionForType(CitizenType type) const {
  for (const CitizenPosition& marker : m_CitizenPositions)
    if (marker.GetCitizenType() == type) return marker.GetPosition();
  return GetPosition();
}

void CitizenAcceptor::AddCitizen(Citizen& citizen) {
  m_Resident = &citizen;
  citizen.SetAcceptor(this);
  // The resident is set by now, so an emptied list does not raise OnClose.
  OnDragExit(citizen);
  // MoveInto restores the old position, so it comes before Place. The marker gives the middle of
  // the citizen: at x 5 and width 0.72, unscaled, the position becomes 4.64.
  citizen.MoveInto(*m_Layer);
  // The house may be squashed just now, and its resident with it.
  citizen.Place(PositionForType(citizen.GetType()) -
                GetTransform().PointToScene(Vector2(citizen.GetWidth() / 2, 0)).XY() + GetPosition());
  citizen.GetMaskable().SetToMasked(m_Stencil->GetRenderer());
  citizen.GetGrabbable()->OnGrab.Add<&CitizenAcceptor::GrabbedCitizen>(*this);
  citizen.GetGrabbable()->OnRelease.Add<&CitizenAcceptor::ReleasedCitizen>(*this);
  OnOccupy.Raise();
}

void CitizenAcceptor::RemoveCitizen(Citizen& citizen) {
  if (m_Resident != &citizen) return;
  m_Resident = nullptr;
  citizen.SetAcceptor(nullptr);
  citizen.GetMaskable().SetToNormal();
  citizen.GetGrabbable()->OnGrab.Remove<&CitizenAcceptor::GrabbedCitizen>(*this);
  citizen.GetGrabbable()->OnRelease.Remove<&CitizenAcceptor::ReleasedCitizen>(*this);
  OnClose.Raise();
  OnDeoccupy.Raise();
  // The block has opened the door again. It shuts when the citizen is out of reach.
  m_DraggedCitizens.push_back(&citizen);
  citizen.OnDraggedOver.Add<&CitizenAcceptor::DraggedOver>(*this);
}

void CitizenAcceptor::GrabbedCitizen() {
  if (auto* block = GetComponentInParents<Block>()) block->ManualTap();
}

void CitizenAcceptor::ReleasedCitizen(Grabbable&, Touch& touch) {
  if (touch.IsTap() && m_Resident) m_Resident->React();
}

void CitizenAcceptor::UpdateAcceptor(float groundLine) {
  constexpr float PullDistance = 0.5f;
  if (!m_Resident) return;
  // The layer of the hall is a root of its own, so the resident's rank says nothing of the house around it.
  if (const Layer* house = m_HouseLayer.Get()) m_Resident->GetTouchArea().SetPriority(house->GetRank() + 1);
  // With the touch at x 3, a grab offset of 0.2 and the resident at 2.2, the pull is 0.6 and
  // enough. It is tested before the ground, so one call raises one event at most.
  const Grabbable& hold = *m_Resident->GetGrabbable();
  if (hold.IsGrabbed() &&
      (hold.GetTouchPosition() - hold.GetGrabOffset() - hold.GetPosition()).Length() > PullDistance)
    OnPulledCitizenAway.Raise(*m_Resident);
  else if (m_Resident->GetPosition().Y <= groundLine)
    OnCitizenHitGround.Raise(*m_Resident);
}

}  // namespace Quendle::Citizens

ENGINE_CLASS(Quendle::Citizens::CitizenAcceptor)
