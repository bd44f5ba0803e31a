/*
 * Declares the rocket's sound: the base's fields first, then the arm whose angular velocity sets
 * its speed.
 */
#include "playsets/glimmet/rocket/RocketRiderAudio.h"

#include "engine/core/Fields.h"

namespace Glimmet::Spots::RocketRider {

void RocketRiderAudio::Declare(Engine::ClassBuilder& c) {
  GatedRideLoop::Declare(c);
  c.Field("Rotatable", &RocketRiderAudio::m_Rotatable);
}

}  // namespace Glimmet::Spots::RocketRider

ENGINE_CLASS(Glimmet::Spots::RocketRider::RocketRiderAudio)
