#pragma once

#include "engine/scene/Lookup.h"
#include "mesh/MeshAnimatorMultiplexer.h"
#include "playsets/kestrow/common/helpers/SquishScaleBehaviour.h"
#include "utils/motion/BounceScaleBehaviour.h"
#include "utils/motion/PulseScaleBehaviour.h"

namespace Kestrow::Driving {

// The bounce, the pulse and the squash of a passenger's pictures, of which one runs at a time. Their
// components are added lazily.
class ScaleEffects {
 public:
  using Pictures = Engine::InChildren<KippoMesh::MeshAnimatorMultiplexer>;

  ScaleEffects(const Pictures& pictures, float bouncePercent)
      : m_Pictures(pictures), m_BouncePercent(bouncePercent) {}

  void TriggerBounce();
  // Towards the bottom of the picture that is shown.
  void TriggerSquish();
  // It goes on until it is stopped, or another begins.
  void TriggerPulse();
  void StopPulse();
  bool IsPulsing() const { return m_Pulse && m_Pulse->IsEnabled(); }
  // Leaves all three there, and at rest.
  void Reset();

 private:
  const Pictures& m_Pictures;
  float m_BouncePercent;
  Engine::Ref<KippoUtils::BounceScaleBehaviour> m_Bounce;
  Engine::Ref<KippoUtils::PulseScaleBehaviour> m_Pulse;
  Engine::Ref<SquishScaleBehaviour> m_Squish;
};

}  // namespace Kestrow::Driving
