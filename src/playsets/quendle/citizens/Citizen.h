#pragma once

#include "playsets/quendle/citizens/CitizenBehaviourController.h"
#include "playsets/quendle/citizens/CitizenType.h"
#include "playsets/quendle/grid/Griddable.h"
#include "playsets/quendle/views/Maskable.h"
#include "touch/TouchArea.h"

namespace Quendle::Citizens {

class CitizenAcceptor;

// Somebody who lives in the town. Its place steps it; see CitizenManager.
class Citizen final : public Engine::Component, public virtual Grids::IGriddable {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<Citizen&> OnRequestWalk, OnGrabbed, OnReleased;
  // That of the building spot or of a pile. On the building spot, also with each cell that it walks.
  Engine::Event<Citizen&> OnAddedToGrid;
  // It has got a door to live in; it has none any more.
  Engine::Event<Citizen&, CitizenAcceptor&> OnEnteredAcceptor;
  Engine::Event<Citizen&> OnExitedAcceptor;
  // Only by the calls of the same names.
  Engine::Event<Citizen&> OnDroppedInAir, OnDroppedInGrid, OnHitFloor;
  // Each frame while it is held in the air, with the door in reach or null.
  Engine::Event<Citizen&, CitizenAcceptor*> OnDraggedOver;

  Moveable* GetMoveable() const override { return &*m_Moveable; }
  Grabbable* GetGrabbable() const override { return m_Grabbable.Get(); }
  Grids::Griddable& GetGriddable() const override { return *m_Griddable; }
  CitizenViewController& GetViewController() const override { return *m_View; }
  CitizenBehaviourController& GetBehaviour() const { return *m_Behaviour; }
  Components::Maskable& GetMaskable() const { return *m_Maskable; }
  KippoTouch::TouchArea& GetTouchArea() const { return *m_TouchArea; }
  CitizenType GetType() const { return m_Type; }
  // The door that it lives in, or null. The starting town may name one.
  CitizenAcceptor* GetAcceptor() const;
  void SetAcceptor(CitizenAcceptor* door);
  // It reaches this far to the right of its position.
  float GetWidth() const { return m_Width; }
  Engine::Vector2 GetPosition() const { return m_Moveable->GetPosition(); }
  // Held by a touch that is no tap any more.
  bool IsDragged() const { return m_Grabbable->IsGrabbed() && !m_Grabbable->GetTouch()->IsTap(); }

  // With its grid model, so not while a grid holds it.
  void Place(Engine::Vector2 position);
  // It keeps its position, and loses any squash of its former place.
  void MoveInto(Layer& layer);
  void UpdateCitizen() { m_Behaviour->UpdateCitizenBehaviourController(); }
  void Walk();
  void Idle() { m_Behaviour->BeganIdle(); }
  void React() { m_Behaviour->ForceReaction(); }
  void DroppedInAir() { OnDroppedInAir.Raise(*this); }
  void DroppedInGrid() { OnDroppedInGrid.Raise(*this); }
  void HitFloor() { OnHitFloor.Raise(*this); }

  void OnEnable() override;

 private:
  void Grabbed() { OnGrabbed.Raise(*this); }
  void Released() { OnReleased.Raise(*this); }
  void AddedToGrid() { OnAddedToGrid.Raise(*this); }
  void RequestedWalk() { OnRequestWalk.Raise(*this); }

  CitizenType m_Type = CitizenType::None;
  float m_Width = 0.72f;
  Engine::Ref<CitizenAcceptor> m_Acceptor;
  Engine::InChildren<Moveable> m_Moveable{this};
  Engine::InChildren<Grabbable> m_Grabbable{this};
  Engine::OnSelf<Grids::Griddable> m_Griddable{this};
  Engine::InChildren<CitizenViewController> m_View{this};
  Engine::InChildren<CitizenBehaviourController> m_Behaviour{this};
  Engine::InChildren<KippoTouch::TouchArea> m_TouchArea{this};
  Engine::InChildren<Components::Maskable> m_Maskable{this};
};

}  // namespace Quendle::Citizens
