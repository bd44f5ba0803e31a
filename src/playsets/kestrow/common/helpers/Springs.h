#pragma once

#include "playsets/kestrow/common/helpers/SquishScaleBehaviour.h"
#include "utils/motion/BounceScaleBehaviour.h"

// The quick, firm spring with which vehicle, passengers and buttons answer. Each is added at rest.
namespace Kestrow {

KippoUtils::BounceScaleBehaviour& AddBounce(Engine::SceneObject& object, float amplitudeInPercent);
SquishScaleBehaviour& AddSquish(Engine::SceneObject& object);

}  // namespace Kestrow
