#pragma once

#include "playset/collections/RefSet.h"
#include "playset/core/grabbing/Dragger.h"
#include "playset/core/motion/Dropper.h"
#include "playsets/quendle/citizens/Citizen.h"

namespace Quendle::Citizens {

// The citizens that are held or falling.
class AirCitizenController final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Caught in the fall; each frame while it is held; let go; each frame while it falls.
  Engine::Event<Citizen&> OnGrab, OnDrag, OnRelease, OnFreefall;

  float GetGround() const { return m_GroundLine->GetPosition().Y; }
  bool Contains(const Citizen& citizen) const { return m_Citizens.Contains(citizen); }
  void Add(Citizen& citizen);
  void Remove(Citizen& citizen);
  void UpdateAirCitizenController();

 private:
  void OnPickup(Citizen& citizen) { OnGrab.Raise(citizen); }
  void OnDrop(Citizen& citizen) { OnRelease.Raise(citizen); }
  void UpdateCitizenPosition(Citizen& citizen) const;

  Engine::InChildren<Layer> m_Layer{this};
  Engine::Ref<KippoPlayset::Core::Dragger> m_Dragger;
  Engine::Ref<KippoPlayset::Core::Dropper> m_Dropper;
  Engine::Ref<Engine::Transform> m_GroundLine, m_LeftBound, m_RightBound;
  KippoPlayset::Utils::Collections::RefSet<Citizen> m_Citizens;
};

}  // namespace Quendle::Citizens
