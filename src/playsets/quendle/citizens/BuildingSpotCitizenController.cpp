/*
 * Looks after the citizens that stand on the building spot: it holds them in the spot's grid,
 * plays the sounds of placing and plucking, and lets them walk from cell to cell. UpdateElements
 * reports those that are dragged or have reached the ground, and updates the others near the
 * middle of the view. A citizen's walk request comes back as an event to RequestedWalk, which
 * either moves it on or stops it at a wall.
 */
#include "playsets/quendle/citizens/BuildingSpotCitizenController.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioGate.h"
#include "playsets/quendle/audio/PlayVaried.h"

using namespace Engine;

namespace Quendle::Citizens {

namespace {

// The starting town takes its places in silence.
void PlayAtMove(KippoAudio::AudioSetElementCollection* sounds) {
  if (sounds && KippoPlayset::Audio::AudioGate::IsOpen()) sounds->Play();
}

}  // namespace

void BuildingSpotCitizenController::Declare(ClassBuilder& c) {
  c.Field("BuildingSpot", &BuildingSpotCitizenController::m_BuildingSpot);
  c.Field("Ground", &BuildingSpotCitizenController::m_Ground);
  c.Field("PlacementAudio", &BuildingSpotCitizenController::m_PlacementAudio);
  c.Field("PluckAudio", &BuildingSpotCitizenController::m_PluckAudio);
  c.Field("PitchVariance", &BuildingSpotCitizenController::m_PitchVariance);
}

void BuildingSpotCitizenController::Add(Citizen& citizen) {
  m_BuildingSpot->AddToGrid(citizen);
  m_Citizens.Add(citizen);
  PlayAtMove(m_PlacementAudio.Get());
  citizen.OnRequestWalk.Add<&BuildingSpotCitizenController::RequestedWalk>(*this);
  citizen.OnReleased.Add<&BuildingSpotCitizenController::ReleasedCitizen>(*this);
}

void BuildingSpotCitizenController::Remove(Citizen& citizen) {
  Grids::GridController& grid = m_BuildingSpot->GetGridController();
  // The citizen may already be in another grid or in none, and must then not be taken out of this
  // one.
  if (citizen.GetGriddable().GetGridController() == &grid) grid.Remove(citizen);
  m_Citizens.Remove(citizen);
  PlayAtMove(m_PluckAudio.Get());
  citizen.OnRequestWalk.Remove<&BuildingSpotCitizenController::RequestedWalk>(*this);
  citizen.OnReleased.Remove<&BuildingSpotCitizenController::ReleasedCitizen>(*this);
}

void BuildingSpotCitizenController::UpdateElements() {
  // Those further from the middle of the view stand still.
  constexpr float Reach = 10;
  m_Citizens.ForEach([&](Citizen& citizen) {
    // A dragged citizen is only reported, so it neither walks nor hits the ground in the same
    // update.
    if (citizen.IsDragged()) return OnExited.Raise(citizen);
    if (std::abs(citizen.GetPosition().X) > Reach) return;
    // A citizen exactly at the height of the ground counts as having hit it.
    citizen.GetPosition().Y > m_Ground->GetPosition().Y ? citizen.UpdateCitizen()
                                                        : OnHitGround.Raise(citizen);
  });
}

void BuildingSpotCitizenController::HitWall(Citizen& citizen) {
  citizen.Idle();
  Components::Scalable& scalable = *citizen.GetViewController().GetScalable();
  // Scale, target and velocity are all reset, so that no bounce of the walk goes on while it
  // stands.
  scalable.SetTarget({1, 1});
  scalable.SetScale(1);
  scalable.SetVelocity({});
}

void BuildingSpotCitizenController::RequestedWalk(Citizen& citizen) {
  Grids::GridController& grid = m_BuildingSpot->GetGridController();
  Grids::GridModel& model = citizen.GetGriddable().GetGridModel();
  // The cell beside its own in the walking direction: from (4, 2) with direction -1 this is (3,
  // 2).
  const Grids::Coordinate origin = grid.GetOrigin(citizen),
                          next = origin + Grids::Coordinate{citizen.GetBehaviour().GetWalkDirection(), 0};
  // The cells in the block data are offsets from the origin. With next at (3, 2), an offset of (0,
  // 1) tests cell (3, 3). One unsupported cell is enough to stop the walk.
  for (Grids::Coordinate cell : model.GetBlockData().CellsRequiringSupport.GetKeys())
    if (!grid.IsCoordinateSupported(next + cell)) return HitWall(citizen);
  // The citizen itself does not count as an obstacle, since a cell that it needs next may be one
  // that it still holds.
  for (Grids::Coordinate cell : model.GetBlockData().CellsRequiringAvailability.GetKeys())
    if (const Grids::IGriddable* other = grid.GriddableAt(next + cell); other && other != &citizen)
      return HitWall(citizen);
  citizen.Walk();
  // Until its position lies in the next cell, it keeps its old place in the grid.
  if (grid.GridCoordinate(citizen) != next) return;
  // Taken out before its model moves and added again after, so that the grid frees the old cells
  // and takes the new ones.
  grid.Remove(citizen, false);
  model.SetPosition(grid.GridPosition(next));
  grid.Add(citizen, false);
}

void BuildingSpotCitizenController::PlayAudio(KippoAudio::AudioSetElementCollection* sounds) const {
  Audio::PlayVaried(sounds, m_PitchVariance);
}

}  // namespace Quendle::Citizens

ENGINE_CLASS(Quendle::Citizens::BuildingSpotCitizenController)
