#pragma once

#include "engine/animation/KeyframeAnimator.h"
#include "engine/core/Curve.h"
#include "playset/characters/rigs/Docks.h"
#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/motion/Moveable.h"
#include "playset/core/rotation/Pendulum.h"
#include "playset/core/rotation/Rotatable.h"
#include "playset/core/sockets/Socket.h"
#include "playset/core/spots/ISpotDriver.h"
#include "playset/scene/effects/ParallaxParticles.h"
#include "playset/scene/periodic/PeriodicStretchDriver.h"
#include "playset/scene/toggles/ToggleOnBehaviour.h"
#include "playsets/glimmet/rocket/RocketRiderAudio.h"

namespace Glimmet::Spots::RocketRider {

// A rocket on a swinging arm. With a rider it wobbles and roars, and it flames on the forward swing. Far out
// it throws off what is stacked on the rider.
class RocketRiderDriver final : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnEnable() override;
  void UpdateDriver() override;

 private:
  void ApplyDrag();
  void UpdateFlames();
  void ThrowOffStack();
  void UpdateFire();
  void OnAccelerate(KippoPlayset::Core::Moveable&, Engine::Vector2 acceleration) {
    m_Rotatable->ApplyForce(-acceleration);
  }
  void OnDidAttach();
  void OnDidDetach();

  Engine::Ref<KippoPlayset::Core::Pendulum> m_Pendulum;
  // The arm.
  Engine::Ref<KippoPlayset::Core::Rotatable> m_Rotatable;
  // In degrees: beyond it the stack goes to the destination.
  float m_PruneAngle = 0;
  Engine::Ref<KippoPlayset::Sockets::Socket> m_Socket, m_Destination;
  // The stiffness counts twice. The damping is the share of the speed that a held arm loses in each step.
  float m_DragStiffness = 0, m_DragDamping = 0;
  // The flames start beyond both, in radians per step and in degrees.
  float m_MinAngularVelocity = 0, m_MinRotationAngle = 0;
  std::vector<Engine::Ref<KippoPlayset::Rigs::MoveableDock>> m_MoveableDocks;
  std::vector<Engine::Ref<KippoPlayset::Spots::PeriodicMotion::StretchMotion>> m_PeriodicStretchDrivers;
  Engine::Ref<KippoPlayset::Effects::ParallaxParticles> m_EngineParticles;
  // Advanced whenever a rider comes or goes.
  Engine::Ref<KippoPlayset::Rigs::Behaviours::ToggleOnBehaviour> m_ToggleBehaviour;
  // May be missing. It gets the float "AngularSpeed": the curve's value at the fire's progress.
  Engine::Ref<Engine::KeyframeAnimator> m_FireAnimator;
  Engine::Curve m_AnimationSpeedInfluence;
  // What the progress gains for each radian, and loses in each step.
  float m_FlameGrowthSensitivity = 0, m_FlameShrinkSensitivity = 0;
  // The base.
  Engine::OnSelf<KippoPlayset::Core::Moveable> m_Moveable{this};
  // Its object stands on the arm's pivot.
  Engine::InChildren<KippoPlayset::Core::Grabbable> m_Grabbable{this};
  Engine::InChildren<RocketRiderAudio> m_RocketRiderAudio{this};

  bool m_IsEngineParticlesActive = false;
  float m_AnimatorProgress = 0;
};

}  // namespace Glimmet::Spots::RocketRider
