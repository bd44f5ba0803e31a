#pragma once

#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/motion/Moveable.h"
#include "playsets/glimmet/audio/RideAudio.h"
#include "playsets/glimmet/riding/Cruiser.h"

namespace Glimmet::Spots::TeaCupRide {

// One cup on its rail. It glides from end to end while the ride runs, coasts to rest afterwards, and follows
// a finger at any time. A TeaCupRideDriver steps it.
class TeaCupMovement final : public Cruiser {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void EnableTeacupMovement();
  void DisableTeacupMovement();
  // One step.
  void UpdateMovement();

  void OnEnable() override;

 private:
  void OnGrab() { m_TeaCupAudio->EnableVelocityBasedAudio(); }
  void OnRelease();

  Engine::OnSelf<KippoPlayset::Core::Moveable> m_Moveable{this};
  Engine::OnSelf<KippoPlayset::Core::Grabbable> m_Grabbable{this};
  // Of its local x.
  float m_Left = 0, m_Right = 0;
  Engine::OnSelf<TeaCupAudio> m_TeaCupAudio{this};
  bool m_IsActive = false;
};

}  // namespace Glimmet::Spots::TeaCupRide
