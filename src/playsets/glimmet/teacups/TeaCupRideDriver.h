#pragma once

#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/sockets/Socket.h"
#include "playset/core/spots/ISpotDriver.h"
#include "playsets/glimmet/audio/RideAudio.h"
#include "playsets/glimmet/teacups/TeaCupMovement.h"

namespace Glimmet::Spots::TeaCupRide {

// Cups on rails. The first rider sets them all going, and the last one who leaves lets them coast to rest.
class TeaCupRideDriver final : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnEnable() override;
  void UpdateDriver() override;

 private:
  bool IsSocketed() const;
  bool IsGrabbed() const;
  void ActivateAllTeacupsMovement();
  void CheckToStopAllTeacupMovement();

  Engine::AllInChildren<TeaCupMovement> m_TeaCups{this};
  Engine::Ref<KippoPlayset::Sockets::Socket> m_TopSocket, m_MiddleSocket, m_BottomSocket;
  Engine::Ref<KippoPlayset::Core::Grabbable> m_TopGrabbable, m_MiddleGrabbable, m_BottomGrabbable;
  float m_AudioSpeedIncrease = 0, m_AudioSpeedDamping = 0;
  Engine::OnSelf<TeaCupRideAudio> m_TeaCupRideAudio{this};
  float m_Speed = 0;
};

}  // namespace Glimmet::Spots::TeaCupRide
