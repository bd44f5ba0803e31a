/*
 * Supplies the point to look at: the object's own position in the scene, without its depth.
 */
#include "playsets/glimmet/prizes/SpinWheelLookTarget.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Glimmet::Spots::PrizeSpinner {

Vector2 SpinWheelLookTarget::GetPosition() const { return GetTransform().GetPosition().XY(); }

}  // namespace Glimmet::Spots::PrizeSpinner

ENGINE_CLASS(Glimmet::Spots::PrizeSpinner::SpinWheelLookTarget)
