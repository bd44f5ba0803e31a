#pragma once

#include <optional>

#include "engine/scene/Lookup.h"
#include "mesh/MeshAnimatorMultiplexer.h"
#include "playsets/kestrow/road/creatures/Touchable.h"

namespace Kestrow::Driving::Interactive {

// Base of the creatures by the road: state machines that show one animation at a time, and answer the vehicle
// and the finger.
class Creature : public Touchable {
 protected:
  // Shows the multiplexer's animation of that key alone, or none. Only the second also starts it.
  void Show(std::string_view key);
  void Play(std::string_view key);
  KippoMesh::MeshAnimator* GetCurrentAnimator() const { return m_CurrentAnimator.Get(); }
  // Also when there is none, so that nobody waits for ever.
  bool IsAnimationComplete() const { return !m_CurrentAnimator || m_CurrentAnimator->IsComplete(); }

  // In the plane, to the vehicle's origin on the ground. None without a vehicle.
  std::optional<float> GetVehicleDistance() const;

 private:
  Engine::InChildren<KippoMesh::MeshAnimatorMultiplexer> m_Multiplexer{this};
  Engine::Ref<KippoMesh::MeshAnimator> m_CurrentAnimator;
};

}  // namespace Kestrow::Driving::Interactive
