/*
 * Being open means being registered with the map, and there is no separate flag for it. Eat passes
 * a bite on but neither closes the mouth nor changes the food itself.
 */
#include "playset/characters/eating/EatingMouth.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void EatingMouth::Declare(ClassBuilder& c) {
  c.Field("MessageDispatcher", &EatingMouth::m_MessageDispatcher);
  c.Field("SplatLayer", &EatingMouth::m_SplatLayer);
  c.Field("EaterMap", &EatingMouth::m_EaterMap);
  c.Field("MouthLayer", &EatingMouth::m_MouthLayer);
}

Vector2 EatingMouth::GetPosition() const { return GetTransform().GetPosition().XY(); }

void EatingMouth::Activate() {
  // Keeps a disabled mouth out of the map, where it could be offered food.
  if (IsActiveAndEnabled()) RegisterWith(m_EaterMap);
}

void EatingMouth::Eat(Eating::IEdible& edible) {
  // Observers come first, since the message can reach an EatingMouthActivator that closes the
  // mouth.
  for (Eating::IEatObserver& observer : m_EatObservers) observer.OnDidEat(*this, edible);
  if (m_MessageDispatcher)
    m_MessageDispatcher->DispatchMessage(Rigs::Behaviours::TriggerEatReactionMessage(&edible));
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::EatingMouth)
