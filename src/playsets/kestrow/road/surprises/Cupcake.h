#pragma once

#include "audio/AudioSet.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/scene/Lookup.h"
#include "playsets/kestrow/common/helpers/SquishScaleBehaviour.h"

namespace Kestrow::Driving::Interactive {

// A giant cupcake on a trigger, with its origin at its foot. It brakes the vehicle that enters, and wobbles,
// with the sound "Squish". A driver who goes right through its middle comes out covered, among crumbs.
class Cupcake final : public Engine::Component, public virtual Engine::IOverlapObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnStart() override;
  void OnOverlapBegan(Engine::Collider& other) override;
  void OnOverlapLasts(Engine::Collider& other) override;

 private:
  // Made lazily.
  SquishScaleBehaviour& GetSquish();
  // From 0 to 1.
  void DoSquish(float strength);
  bool IsDeepEnoughInCupcake(Engine::Vector3 driverPosition) const;
  void ApplyCupcakeToDriver();

  // Empty for the body of a vehicle.
  Engine::LayerMask m_LayerMaskVehicle;
  // The share of its velocity that a vehicle loses.
  float m_CollisionDamping = 0.1f;
  // What wobbles; else all of it.
  Engine::Ref<Engine::SceneObject> m_ScaleRoot;

  Engine::OnSelf<Engine::Collider> m_Collider{this};
  Engine::InChildren<Engine::ParticleEmitter> m_Particles{this};
  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
  float m_MaxSquish = 0;
  bool m_IsValidEntry = false;
  Engine::Vector3 m_LastDriverPosition, m_ParticleBaseAngles;
};

}  // namespace Kestrow::Driving::Interactive
