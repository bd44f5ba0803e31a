/*
 * Holds the set of strolling citizens and the handlers for their events. An owner adds, updates
 * and removes citizens, and learns through OnRemovedFromPath which one is being dragged.
 */
#pragma once

#include "playset/collections/RefSet.h"
#include "playsets/quendle/citizens/Citizen.h"

namespace Quendle::Citizens {

// The citizens that stroll along the ground line, between two optional bounds.
class PathCitizenController final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<Citizen&> OnRemovedFromPath;

  bool Contains(const Citizen& citizen) const { return m_Citizens.Contains(citizen); }
  void Add(Citizen& citizen);
  void Remove(Citizen& citizen);
  void UpdatePathCitizens();

 private:
  void RequestedWalk(Citizen& citizen);
  void ReleasedCitizen(Citizen& citizen) { citizen.React(); }

  Engine::InChildren<Layer> m_CitizenWalkingLayer{this};
  // They work only as a pair: one alone limits nothing.
  Engine::Ref<Engine::Transform> m_LeftBound, m_RightBound;
  KippoPlayset::Utils::Collections::RefSet<Citizen> m_Citizens;
};

}  // namespace Quendle::Citizens
