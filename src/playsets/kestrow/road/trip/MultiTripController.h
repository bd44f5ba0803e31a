#pragma once

#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Lookup.h"

namespace Kestrow::Driving {
class CameraController;
}

namespace Kestrow::Terrain {

class TripBuilder;

// Keeps one of the trips below it active. When the scene starts it picks a bonus trip if one was asked for,
// else the trip that was saved before a pit stop, else the one that is active, else the first.
class MultiTripController final : public Engine::Component {
 public:
  struct MultiTripItem {
    static void Declare(Engine::ClassBuilder& c);
    Engine::Ref<TripBuilder> Builder;
    // Items are told apart by it.
    std::string Description;
    bool IsBonusLevel = false;
  };

  // Before the trip builders, so that only the chosen one builds a road and takes the saved seeds.
  static constexpr int CallbackOrder = -10;
  static void Declare(Engine::ClassBuilder& c);

  // The next drive is a bonus trip. Each further call before that moves on to the next of them.
  static void ActivateBonusLevel();
  void SaveCurrentTrip();
  static void ClearSavedTripItem();

  // Null before it has started.
  const MultiTripItem* GetCurrentTripItem() const { return m_CurrentTripItem; }
  // Switches to one of its own items, and puts the vehicle back to where it started.
  void StartTrip(const MultiTripItem& item);

  void OnStart() override;

 private:
  const MultiTripItem* KeepFirstActiveTrip();
  const MultiTripItem* FindSavedTrip() const;
  const MultiTripItem* FindBonusTrip() const;

  std::vector<MultiTripItem> m_TripBuilders;

  Engine::InScenes<Driving::CameraController> m_CameraController{this};
  const MultiTripItem* m_CurrentTripItem = nullptr;
  Engine::Vector2 m_VehicleStartPosition;
};

}  // namespace Kestrow::Terrain
