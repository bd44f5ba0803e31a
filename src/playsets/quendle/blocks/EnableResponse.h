/*
 * Answers on, off and toggle through the active state of its own object.
 */
#pragma once

#include "playsets/quendle/blocks/MessageResponder.h"

namespace Quendle::Blocks {

// Switches its own object on and off.
class EnableResponse final : public MessageResponder {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Sets the object's state directly, so InvertMessage has no say in it.
  void Initialize() override { GetSceneObject().SetActive(!m_StartDisabled); }

 private:
  // Inverts in the same way as SetOn, so that Toggle still flips the object. With InvertMessage,
  // "on" sets true != true, which hides it.
  bool IsOn() const override { return GetSceneObject().IsActive() != m_InvertMessage; }
  void SetOn(bool isOn) override { GetSceneObject().SetActive(isOn != m_InvertMessage); }

  bool m_InvertMessage = false, m_StartDisabled = false;
};

}  // namespace Quendle::Blocks
