/*
 * Carries a message from a sender up to the nearest dispatcher, and tells whether a look target is
 * food. The message is passed by reference and may be a temporary, so receivers must not keep it.
 */
#include "playset/characters/behaviours/RigBehaviourMessage.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

void RigBehaviourMessage::Dispatch(const Component& sender, RigBehaviourMessage&& message) {
  if (auto* dispatcher = sender.GetComponentInParents<IRigBehaviourMessageDispatcher>())
    dispatcher->DispatchMessage(message);
}

bool LookTargetFocusMessage::IsTargetEdible(Looking::ILookTarget* target) {
  auto* component = Engine::As<Component>(target);
  return component && Eating::EdibleUtil::IsEdible(component->GetComponentInParents<Eating::IEdible>());
}

}  // namespace KippoPlayset::Rigs::Behaviours
