/*
 * Keeps a set of strolling citizens and answers their requests. Add hooks this controller to a
 * citizen's events and Remove unhooks it, so a citizen is answered only while it is in the set.
 * UpdatePathCitizens has to be called from outside, and it reports a dragged citizen without
 * removing it.
 */
#include "playsets/quendle/citizens/PathCitizenController.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle::Citizens {

void PathCitizenController::Declare(ClassBuilder& c) {
  c.Field("LeftBound", &PathCitizenController::m_LeftBound);
  c.Field("RightBound", &PathCitizenController::m_RightBound);
}

void PathCitizenController::Add(Citizen& citizen) {
  if (Contains(citizen)) return Log::Warning(this, "Path already has this citizen!");
  m_Citizens.Add(citizen);
  citizen.MoveInto(*m_CitizenWalkingLayer);
  citizen.OnRequestWalk.Add<&PathCitizenController::RequestedWalk>(*this);
  citizen.OnReleased.Add<&PathCitizenController::ReleasedCitizen>(*this);
}

void PathCitizenController::Remove(Citizen& citizen) {
  m_Citizens.Remove(citizen);
  citizen.OnRequestWalk.Remove<&PathCitizenController::RequestedWalk>(*this);
  citizen.OnReleased.Remove<&PathCitizenController::ReleasedCitizen>(*this);
}

void PathCitizenController::UpdatePathCitizens() {
  m_Citizens.ForEach([&](Citizen& citizen) {
    citizen.UpdateCitizen();
    // A listener has to call Remove; until then the event comes again with each update of the
    // dragged citizen.
    if (citizen.IsDragged()) OnRemovedFromPath.Raise(citizen);
  });
}

void PathCitizenController::RequestedWalk(Citizen& citizen) {
  const float x = citizen.GetPosition().X;
  // Only the bound ahead counts, so a citizen past one can still turn back: with the right bound
  // at 5 and x at 5.2, direction 1 idles, while direction -1 is tested against the left bound.
  // With either bound unset, nobody is stopped.
  const bool isAtEnd = m_LeftBound && m_RightBound &&
                       (citizen.GetBehaviour().GetWalkDirection() > 0 ? x > m_RightBound->GetPosition().X
                                                                      : x < m_LeftBound->GetPosition().X);
  isAtEnd ? citizen.Idle() : citizen.Walk();
}

}  // namespace Quendle::Citizens

ENGINE_CLASS(Quendle::Citizens::PathCitizenController)
