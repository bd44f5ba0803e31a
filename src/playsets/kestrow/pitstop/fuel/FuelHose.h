#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "playsets/kestrow/common/core/StoryTypes.h"
#include "playsets/kestrow/pitstop/fuel/FuelHoseBulge.h"

namespace Kestrow::PitStop::Fuel {

// The hose from the pump to the nozzle: a mass-spring chain with an integrator of its own. It sags, stretches
// and swings, and bulges run along it while it pumps.
//
// It starts at rest if gravity is 0.109 times its Strength times its object's scale. Strength times the
// physics step must stay below 1.5, or the chain blows up.
class FuelHose final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Replaces the chain by one whose last joint hangs on that object of a nozzle.
  void BuildHose(Engine::SceneObject& attach, FuelType fuel);
  // Each frame, after the nozzle has moved.
  void UpdateHose();
  void StartPumping();
  // All bulges go at once.
  void StopPumping();

  void OnFixedStep() override;

 private:
  FuelHoseJoint& MakeJoint(int index, Engine::SceneObject& attach, FuelType fuel);
  void UpdateBulges();

  int m_SegmentCount = 12;
  float m_SegmentRestLength = 0;
  // The share of its velocity that a joint loses in a physics step.
  float m_Damping = 0.5f;
  float m_Strength = 10;
  float m_HoseMass = 13;
  Engine::Ref<Engine::SceneObject> m_HoseStart;
  // Templates. Their copies get the component that they lack.
  Engine::AssetHandle<Engine::SceneObject> m_SampleSegment, m_SampleJoint, m_SampleBulge;
  // Seconds from one bulge to the next.
  float m_BulgeRate = 0.5f;

  // From the pump to the nozzle.
  std::vector<Engine::Ref<FuelHoseSegment>> m_Segments;
  std::vector<Engine::Ref<FuelHoseBulge>> m_Bulges;
  bool m_IsPumping = false;
  float m_LastBulgeAddedTime = 0;
};

}  // namespace Kestrow::PitStop::Fuel
