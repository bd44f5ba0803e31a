/*
 * Shows one of two animators and keeps the touch area in step: on while the balloon is whole, off
 * from the touch that bursts it until the object is enabled again.
 */
#include "app/toys/Balloon.h"

#include "app/toys/Sounds.h"

using namespace Engine;
using namespace KippoTouch;

namespace KippoApp::Toys {

void Balloon::Declare(ClassBuilder& c) { c.Field("Sound", &Balloon::m_Sound); }

void Balloon::OnEnable() {
  m_TouchArea->SetEnabled(true);
  Play("Whole");
}

void Balloon::OnTouchDown(TouchArea& touchArea, Touch&) {
  touchArea.SetEnabled(false);
  PlaySound(m_Sound.Get(), GetTransform());
  Play("Burst");
}

void Balloon::Play(std::string_view key) { m_Pictures->Play(m_Pictures->GetAnimator(key), 0); }

}  // namespace KippoApp::Toys

ENGINE_CLASS(KippoApp::Toys::Balloon)
