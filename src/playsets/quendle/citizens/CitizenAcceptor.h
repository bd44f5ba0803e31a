#pragma once

#include "playsets/quendle/citizens/Citizen.h"
#include "playsets/quendle/citizens/CitizenPosition.h"
#include "playsets/quendle/views/StencilController.h"

namespace Quendle::Citizens {

// The door of a block. It is open while a held citizen hovers over it, and takes one resident, who stands on
// the CitizenPosition of its type, or else on the door's origin, and is seen only through its opening.
class CitizenAcceptor final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<> OnOpen, OnClose, OnOccupy, OnDeoccupy;
  // The resident is to leave.
  Engine::Event<Citizen&> OnCitizenHitGround, OnPulledCitizenAway;

  // Who comes with a new block.
  CitizenType GetSpawnType() const { return m_SpawnType; }
  Citizen* GetResident() const { return m_Resident.Get(); }
  bool IsOccupied() const { return !!m_Resident; }
  Engine::Vector2 GetPosition() const { return GetTransform().GetPosition().XY(); }

  void OnDragEnter(Citizen& citizen);
  void OnDragExit(Citizen& citizen);
  // Only while it is free.
  void AddCitizen(Citizen& citizen);
  void RemoveCitizen(Citizen& citizen);
  void UpdateAcceptor(float groundLine);

 private:
  Engine::Vector2 PositionForType(CitizenType type) const;
  void DraggedOver(Citizen& citizen, CitizenAcceptor* door);
  void GrabbedCitizen();
  void ReleasedCitizen(Grabbable&, Touch& touch);

  CitizenType m_SpawnType = CitizenType::None;
  Engine::InChildren<Layer> m_Layer{this};
  Engine::InParents<Layer> m_HouseLayer{this};
  Engine::InChildren<StencilController> m_Stencil{this};
  Engine::AllInChildren<CitizenPosition, Engine::WithInactive> m_CitizenPositions{this};
  Engine::Ref<Citizen> m_Resident;
  std::vector<Engine::Ref<Citizen>> m_DraggedCitizens;
};

}  // namespace Quendle::Citizens
