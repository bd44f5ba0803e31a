#pragma once

#include "engine/scene/Lookup.h"
#include "playsets/quendle/blocks/BlockMessageReceiver.h"

namespace Quendle::Blocks {

// A part of a block that answers messages. The block calls both whenever it is enabled.
class IMessageResponder {
 public:
  virtual ~IMessageResponder() = default;
  virtual void SubscribeToDispatcher() = 0;
  virtual void Initialize() = 0;
};

// Base of the responders. It listens to the receiver on its object, unless the file names another, and goes
// on listening while it is switched off.
class MessageResponder : public Engine::Component, public virtual IMessageResponder {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void SubscribeToDispatcher() override;
  void Initialize() override {}

 protected:
  virtual bool IsOn() const = 0;
  virtual void SetOn(bool isOn) = 0;

 private:
  void On() { SetOn(true); }
  void Off() { SetOn(false); }
  void Toggle() { SetOn(!IsOn()); }

  Engine::OnSelf<BlockMessageReceiver> m_BlockMessageReceiver{this};
};

}  // namespace Quendle::Blocks
