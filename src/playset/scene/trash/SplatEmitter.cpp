/*
 * Passes each edible on to every observer found on its object and above, naming itself as the
 * eater, and keeps no record of it.
 */
#include "playset/scene/trash/SplatEmitter.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Spots::Splats {

Vector2 SplatEmitter::GetPosition() const { return GetTransform().GetPosition().XY(); }

void SplatEmitter::Eat(Eating::IEdible& edible) {
  for (Eating::IEatObserver& observer : m_Observers) observer.OnDidEat(*this, edible);
}

}  // namespace KippoPlayset::Spots::Splats

ENGINE_CLASS(KippoPlayset::Spots::Splats::SplatEmitter)
