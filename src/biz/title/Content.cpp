#include "biz/title/Content.h"

#include "biz/FrameTaskRunner.h"
#include "biz/title/Button.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "utils/math/Easing.h"

using namespace Engine;
using KippoEasing::Cubic;

namespace KippoBiz {
namespace {

Vector3 GetSlide(ContentAnimationDirection direction, Vector3 size) {
  switch (direction) {
    case ContentAnimationDirection::Right:
      return {size.X, 0, 0};
    case ContentAnimationDirection::Down:
      return {0, -size.Y, 0};
    case ContentAnimationDirection::Left:
      return {-size.X, 0, 0};
    case ContentAnimationDirection::Up:
      return {0, size.Y, 0};
    default:
      return {};
  }
}

}  // namespace

void Content::Declare(ClassBuilder& c) {
  c.Field("AnimationDirection", &Content::m_AnimationDirection);
  c.Field("AnimationDuration", &Content::m_AnimationDuration);
}

Button& Content::GetButton() const { return *m_Button; }

void Content::TurnOn(bool animated) {
  if (m_State == ContentState::On || (m_State == ContentState::TurnOn && animated)) return;
  StartSlide(true, animated);
}

void Content::TurnOff(bool animated) {
  StartSlide(false, animated && m_State != ContentState::TurnOff && m_State != ContentState::Off);
}

void Content::Clear() {
  TurnOff(false);
  m_State = ContentState::Unknown;
}

void Content::StopAllAsyncTasks() {
  if (!m_Slide.IsRunning()) return;
  FrameTaskRunner::GetInstance()->StopTask(m_Slide);
  // Or it would still count as on its way, and never be turned on again.
  m_State = ContentState::Unknown;
}

void Content::StartSlide(bool isTurningOn, bool animated) {
  // A task of its own would end with its object's switch.
  FrameTaskRunner* runner = FrameTaskRunner::GetInstance();
  if (!runner) return;
  runner->StopTask(m_Slide);
  m_Slide = runner->StartTask(Slide(isTurningOn, animated ? m_AnimationDuration : 0));
}

FrameTask Content::Slide(bool isTurningOn, float duration) {
  m_State = isTurningOn ? ContentState::TurnOn : ContentState::TurnOff;
  m_Button->SetEnabled(false);
  // Layout passes over what is inactive. One that is to stay off is so again before anything is drawn.
  GetSceneObject().SetActive(true);
  Layout();
  for (float elapsed = 0; elapsed < duration;) {
    elapsed += Time::GetFrameStep();
    float way = Clamp01(elapsed / duration);
    m_Button->GetTransform().SetLocalPosition(isTurningOn ? Cubic::EaseOut(m_OffPosition, m_OnPosition, way)
                                                          : Cubic::EaseIn(m_OnPosition, m_OffPosition, way));
    co_await NextFrame();
  }
  m_Button->GetTransform().SetLocalPosition(isTurningOn ? m_OnPosition : m_OffPosition);
  m_Button->SetEnabled(isTurningOn);
  m_State = isTurningOn ? ContentState::On : ContentState::Off;
  GetSceneObject().SetActive(isTurningOn);
}

void Content::Layout() {
  for (auto* layout : GetComponentsInChildren<KippoLayout::LayoutComponent>()) layout->Apply();
  m_OnPosition = m_Button->GetTransform().GetLocalPosition();
  m_OffPosition = m_OnPosition - GetSlide(m_AnimationDirection, m_Button->GetBounds().Size());
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::Content)
