#pragma once

#include "engine/animation/KeyframeAnimator.h"
#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/motion/Moveable.h"
#include "playset/core/sockets/Socket.h"
#include "playset/core/spots/ISpotDriver.h"
#include "playset/scene/periodic/PeriodicRotationDriver.h"
#include "playsets/glimmet/audio/RideAudio.h"
#include "playsets/glimmet/riding/Cruiser.h"

namespace Glimmet::Spots::Carousel {

// Two figures on poles, coupled like a seesaw. With a rider they go up and down by themselves, and a finger
// can drag either. While the ride is in use they rock, the lights run and the music winds up.
class CarouselDriver final : public Cruiser, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnEnable() override;
  void UpdateDriver() override;

 private:
  bool IsRidden() const { return !m_LeftSocket->IsEmpty() || !m_RightSocket->IsEmpty(); }
  bool IsDragged() const { return m_ActiveGrabbable && m_ActiveGrabbable->IsGrabbed(); }
  bool IsInUse() const { return IsRidden() || IsDragged(); }
  // The other figure gets the opposite.
  void SetVelocity(KippoPlayset::Core::Moveable& figure, float velocity);

  void OnDidAttach(KippoPlayset::Sockets::Socket& seat, KippoPlayset::Sockets::ISocketable&);
  void OnGrab(KippoPlayset::Core::Grabbable& handle, KippoTouch::Touch&);
  void OnRelease();
  void UpdateRocking();
  void ApplyDrag();
  void UpdateScenery();
  void Move(KippoPlayset::Core::Moveable& figure) const;

  Engine::Ref<KippoPlayset::Sockets::Socket> m_LeftSocket, m_RightSocket;
  Engine::Ref<KippoPlayset::Core::Moveable> m_LeftMoveable, m_RightMoveable;
  Engine::Ref<KippoPlayset::Core::Grabbable> m_LeftGrabbable, m_RightGrabbable;
  Engine::Ref<KippoPlayset::Spots::PeriodicMotion::RotationMotion> m_LeftPeriodicRotation,
      m_RightPeriodicRotation;
  // Of the figures' local y.
  float m_Top = 0, m_Bottom = 0;
  float m_AudioSpeedIncrease = 0, m_AudioSpeedDamping = 0;
  // May be missing. It gets the bool "IsAnimating".
  Engine::Ref<Engine::KeyframeAnimator> m_LightsAnimator;
  // Both for the starting speed and the top speed.
  Engine::Vector2 m_LightsAnimatorSpeedRange, m_PoleStripeSpeedRange;
  // They scroll down, and jump from the bottom back to the top.
  std::vector<Engine::Ref<KippoPlayset::Core::Moveable>> m_PoleStripes;
  float m_PoleStripeTop = 0, m_PoleStripeBottom = 0;
  Engine::OnSelf<CarouselAudio> m_CarouselAudio{this};

  // The figure that was last seated or grabbed, and the handle that was last grabbed.
  Engine::Ref<KippoPlayset::Core::Moveable> m_ActiveMoveable;
  Engine::Ref<KippoPlayset::Core::Grabbable> m_ActiveGrabbable;
  float m_Speed = 0;
};

}  // namespace Glimmet::Spots::Carousel
