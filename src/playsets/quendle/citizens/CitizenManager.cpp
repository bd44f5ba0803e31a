/*
 * Hears from the places when a citizen should leave and carries out the move. The Put methods
 * share one pattern: FreeUpCitizen takes the citizen from wherever it was, then the new place gets
 * it, so the caller need not know the old one. A released citizen goes to the ground or a door, or
 * else stays in the air, where CheckForGrid looks for a landing. UpdateCitizens drives the places,
 * whose events call back into these moves.
 */
#include "playsets/quendle/citizens/CitizenManager.h"

#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/drawing/Camera.h"
#include "playsets/quendle/citizens/StackedCitizenController.h"

using namespace Engine;

namespace Quendle::Citizens {

void CitizenManager::Declare(ClassBuilder& c) {
  c.Field("Camera", &CitizenManager::m_Camera);
  c.Field("BuildingSpot", &CitizenManager::m_BuildingSpot);
  c.Field("GriddableStackManager", &CitizenManager::m_GriddableStackManager);
}

void CitizenManager::OnEnable() {
  Subscribe<&AirCitizenController::OnDrag, &CitizenManager::OnDraggedCitizen>(m_Air);
  Subscribe<&AirCitizenController::OnRelease, &CitizenManager::ReleasedCitizen>(m_Air);
  Subscribe<&AirCitizenController::OnFreefall, &CitizenManager::CheckForGrid>(m_Air);
  Subscribe<&PathCitizenController::OnRemovedFromPath, &CitizenManager::PutInAir>(m_Path);
  Subscribe<&BuildingSpotCitizenController::OnExited, &CitizenManager::PutInAir>(m_Spot);
  Subscribe<&BuildingSpotCitizenController::OnHitGround, &CitizenManager::PutOnPath>(m_Spot);
  Subscribe<&BuildingSpot::OnStackWillBeAdded, &CitizenManager::StackWillBeAddedToGrid>(m_BuildingSpot);
  Subscribe<&Blocks::GriddableStackManager::OnStackCreated, &CitizenManager::OnStackCreated>(
      m_GriddableStackManager);
}

void CitizenManager::UpdateCitizens() {
  m_Air->UpdateAirCitizenController();
  m_Spot->UpdateElements();
  m_Path->UpdatePathCitizens();
  // A door may hand its resident to PutInAir or PutOnPath within the loop; those change the
  // citizen's place, not the set of doors.
  const float ground = m_Air->GetGround();
  m_CitizenAcceptors.ForEach([&](CitizenAcceptor& door) { door.UpdateAcceptor(ground); });
}

Citizen* CitizenManager::SpawnCitizen(Vector2 position, CitizenType type, int index) {
  Citizen* citizen = m_CitizenSpawner->SpawnCitizen(type, index, GetSceneObject());
  if (!citizen) {
    Log::Warning(this, "Citizen was null");
    return nullptr;
  }
  // PutOnPath keeps only the X of this: (3, 5) over ground at 1 becomes (3, 1).
  citizen->Place(position);
  TakeIn(*citizen);
  PutOnPath(*citizen);
  OnCitizenSpawned.Raise(*citizen);
  return citizen;
}

void CitizenManager::AddCitizen(Citizen& citizen) {
  if (m_Citizens.Contains(citizen)) return;
  TakeIn(citizen);
  m_CitizenSpawner->OnManualSpawn(citizen);
  OnCitizenSpawned.Raise(citizen);
  CitizenAcceptor* door = citizen.GetAcceptor();
  // The named door has not let the citizen in yet. Its AddCitizen sets the reference again, and a
  // citizen who finds the door taken does not keep it.
  citizen.SetAcceptor(nullptr);
  if (door && !door->IsOccupied()) return PutInside(citizen, *door);
  IsOnGround(citizen) ? PutOnPath(citizen) : PutInBuildingSpot(citizen);
}

void CitizenManager::AddAcceptor(CitizenAcceptor& door) {
  m_CitizenAcceptors.Add(door);
  door.OnPulledCitizenAway.Add<&CitizenManager::PutInAir>(*this);
  door.OnCitizenHitGround.Add<&CitizenManager::PutOnPath>(*this);
}

void CitizenManager::TakeIn(Citizen& citizen) {
  citizen.GetTouchArea().SetCamera(m_Camera.Get());
  m_Citizens.Add(citizen);
}

void CitizenManager::FreeUpCitizen(Citizen& citizen) {
  if (CitizenAcceptor* door = citizen.GetAcceptor()) door->RemoveCitizen(citizen);
  // All three are asked, whichever of them holds the citizen.
  m_Air->Remove(citizen);
  m_Path->Remove(citizen);
  m_Spot->Remove(citizen);
}

void CitizenManager::PutOnPath(Citizen& citizen) {
  Log::Message(this, "Putting on path");
  FreeUpCitizen(citizen);
  // A former door still lists the citizen as hovering after RemoveCitizen; null makes it drop the
  // citizen and close.
  citizen.OnDraggedOver.Raise(citizen, nullptr);
  m_Path->Add(citizen);
  citizen.Place({citizen.GetPosition().X, m_Air->GetGround()});
  citizen.GetMoveable()->SetVelocity({});
  citizen.Idle();
}

void CitizenManager::PutInAir(Citizen& citizen) {
  FreeUpCitizen(citizen);
  m_Air->Add(citizen);
  // Only a walk is broken off; a rest or a reaction goes on in the air.
  if (citizen.GetBehaviour().IsWalking()) citizen.Idle();
}

void CitizenManager::PutInside(Citizen& citizen, CitizenAcceptor& door) {
  if (door.IsOccupied()) return;
  FreeUpCitizen(citizen);
  // Other doors drop the citizen at this, while the new one keeps it listed and stays open until
  // AddCitizen.
  citizen.OnDraggedOver.Raise(citizen, &door);
  door.AddCitizen(citizen);
  citizen.Idle();
}

void CitizenManager::PutInBuildingSpot(Citizen& citizen) {
  FreeUpCitizen(citizen);
  m_Spot->Add(citizen);
  citizen.Idle();
}

CitizenAcceptor* CitizenManager::GetCitizenAcceptor(const Citizen& citizen) {
  constexpr float Reach = 0.75f;
  const Vector2 center = citizen.GetPosition() + Vector2(citizen.GetWidth() / 2, 0);
  // Pairs compare their first parts first, and false is less than true: a free door 0.7 away beats
  // a taken one at 0.1.
  auto rank = [&](const CitizenAcceptor& door) {
    return std::pair(door.IsOccupied(), (door.GetPosition() - center).Length());
  };
  CitizenAcceptor* best = nullptr;
  m_CitizenAcceptors.ForEach([&](CitizenAcceptor& door) {
    if (rank(door).second < Reach && (!best || rank(door) < rank(*best))) best = &door;
  });
  return best;
}

void CitizenManager::OnDraggedCitizen(Citizen& citizen) {
  CitizenAcceptor* door = GetCitizenAcceptor(citizen);
  if (door) door->OnDragEnter(citizen);
  citizen.OnDraggedOver.Raise(citizen, door);
}

void CitizenManager::ReleasedCitizen(Citizen& citizen) {
  if (IsOnGround(citizen)) return PutOnPath(citizen);
  if (CitizenAcceptor* door = GetCitizenAcceptor(citizen)) PutInside(citizen, *door);
  // Needed also when the door was taken or none was near, so that no door goes on waiting for the
  // citizen.
  citizen.OnDraggedOver.Raise(citizen, nullptr);
}

void CitizenManager::CheckForGrid(Citizen& citizen) {
  const Vector2 velocity = citizen.GetMoveable()->GetVelocity();
  // A citizen that does not fall is tested with a zero sweep. A landing needs support and room at
  // the same offset, and it wins over the ground.
  const bool hasLanded = Grids::Grid::Sweep(velocity.Y < 0 ? velocity : Vector2(), [&](Vector2 offset) {
    if (!m_BuildingSpot->SupportsGriddable(citizen, offset) ||
        !m_BuildingSpot->FitsGriddable(citizen, offset))
      return false;
    citizen.Place(citizen.GetPosition() + offset);
    PutInBuildingSpot(citizen);
    return true;
  });
  if (!hasLanded && IsOnGround(citizen)) PutOnPath(citizen);
}

void CitizenManager::OnStackCreated(Grids::GriddableStack& stack) {
  auto* riders = stack.GetComponentInChildren<StackedCitizenController>();
  if (!riders) return;
  // A rider must leave its former place, or two places would hold it.
  riders->OnAddedCitizen.Add<&CitizenManager::FreeUpCitizen>(*this);
  riders->OnCitizenHitGround.Add<&CitizenManager::PutOnPath>(*this);
}

// The riders of the pile are on the grid of the spot by now.
void CitizenManager::StackWillBeAddedToGrid() {
  // Those already on the spot are skipped, or they would be set to idle again.
  m_Citizens.ForEach([&](Citizen& citizen) {
    if (citizen.GetGriddable().GetGridController() == &m_BuildingSpot->GetGridController() &&
        !m_Spot->Contains(citizen))
      PutInBuildingSpot(citizen);
  });
}

}  // namespace Quendle::Citizens

ENGINE_CLASS(Quendle::Citizens::CitizenManager)
