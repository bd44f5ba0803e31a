#pragma once

#include "engine/drawing/MeshRenderer.h"
#include "playset/core/aligning/Alignable.h"
#include "playset/core/flooring/IFloor.h"

namespace KippoPlayset::Flooring {

// Lets the Alignable on its object stand on floors by its FootAnchor; without one it never lands. Once it is
// floored, every move keeps the foot on the floor, until it rises above it or passes one of its ends.
class Floorable final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<Floorable&, FloorPoint> OnWillApplyFloor, OnDidApplyFloor, OnDidLeaveFloor;

  IFloor* GetCurrentFloor() const { return m_CurrentFloor.Get(); }
  Core::Alignable* GetAlignable() const { return m_Alignable.Get(); }
  Core::Moveable* GetMoveable() const { return m_Alignable ? m_Alignable->GetMoveable() : nullptr; }
  Core::FootAnchor* GetFootAnchor() const;
  // The picture that its shadow is as wide as, or null for no shadow.
  const Engine::MeshRenderer* GetFigure() const { return m_Figure.Get(); }

  // Lands it if its last step, as its velocity tells, went down through the floor.
  void ApplyFloor(IFloor* floor);
  // Lands it from any height, with its foot at the x of its moveable.
  void SnapToFloor(IFloor* floor);
  // The landing: the foot goes to the point, and the velocity into the floor is lost.
  void ApplyFloorPoint(FloorPoint point);
  // The point is where it left it, if that is known.
  void LeaveFloor(FloorPoint point = {});
  // Without an event.
  void ClearFloor() { m_CurrentFloor = nullptr; }

  void OnEnable() override;

 private:
  bool CanStand() const { return GetMoveable() && GetFootAnchor(); }
  void StandOn(FloorPoint point);
  void ApplyCurrentFloor();

  Engine::OnSelf<Core::Alignable> m_Alignable{this};
  mutable Engine::Ref<Core::FootAnchor> m_FootAnchor;
  Engine::Ref<Engine::MeshRenderer> m_Figure;
  Engine::Ref<IFloor> m_CurrentFloor;
  // A guard against re-entrance: its own correction is a move too.
  bool m_IsAligning = false;
};

}  // namespace KippoPlayset::Flooring
