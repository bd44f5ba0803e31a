/*
 * Translates spot messages into a target amount for the wing flappers, 1 on attaching and 0 on
 * detaching.
 */
#include "playset/characters/reactions/FlapWhileAttached.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void FlapWhileAttached::Declare(ClassBuilder& c) { c.Field("Flappers", &FlapWhileAttached::m_Flappers); }

void FlapWhileAttached::ReceiveMessage(const Spots::SpotMessage& message) {
  bool isAttached = dynamic_cast<const Spots::AttachedMessage*>(&message);
  // Other messages must stop here, or they would count as detaching and still the wings.
  if (!isAttached && !dynamic_cast<const Spots::DetachedMessage*>(&message)) return;
  for (const auto& flapper : m_Flappers)
    if (flapper) flapper->SetTargetAmount(isAttached ? 1 : 0);
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::FlapWhileAttached)
