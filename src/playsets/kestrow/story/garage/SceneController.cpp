/*
 * Leads the garage from the opening of the door to the next scene. After the transition the door
 * is shut, listened to and opened; its opening event brings the button and lets the row take
 * touches. The button and the row both report a choice to OnVehicleSelected, which stores it and
 * sends the door down. The closing event then navigates. Apart from that, FitCamera runs at the
 * start and whenever the device reports a new shape.
 */
#include "playsets/kestrow/story/garage/SceneController.h"

#include "app/buttons/ProjectHomeButtonHandler.h"
#include "content/resources/ResourceReference.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Transform.h"
#include "navigation/SceneNavigator.h"
#include "playsets/kestrow/common/core/StoryManager.h"
#include "playsets/kestrow/common/helpers/DeviceUtil.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"
#include "playsets/kestrow/story/garage/ContinueButton.h"
#include "playsets/kestrow/story/garage/DoorController.h"
#include "playsets/kestrow/story/garage/ScrollArea.h"
#include "playsets/kestrow/story/garage/VehicleController.h"
#include "playsets/kestrow/story/tazzle/TazzleController.h"

using namespace Engine;
using Kestrow::Tazzle::TazzleController;

namespace Kestrow::Garage {

void SceneController::Declare(ClassBuilder& c) {
  PreloadingSceneController::Declare(c);
  c.Field("NextScene", &SceneController::m_NextScene);
  c.Field("LoadingIndicatorTemplate", &SceneController::m_LoadingIndicatorTemplate);
}

DoorController& SceneController::GetDoorController() { return *m_DoorController; }
ScrollArea& SceneController::GetScrollArea() { return *m_ScrollArea; }
TazzleController& SceneController::GetTazzleController() { return *m_TazzleController; }

float SceneController::GetFixedDeltaTime() const {
  // ScrollArea eases its slider by a share per physics step, so this value also sets how fast the
  // row settles.
  return DeviceUtil::IsSlowDevice() ? 1.0f / 30 : Core::SceneController::GetFixedDeltaTime();
}

void SceneController::OnStart() {
  Core::SceneController::OnStart();
  Terrain::TripBuilder::ClearSavedTrip();
  // Read before FitCamera overwrites it. Otherwise a size that was enlarged for a narrow screen
  // would become the minimum for later shapes.
  if (const Camera* camera = Camera::GetMain()) m_CameraSize = camera->GetSize();
  FitCamera();
  Device::OnReshape.Add<&SceneController::FitCamera>(*this);
}

void SceneController::FitCamera() {
  SceneObject* area = GetSceneObject().FindChild("ContentArea");
  auto* box = area ? area->GetComponent<BoxCollider>() : nullptr;
  Camera* camera = Camera::GetMain();
  if (!box || !camera) return;

  Bounds bounds = box->GetBounds();
  // The size is half the height of the view. If the area's half width is 8 and the scene's size 5,
  // an aspect of 2 needs only 4 and keeps 5, while an aspect of 1.25 needs 6.4.
  camera->SetSize(std::max(m_CameraSize, bounds.Extents.X / camera->GetAspect()));
  Transform& transform = camera->GetTransform();
  // One size above the area's bottom edge, so the view begins exactly there and spare height shows
  // above.
  transform.SetPosition({bounds.Center.X, bounds.Min().Y + camera->GetSize(), transform.GetPosition().Z});
}

void SceneController::OnSceneDidTransitionIn(AnySceneController* controller, SceneTransition* transition) {
  Core::SceneController::OnSceneDidTransitionIn(controller, transition);

  // Before listening, or this would count as the end of the scene.
  m_DoorController->Close(false);
  m_DoorController->OnDoorDidOpen.Add<&SceneController::OnDoorDidOpen>(*this);
  m_DoorController->OnDoorDidClose.Add<&SceneController::OnDoorDidClose>(*this);
  m_DoorController->Open(true, 1);

  // The lookup also finds an inactive object, so this one may have been off until now; it is
  // switched on before its animation plays.
  m_TazzleController->GetSceneObject().SetActive(true);
  m_TazzleController->PlayInAnimation();
  Preload(m_NextScene);
}

void SceneController::OnDoorDidOpen() {
  // The button waits another second by itself, while the row takes touches from now on.
  m_ContinueButton->Appear();
  if (m_ProjectHomeButtonHandler) m_ProjectHomeButtonHandler->InitHomeButton();
  m_ScrollArea->SetTouchEnabled(true);
}

void SceneController::OnVehicleSelected(VehicleController& vehicle) {
  // Without a story manager the choice is not stored, but the scene still goes on.
  if (auto* story = Core::StoryManager::GetInstance()) story->SetVehicle(vehicle.GetVehicleType());
  SetTouchEnabled(false);
  // After that, since a finger that is cancelled lets the row coast.
  m_ScrollArea->StopAt(vehicle);
  // With the roll of 1.5 seconds, the door is shut about two seconds after the choice.
  m_DoorController->Close(true, 0.5f);
  m_TazzleController->CheerAndLeave();
  StopSceneAudio();
}

void SceneController::OnDoorDidClose() { NavigateWhenLoaded(m_NextScene, m_LoadingIndicatorTemplate); }

}  // namespace Kestrow::Garage

ENGINE_CLASS(Kestrow::Garage::SceneController)
