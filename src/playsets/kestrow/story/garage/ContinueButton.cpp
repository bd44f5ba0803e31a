/*
 * Shows a button with a springy scale and turns one finger's press into a tap. OnStart shrinks the
 * picture to nothing and switches the touch area off, and Appear starts the task that undoes both.
 * An observer on the touch area calls the three touch handlers, which share m_Touch to follow a
 * finger from down to up. A lift inside the area ends in OnTap, which hands the current vehicle to
 * the scene.
 */
#include "playsets/kestrow/story/garage/ContinueButton.h"

#include "audio/AudioSet.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/helpers/Springs.h"
#include "playsets/kestrow/story/garage/SceneController.h"
#include "playsets/kestrow/story/garage/ScrollArea.h"
#include "playsets/kestrow/story/garage/VehicleController.h"
#include "touch/TouchArea.h"
#include "touch/TouchAreaObserver.h"
#include "utils/math/Easing.h"
#include "utils/motion/BounceScaleBehaviour.h"

using namespace Engine;
using KippoTouch::Touch;
using KippoTouch::TouchArea;
using KippoTouch::TouchAreaObserver;
using KippoUtils::BounceScaleBehaviour;

namespace Kestrow::Garage {

BounceScaleBehaviour& ContinueButton::GetBounce() {
  if (!m_Bounce) m_Bounce = &AddBounce(InChildren<MeshRenderer>(this)->GetSceneObject(), 15);
  return *m_Bounce;
}

TouchArea& ContinueButton::GetTouchArea() {
  // The observer is wired only on the first call; later ones return here.
  if (m_TouchArea) return *m_TouchArea;

  m_TouchArea = GetComponentInChildren<TouchArea>();
  if (!m_TouchArea) {
    m_TouchArea = &GetSceneObject().AddComponent<TouchArea>();
    m_TouchArea->SetPriority(1);
  }
  if (!m_TouchArea->GetCamera()) {
    Camera* own = GetComponentInChildren<Camera>();
    m_TouchArea->SetCamera(own ? own : Camera::GetMain());
  }

  using Delegate = TouchAreaObserver::Delegate;
  auto& observer = m_TouchArea->GetSceneObject().GetOrAddComponent<TouchAreaObserver>();
  observer.SetTouchDownDelegate(Delegate::Method<&ContinueButton::OnTouchDown>(*this));
  observer.SetTouchUpDelegate(Delegate::Method<&ContinueButton::OnTouchUp>(*this));
  observer.SetTouchCancelledDelegate(Delegate::Method<&ContinueButton::OnTouchCancelled>(*this));
  return *m_TouchArea;
}

void ContinueButton::OnStart() {
  GetBounce().GetTransform().SetLocalScale(Vector3());
  GetTouchArea().SetEnabled(false);
}

void ContinueButton::Appear() {
  // A second call starts the wait anew, so two tasks never scale the picture at once.
  StopTask("AppearAsync");
  StartTask("AppearAsync", AppearAsync());
}

FrameTask ContinueButton::AppearAsync() {
  co_await Seconds(1);
  GetTouchArea().SetEnabled(true);
  for (float elapsed = Time::GetFrameStep(); elapsed < 1; elapsed += Time::GetFrameStep()) {
    GetBounce().GetTransform().SetLocalScale(
        KippoEasing::Elastic::EaseOut(Vector3(), Vector3::One(), elapsed));
    co_await NextFrame();
  }
  // The loop ends at the first elapsed time of 1 or more without drawing it, so the exact full
  // size is set here.
  GetBounce().GetTransform().SetLocalScale(Vector3::One());
}

void ContinueButton::OnTouchDown(TouchArea&, Touch& touch) {
  // While one finger is held a second is not taken, and its lift then fails the comparison in
  // OnTouchUp.
  if (!m_Touch.IsDown()) m_Touch = &touch;
}

void ContinueButton::OnTouchCancelled(TouchArea&, Touch& touch) {
  if (m_Touch == &touch) m_Touch = nullptr;
}

void ContinueButton::OnTouchUp(TouchArea& area, Touch& touch) {
  if (m_Touch != &touch) return;
  // Forgotten before the hit test, so that a lift outside the area also frees the button for the
  // next finger.
  m_Touch = nullptr;
  if (area.HitTest(touch)) OnTap();
}

void ContinueButton::PlayTapFeedback() {
  if (m_AudioSet) m_AudioSet->Play("Tap");
  GetBounce().Trigger();
}

void ContinueButton::OnTap() {
  SceneController& scene = *InParents<SceneController>(this);
  VehicleController& vehicle = scene.GetScrollArea().GetCurrentVehicle();
  // Null, since the finger was on the button and not on the vehicle.
  vehicle.OnTap(nullptr);
  PlayTapFeedback();
  scene.OnVehicleSelected(vehicle);
}

}  // namespace Kestrow::Garage

ENGINE_CLASS(Kestrow::Garage::ContinueButton)
