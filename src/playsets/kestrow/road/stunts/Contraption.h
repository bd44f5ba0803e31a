#pragma once

#include "engine/physics/Collision.h"
#include "engine/scene/BoundEvent.h"
#include "engine/scene/Lookup.h"
#include "engine/sound/AudioSource.h"
#include "playsets/kestrow/road/creatures/Touchable.h"
#include "utils/motion/BounceScaleBehaviour.h"

namespace Kestrow::Terrain {

// Lets a ramp, a machine or a simple creature answer. A tap calls what the template binds to Tapped; the
// finger drives on. A tap, or a wheel on its collider, plays the audio source on its object and bounces what
// is below, if it has those.
class Contraption final : public Driving::Interactive::Touchable,
                          public virtual Engine::ICollisionObserver,
                          public virtual Engine::IOverlapObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnStart() override { GetTouchArea(); }
  void OnCollisionBegan(const Engine::Collision& collision) override;
  void OnOverlapBegan(Engine::Collider& other) override;

 private:
  void OnTouchDown() override;
  void Answer();

  Engine::BoundEvent m_Tapped;
  // The body of a vehicle that enters its trigger counts as a tap.
  bool m_IsTappedByVehicle = false;

  Engine::OnSelf<Engine::AudioSource> m_Sound{this};
  Engine::AllInChildren<KippoUtils::BounceScaleBehaviour> m_Bounces{this};
};

}  // namespace Kestrow::Terrain
