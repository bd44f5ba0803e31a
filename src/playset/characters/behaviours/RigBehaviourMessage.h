#pragma once

#include "engine/scene/Component.h"
#include "playset/characters/looking/ILookTarget.h"
#include "playset/core/pieces/IEdible.h"

namespace KippoPlayset::Rigs::Behaviours {

// What a character is told. Messages are delivered at once, inside the sender's call.
class RigBehaviourMessage {
 public:
  virtual ~RigBehaviourMessage() = default;
  // To the nearest dispatcher on the sender's object or above. Without one it is dropped.
  static void Dispatch(const Engine::Component& sender, RigBehaviourMessage&& message);

  template <class Kind>
  Kind* As() {
    return dynamic_cast<Kind*>(this);
  }
};

class IRigBehaviourMessageReceiver {
 public:
  virtual ~IRigBehaviourMessageReceiver() = default;
  virtual void ReceiveMessage(RigBehaviourMessage& message) = 0;
};

// The mailbox of a character.
class IRigBehaviourMessageDispatcher {
 public:
  virtual ~IRigBehaviourMessageDispatcher() = default;
  virtual void DispatchMessage(RigBehaviourMessage& message) = 0;
  void DispatchMessage(RigBehaviourMessage&& message) { DispatchMessage(message); }
};

struct LookTargetFocusMessage final : RigBehaviourMessage {
  explicit LookTargetFocusMessage(Looking::ILookTarget* target) : Target(target) {}
  bool IsEdible() const { return IsTargetEdible(Target); }
  // Whether the nearest thing on its object or above that may be food, is.
  static bool IsTargetEdible(Looking::ILookTarget* target);

  Looking::ILookTarget* Target;
};

struct LookTargetDefocusMessage final : RigBehaviourMessage {};
struct TimeoutMessage final : RigBehaviourMessage {};

struct TriggerEatReactionMessage final : RigBehaviourMessage {
  explicit TriggerEatReactionMessage(Eating::IEdible* edible) : Edible(edible) {}
  Eating::IEdible* Edible;
};

struct TriggerFaceReactionMessage final : RigBehaviourMessage {
  // Set by the receiver that accepts it.
  bool Success = false;
};

struct TriggerBodyReactionMessage final : RigBehaviourMessage {};

struct TriggerSleepMessage final : RigBehaviourMessage {
  explicit TriggerSleepMessage(bool isSleep) : IsSleep(isSleep) {}
  // False wakes it.
  bool IsSleep;
};

}  // namespace KippoPlayset::Rigs::Behaviours
