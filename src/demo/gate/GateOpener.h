#pragma once

#include "app/views/AgeVerificationParentalLockView.h"

namespace Demo {

// Shows the parents' gate at the press of a button, and something else to those who pass it. It logs what
// happens.
class GateOpener final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnStart() override;

 private:
  void Show();
  void OnPass();
  void OnFail();
  void OnCancel();
  Engine::FrameTask Hide();

  Engine::Ref<Engine::Button> m_Button;
  Engine::Ref<KippoApp::AgeVerificationParentalLockView> m_Gate;
  // Pops up when the gate is passed.
  Engine::Ref<KippoApp::View> m_Reward;
};

}  // namespace Demo
