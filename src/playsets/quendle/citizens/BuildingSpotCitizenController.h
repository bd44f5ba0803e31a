#pragma once

#include "audio/AudioSetElementCollection.h"
#include "playset/collections/RefSet.h"
#include "playsets/quendle/building/BuildingSpot.h"
#include "playsets/quendle/citizens/Citizen.h"

namespace Quendle::Citizens {

// The citizens that stand on blocks. They walk smoothly, but take up the grid cell by cell.
class BuildingSpotCitizenController final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<Citizen&> OnExited, OnHitGround;

  bool Contains(const Citizen& citizen) const { return m_Citizens.Contains(citizen); }
  void Add(Citizen& citizen);
  void Remove(Citizen& citizen);
  void UpdateElements();
  // One of the sounds, a little higher or lower each time. Null plays nothing.
  void PlayAudio(KippoAudio::AudioSetElementCollection* sounds) const;

 private:
  static void HitWall(Citizen& citizen);
  void RequestedWalk(Citizen& citizen);
  void ReleasedCitizen(Citizen& citizen) { citizen.React(); }

  Engine::Ref<BuildingSpot> m_BuildingSpot;
  Engine::Ref<Engine::Transform> m_Ground;
  // Optional. The pluck sounds at every change of place.
  Engine::Ref<KippoAudio::AudioSetElementCollection> m_PlacementAudio, m_PluckAudio;
  // From the lowest pitch to the highest.
  float m_PitchVariance = 0;
  KippoPlayset::Utils::Collections::RefSet<Citizen> m_Citizens;
};

}  // namespace Quendle::Citizens
