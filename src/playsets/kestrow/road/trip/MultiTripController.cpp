/*
 * Chooses which trip of the scene is active and puts the others away. The saved description and
 * the bonus counter live outside the component, so one scene can leave a choice for the next.
 * OnStart reads both, clears them, and calls StartTrip only if the choice differs from the trip
 * that is already active.
 */
#include "playsets/kestrow/road/trip/MultiTripController.h"

#include "engine/core/Log.h"
#include "engine/core/PerWorld.h"
#include "playsets/kestrow/driving/scene/CameraController.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"

using namespace Engine;

namespace Kestrow::Terrain {

namespace {

// The description, since the item goes with its scene.
PerWorld<std::optional<std::string>> s_SavedTripItem;
// Both the request for a bonus trip, when above 0, and the index that picks one.
PerWorld<size_t> s_BonusLevelCounter;

void PutAway(TripBuilder& trip) {
  trip.DeleteGeneratedTrip();
  trip.GetSceneObject().SetActive(false);
}

}  // namespace

void MultiTripController::MultiTripItem::Declare(ClassBuilder& c) {
  c.Field("TripBuilder", &MultiTripItem::Builder);
  c.Field("Description", &MultiTripItem::Description);
  c.Field("IsBonusLevel", &MultiTripItem::IsBonusLevel);
}

void MultiTripController::Declare(ClassBuilder& c) {
  c.Field("TripBuilders", &MultiTripController::m_TripBuilders);
}

void MultiTripController::ActivateBonusLevel() { ++*s_BonusLevelCounter; }

void MultiTripController::SaveCurrentTrip() {
  // Cleared first, so that no older choice survives when there is no current trip.
  ClearSavedTripItem();
  if (m_CurrentTripItem) s_SavedTripItem = m_CurrentTripItem->Description;
}

void MultiTripController::ClearSavedTripItem() { s_SavedTripItem->reset(); }

void MultiTripController::OnStart() {
  const auto* vehicle = Driving::VehicleController::GetCurrent();
  // Leaving here keeps the saved trip and the bonus request for a later start.
  if (!vehicle) return Log::Error(this, "Couldn't find vehicle controller!");
  if (!m_CameraController) Log::Error(this, "Couldn't find camera controller!");
  // Taken before any switch, since StartTrip puts the vehicle back here.
  m_VehicleStartPosition = vehicle->GetPosition();
  m_CurrentTripItem = KeepFirstActiveTrip();

  const MultiTripItem* saved = FindSavedTrip();
  const MultiTripItem* chosen = FindBonusTrip();
  if (!chosen) chosen = saved ? saved : m_CurrentTripItem;
  // With an empty list, both pointers stay null and are equal, so StartTrip below is not reached
  // with null.
  if (!chosen && !m_TripBuilders.empty()) chosen = &m_TripBuilders.front();
  // Only now, after both searches have read them. Each request counts for one start, even when it
  // found no trip or a bonus trip went before the saved one.
  ClearSavedTripItem();
  s_BonusLevelCounter = 0;

  if (chosen != m_CurrentTripItem) StartTrip(*chosen);
}

// Returns the first active trip, or null, and puts away any further ones, so that at most one is
// left active before the choice is made.
const MultiTripController::MultiTripItem* MultiTripController::KeepFirstActiveTrip() {
  const MultiTripItem* first = nullptr;
  for (const MultiTripItem& item : m_TripBuilders) {
    if (!item.Builder->GetSceneObject().IsActive()) continue;
    if (first)
      PutAway(*item.Builder);
    else
      first = &item;
  }
  return first;
}

const MultiTripController::MultiTripItem* MultiTripController::FindSavedTrip() const {
  // When nothing is saved the optional is empty and equals no description, not even an empty one.
  for (const MultiTripItem& item : m_TripBuilders)
    if (item.Description == *s_SavedTripItem) return &item;
  return nullptr;
}

const MultiTripController::MultiTripItem* MultiTripController::FindBonusTrip() const {
  if (*s_BonusLevelCounter == 0) return nullptr;
  std::vector<const MultiTripItem*> bonus;
  for (const MultiTripItem& item : m_TripBuilders)
    if (item.IsBonusLevel) bonus.push_back(&item);
  // The counter wraps round the list. With three bonus trips, one call picks index 1, two pick
  // index 2 and three pick index 0.
  return bonus.empty() ? nullptr : bonus[*s_BonusLevelCounter % bonus.size()];
}

void MultiTripController::StartTrip(const MultiTripItem& chosen) {
  Log::Message(this, "New trip: {0}", chosen.Description);
  for (const MultiTripItem& item : m_TripBuilders) {
    if (item.Description == chosen.Description)
      item.Builder->GetSceneObject().SetActive(true);
    else
      PutAway(*item.Builder);
  }
  // This points into m_TripBuilders, so the list must not be changed while a trip is current.
  m_CurrentTripItem = &chosen;
  if (auto* vehicle = Driving::VehicleController::GetCurrent()) vehicle->SetPosition(m_VehicleStartPosition);
  if (m_CameraController) m_CameraController->UpdatePosition(false);
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::MultiTripController)
