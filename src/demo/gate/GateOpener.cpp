/*
 * Leads from a button to the parents' gate and on to a reward. OnStart connects the button and the
 * gate's three actions. Show puts the reward away and brings up the gate; a pass or a cancel hides
 * the gate again, while a fail only logs and leaves it up.
 */
#include "demo/gate/GateOpener.h"

#include "app/views/TransitionUtil.h"
#include "engine/core/Log.h"

using namespace Engine;

namespace Demo {

void GateOpener::Declare(ClassBuilder& c) {
  c.Field("Button", &GateOpener::m_Button);
  c.Field("Gate", &GateOpener::m_Gate);
  c.Field("Reward", &GateOpener::m_Reward);
}

void GateOpener::OnStart() {
  using Action = KippoApp::AgeVerificationParentalLockView::Action;
  m_Button->OnClick.Add<&GateOpener::Show>(*this);
  m_Gate->SetPassAction(Action::Method<&GateOpener::OnPass>(*this));
  m_Gate->SetFailAction(Action::Method<&GateOpener::OnFail>(*this));
  m_Gate->SetCancelAction(Action::Method<&GateOpener::OnCancel>(*this));
}

void GateOpener::Show() {
  m_Reward->GetSceneObject().SetActive(false);
  m_Gate->GetSceneObject().SetActive(true);
  // Hide turns this off, so it has to be turned on again for each showing.
  m_Gate->GetGroup().SetInteractable(true);
  m_Gate->StartTask(m_Gate->Appear(true));
  Log::Message(this, "The gate is shown with {0} digits", m_Gate->GetValues().size());
}

void GateOpener::OnPass() {
  Log::Message(this, "The gate opens for {0}", m_Gate->GetYear());
  StartTask(Hide());
  m_Reward->GetSceneObject().SetActive(true);
  m_Reward->StartTask(KippoApp::TransitionUtil::PopIn(*m_Reward, true));
}

void GateOpener::OnFail() { Log::Message(this, "The gate stays shut for {0}", m_Gate->GetYear()); }

void GateOpener::OnCancel() {
  Log::Message(this, "The gate is cancelled");
  StartTask(Hide());
}

FrameTask GateOpener::Hide() {
  m_Gate->GetGroup().SetInteractable(false);
  // It may still be coming.
  m_Gate->StopAllTasks();
  // This starts after StopAllTasks, which would otherwise stop it too. It runs on the gate while
  // Hide waits on this object, and the gate is made inactive only at the end, so that it can be
  // seen going.
  co_await m_Gate->StartTask(m_Gate->Disappear(true));
  m_Gate->GetSceneObject().SetActive(false);
}

}  // namespace Demo

ENGINE_CLASS(Demo::GateOpener)
