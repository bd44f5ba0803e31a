/*
 * Joins the parts of one citizen and passes their events on with the citizen as argument, so that
 * one handler can serve many. The position is kept twice, in the moveable and in the grid model:
 * Place sets both, Walk shifts the moveable alone. A request to walk moves nothing by itself; that
 * takes a call of Walk.
 */
#include "playsets/quendle/citizens/Citizen.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "playsets/quendle/citizens/CitizenAcceptor.h"

using namespace Engine;

namespace Quendle::Citizens {

void Citizen::Declare(ClassBuilder& c) {
  c.Field("Type", &Citizen::m_Type);
  c.Field("Width", &Citizen::m_Width);
  c.Field("Acceptor", &Citizen::m_Acceptor);
}

CitizenAcceptor* Citizen::GetAcceptor() const { return m_Acceptor.Get(); }

void Citizen::SetAcceptor(CitizenAcceptor* door) {
  // Read before the overwrite, so that going from null to null raises nothing.
  const bool hadDoor = !!m_Acceptor;
  m_Acceptor = door;
  if (door)
    OnEnteredAcceptor.Raise(*this, *door);
  else if (hadDoor)
    OnExitedAcceptor.Raise(*this);
}

void Citizen::OnEnable() {
  Subscribe<&Grabbable::OnGrab, &Citizen::Grabbed>(m_Grabbable);
  Subscribe<&Grabbable::OnRelease, &Citizen::Released>(m_Grabbable);
  Subscribe<&Grids::Griddable::OnAddedToGrid, &Citizen::AddedToGrid>(m_Griddable);
  Subscribe<&Grids::Griddable::OnAddedToScaleGroup, &Citizen::Idle>(m_Griddable);
  Subscribe<&CitizenBehaviourController::RequestWalk, &Citizen::RequestedWalk>(m_Behaviour);
}

void Citizen::Place(Vector2 position) {
  m_Moveable->SetPosition(position);
  m_Griddable->GetGridModel().SetPosition(position);
}

void Citizen::MoveInto(Layer& layer) {
  // Taken before the change of layer and scale, and put back last.
  const Vector2 position = GetPosition();
  m_Griddable->MoveInto(layer, true);
  GetTransform().SetLocalScale(Vector3(1, 1, 1));
  m_View->GetScalable()->SetScale(1);
  m_View->GetMoveable()->SetLocalPosition({});
  Place(position);
}

void Citizen::Walk() {
  const int direction = m_Behaviour->GetWalkDirection();
  // At 0.5 units a second and a frame of 0.02 seconds, walking left gives -0.01.
  const float step = m_Behaviour->GetWalkSpeed() * Time::GetFrameStep() * static_cast<float>(direction);
  m_Moveable->SetPosition(GetPosition() + Vector2(step, 0));
  m_View->Walk(direction);
}

}  // namespace Quendle::Citizens

ENGINE_CLASS(Quendle::Citizens::Citizen)
