/*
 * Adds a spring component to an object and tunes it with a damping and strength that both kinds
 * share, so that they answer alike.
 */
#include "playsets/kestrow/common/helpers/Springs.h"

#include "engine/scene/SceneObject.h"

namespace Kestrow {
namespace {

// In each frame a squish keeps 0.7 of its speed and gains a fifth of its distance to rest.
constexpr float SpringDamping = 0.3f, SpringStrength = 0.2f;

}  // namespace

KippoUtils::BounceScaleBehaviour& AddBounce(Engine::SceneObject& object, float amplitudeInPercent) {
  auto& bounce = object.AddComponent<KippoUtils::BounceScaleBehaviour>();
  bounce.SetAmplitudeInPercent(amplitudeInPercent);
  bounce.SetDurationInFrames(30);
  bounce.SetDamping(SpringDamping);
  bounce.SetStrength(SpringStrength);
  bounce.Init();
  bounce.SetEnabled(false);
  return bounce;
}

SquishScaleBehaviour& AddSquish(Engine::SceneObject& object) {
  auto& squish = object.AddComponent<SquishScaleBehaviour>();
  squish.AmplitudeInPercent = 15;
  squish.Damping = SpringDamping;
  squish.Strength = SpringStrength;
  // Stop calls Init itself, so no call of its own is needed here.
  squish.Stop();
  return squish;
}

}  // namespace Kestrow
