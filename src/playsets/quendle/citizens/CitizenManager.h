#pragma once

#include "playsets/quendle/building/GriddableStackManager.h"
#include "playsets/quendle/citizens/AirCitizenController.h"
#include "playsets/quendle/citizens/BuildingSpotCitizenController.h"
#include "playsets/quendle/citizens/CitizenAcceptor.h"
#include "playsets/quendle/citizens/CitizenSpawner.h"
#include "playsets/quendle/citizens/PathCitizenController.h"

namespace Quendle::Citizens {

// Moves citizens between their places: the path, the air, a door, the building spot and a pile. Each is in
// exactly one.
class CitizenManager final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<Citizen&> OnCitizenSpawned;

  // On the path. Null when there is none of that type.
  Citizen* SpawnCitizen(Engine::Vector2 position, CitizenType type, int index);
  // One of the starting town, into the door that it names, or else onto the path or the building spot.
  void AddCitizen(Citizen& citizen);
  // If the door is taken, the citizen stays where it is.
  void PutInside(Citizen& citizen, CitizenAcceptor& door);
  void AddAcceptor(CitizenAcceptor& door);
  // From now on nobody moves in. Who lives there stays.
  void RemoveAcceptor(CitizenAcceptor& door) { m_CitizenAcceptors.Remove(door); }
  // Once a frame.
  void UpdateCitizens();

  void OnEnable() override;

 private:
  void TakeIn(Citizen& citizen);
  void FreeUpCitizen(Citizen& citizen);
  void PutOnPath(Citizen& citizen);
  void PutInAir(Citizen& citizen);
  void PutInBuildingSpot(Citizen& citizen);
  // In reach: the nearest free one, else the nearest.
  CitizenAcceptor* GetCitizenAcceptor(const Citizen& citizen);
  bool IsOnGround(const Citizen& citizen) const {
    return citizen.GetPosition().Y <= m_Air->GetGround() + 0.001f;
  }
  void OnDraggedCitizen(Citizen& citizen);
  void ReleasedCitizen(Citizen& citizen);
  void CheckForGrid(Citizen& citizen);
  void OnStackCreated(Grids::GriddableStack& stack);
  void StackWillBeAddedToGrid();

  // Through which the child touches every citizen.
  Engine::Ref<Engine::Camera> m_Camera;
  Engine::Ref<BuildingSpot> m_BuildingSpot;
  Engine::Ref<Blocks::GriddableStackManager> m_GriddableStackManager;
  Engine::InChildren<CitizenSpawner> m_CitizenSpawner{this};
  Engine::InChildren<AirCitizenController> m_Air{this};
  Engine::InChildren<PathCitizenController> m_Path{this};
  Engine::InChildren<BuildingSpotCitizenController> m_Spot{this};
  KippoPlayset::Utils::Collections::RefSet<CitizenAcceptor> m_CitizenAcceptors;
  KippoPlayset::Utils::Collections::RefSet<Citizen> m_Citizens;
};

}  // namespace Quendle::Citizens
