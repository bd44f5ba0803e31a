/*
 * Turns the moves of one finger into the motion of a row of vehicles that hang by joints on a
 * slider. While a finger is held, OnFixedStep moves the slider along with it; otherwise the slider
 * eases towards its Target, which a coasting row, a tap on a neighbour or StopAt sets by page.
 * OnLateFrame carries vehicles from one end of the row to the other and turns the cat's eyes. When
 * the finger lifts, OnTouchEnded tells a tap from a swipe, and passes a tapped vehicle in the
 * middle to the scene controller.
 */
#include "playsets/kestrow/story/garage/ScrollArea.h"

#include <numeric>

#include "app/toys/Sower.h"
#include "audio/AudioPlayer.h"
#include "audio/AudioSet.h"
#include "engine/animation/KeyframeAnimator.h"
#include "engine/core/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/physics/joints/SliderJoint.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/helpers/TouchExtensions.h"
#include "playsets/kestrow/story/garage/SceneController.h"
#include "playsets/kestrow/story/garage/ScrollAreaContent.h"
#include "playsets/kestrow/story/garage/ScrollAreaSlider.h"
#include "playsets/kestrow/story/garage/VehicleController.h"
#include "playsets/kestrow/story/tazzle/TazzleController.h"
#include "playsets/kestrow/story/tazzle/TazzleFace.h"
#include "touch/CameraUtils.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using KippoTouch::Touch;

namespace Kestrow::Garage {

namespace {

// The opening.
constexpr Vector3 GarageSize{6.35f, 3.26f, 1};
// The share of the way that the free slider goes in a physics step, and so of its speed that it loses.
constexpr float SliderEasing = 0.1f;
// How far a finger may slide in a tap even where that is a long way in the scene, as on a phone. A small one
// slides by 3 mm, and with 6 mm it swipes.
constexpr float TapInches = 0.2f;

}  // namespace

void ScrollArea::Declare(ClassBuilder& c) {
  c.Field("Camera", &ScrollArea::m_Camera);
  c.Field("AlwaysStartOnFirstVehicle", &ScrollArea::m_AlwaysStartOnFirstVehicle);
  c.Field("Sower", &ScrollArea::m_Sower);
  c.Field("Hint", &ScrollArea::m_Hint);
}

Bounds ScrollArea::GetGarageBounds() const { return {GetTransform().GetPosition(), GarageSize / 2}; }

Camera& ScrollArea::GetCamera() {
  if (!m_Camera) m_Camera = Camera::GetMain();
  return *m_Camera;
}

Vector3 ScrollArea::ScreenToWorldPoint(Vector2 point) {
  return KippoTouch::CameraUtils::ScreenToWorldPoint(point, GetTransform(), GetCamera());
}

float ScrollArea::GetWay(Vector2 from, Vector2 to) {
  return ScreenToWorldPoint(to).X - ScreenToWorldPoint(from).X;
}

VehicleController& ScrollArea::GetNearestVehicle(Vector3 position) {
  // The row must hold at least one vehicle, since the result is dereferenced unchecked.
  return **std::ranges::min_element(m_Content->GetVehicles().Get(), {}, [&](const auto& vehicle) {
    return Vector3::Distance(vehicle->GetTransform().GetPosition(), position);
  });
}

// ---- The row ----

void ScrollArea::OnStart() {
  // The order matters: the vehicles' anchors are measured against the shifted slider, and wrapping
  // needs both vehicles and anchors in place.
  InitSlider();
  InitContent();
  WrapContent();
}

void ScrollArea::InitSlider() {
  const int count = static_cast<int>(m_Content->GetVehicles().size());
  // Shifts the row to the right. With five vehicles, a shift of 2 and the content starting in the
  // middle, the one with index 3 lands five places out, and WrapContent brings it back by five to
  // the middle.
  const int shift = m_AlwaysStartOnFirstVehicle ? 0 : Random::Range(0, count);
  for (Transform* moved : {&m_Slider->GetTransform(), &m_Content->GetTransform()})
    moved->SetPosition(moved->GetPosition() +
                       Vector3(static_cast<float>(shift) * m_Content->GetSpacing(), 0));
  // Otherwise the first step without a finger would pull the slider away from its shifted place.
  m_Slider->Target = m_Slider->GetTransform().GetPosition();
}

void ScrollArea::InitContent() {
  const auto& vehicles = m_Content->GetVehicles();
  const Transform& content = m_Content->GetTransform();

  for (size_t i = 0; i < vehicles.size(); ++i)
    InitVehicle(*vehicles[i], content.PointToScene({static_cast<float>(i) * m_Content->GetSpacing(), 0}));
}

void ScrollArea::InitVehicle(VehicleController& vehicle, Vector3 position) {
  vehicle.GetTransform().SetPosition(position);
  for (RigidBody* axle : vehicle.GetComponentsInChildren<RigidBody>()) {
    if (!axle->GetName().starts_with("Axle")) continue;
    auto& rail = axle->GetSceneObject().AddComponent<SliderJoint>();
    rail.SetAngle(90);
    rail.SetConnectedBody(&m_Slider->GetRigidbody());
    // Taken where the axle stands now, in the slider's space, so the vehicle must have been placed
    // before.
    rail.SetConnectedAnchor(m_Slider->GetTransform().PointFromScene(axle->GetTransform().GetPosition()).XY());
    rail.SetLimits({-0.5f, std::numeric_limits<float>::infinity()});
  }
}

void ScrollArea::OnFixedStep() {
  const Vector2 position = m_Slider->GetTransform().GetPosition().XY();
  if (m_Touch) {
    // Moves by the difference since the last step and not to the finger itself, so the row does
    // not jump when it is touched off its middle.
    const Vector2 last = std::exchange(m_LastStepTouch, m_Touch->GetStepPosition());
    m_Slider->GetRigidbody().MovePosition(position + Vector2(GetWay(last, m_LastStepTouch), 0));
  } else {
    // With 2 units to go, the slider does 0.2 in this step and 0.18 in the next.
    m_Slider->GetRigidbody().MovePosition(Vector2::Lerp(position, m_Slider->Target.XY(), SliderEasing));
  }
  // The oldest of six steps drops out and the newest comes in at the end. Without a finger that is
  // 0, so the speed fades out within six steps.
  std::shift_left(m_TouchDeltas.begin(), m_TouchDeltas.end(), 1);
  m_TouchDeltas.back() = m_Touch ? std::exchange(m_TouchAccumulatedDelta, 0) : 0;
}

float ScrollArea::GetSpeed() const {
  // Two steps of 0.3 and four of 0 give 0.1.
  return std::accumulate(m_TouchDeltas.begin(), m_TouchDeltas.end(), 0.0f) /
         static_cast<float>(m_TouchDeltas.size());
}

void ScrollArea::OnLateFrame() {
  WrapContent();
  TazzleLook();
}

// Keeps each vehicle within half a row of the middle: in a row 20 wide, one that stands 10.2 to
// the right goes to 9.8 on the left.
void ScrollArea::WrapContent() {
  const float middle = GetTransform().GetPosition().X;
  const float width = m_Content->GetSpacing() * static_cast<float>(m_Content->GetVehicles().size());
  for (VehicleController& vehicle : m_Content->GetVehicles()) {
    float distance = vehicle.GetTransform().GetPosition().X - middle;
    // The one opposite the middle rests right on the seam, and must not jump to and fro as it sways.
    if (std::abs(distance) > width / 2 + 0.005f) WrapVehicle(vehicle, -Sign(distance) * width);
  }
}

void ScrollArea::WrapVehicle(VehicleController& vehicle, float distance) {
  const Vector3 delta(distance, 0);
  const Vector2 anchorDelta = m_Slider->GetTransform().VectorFromScene(delta).XY();
  // The anchors on the slider must go along, or the joints would pull the vehicle back to its old
  // place. They are in the slider's space, hence the converted delta. Joints between the vehicle's
  // own parts need no change.
  vehicle.GetSceneObject().VisitComponentsInChildren<Joint>(false, [&](Joint& joint) {
    if (joint.GetConnectedBody() == &m_Slider->GetRigidbody())
      joint.SetConnectedAnchor(joint.GetConnectedAnchor() + anchorDelta);
    return false;
  });
  vehicle.GetTransform().SetPosition(vehicle.GetTransform().GetPosition() + delta);
}

// ---- Pages ----

int ScrollArea::GetSliderPage(Vector3 position) {
  // Rounds to the nearest page, also left of the slider: with a spacing of 4, a point at 5 is on
  // page 1 and a point at -3 on page -1.
  return static_cast<int>(
      std::floor(m_Slider->GetTransform().PointFromScene(position).X / m_Content->GetSpacing() + 0.5f));
}

void ScrollArea::SlideToPage(int page) {
  // Page 3 lies three spacings to the right of the slider, so the slider must stand three to the
  // left of the middle to bring it there. As the row wraps, pages may be negative or exceed the
  // number of vehicles.
  m_Slider->Target = GetTransform().PointToScene({static_cast<float>(-page) * m_Content->GetSpacing(), 0});
}

float ScrollArea::GetWayLeft() {
  return std::abs(m_Slider->Target.X - m_Slider->GetTransform().GetPosition().X);
}

void ScrollArea::StopAt(const VehicleController& vehicle) {
  EndHint();
  StopTask(m_DizzyTask);
  SlideToPage(GetSliderPage(vehicle.GetTransform().GetPosition()));
}

void ScrollArea::Coast(const Touch& touch) {
  Vector3 stop = m_Slider->GetTransform().GetPosition();
  // Physics steps had not yet gone all the way with the finger.
  stop.X += GetWay(m_LastStepTouch, touch.GetPreviousPosition());
  // Adds up the way that the easing would still go: a speed of 0.5 gives 0.5, 0.45, 0.405 and so
  // on, about 4.9 in all.
  for (float speed = GetSpeed(); std::abs(speed) > 0.01f; speed *= 1 - SliderEasing) stop.X += speed;
  // Settles on the page nearest to that stop: with a spacing of 4, a stop at -7 gives page 2 and a
  // target of -8.
  SlideToPage(
      static_cast<int>(std::nearbyint(-GetTransform().PointFromScene(stop).X / m_Content->GetSpacing())));
  // Only a swipe that has more than the width of the opening still to go makes the cat dizzy.
  if (GetWayLeft() > GarageSize.X) m_DizzyTask = StartTask(TazzleDizzyAsync());
  PlaySwipeAudio();
}

void ScrollArea::PlaySwipeAudio() {
  // Silent up to 0.1 units and at full volume from 3.275. The cube keeps short ways quiet: half of
  // the range gives an eighth of the volume.
  float way = Clamp01((GetWayLeft() - 0.1f) / (GarageSize.X / 2));
  if (way == 0 || !m_AudioSet) return;
  if (KippoAudio::AudioPlayerRef player = m_AudioSet->Play("Swipe")) player->SetVolume(way * way * way);
}

// ---- Touches ----

void ScrollArea::SetTouchEnabled(bool isEnabled) {
  m_TouchEnabled = isEnabled;
  if (m_Hint) m_Hint->GetSceneObject().SetActive(isEnabled);
}

void ScrollArea::EndHint() {
  // Let go of as it plays, so "Go" comes only once and SetTouchEnabled no longer touches the hint.
  if (m_Hint) std::exchange(m_Hint, nullptr)->Play("Go");
}

void ScrollArea::OnEnable() { RegisterWith(KippoTouch::TouchDispatcher::GetInstance(), 0, true); }

bool ScrollArea::OnTouchBegan(Touch& touch) {
  // One finger at a time; a second one is refused until the first is gone.
  if (!m_TouchEnabled || m_Touch) return false;
  m_Touch = &touch;
  m_LastStepTouch = touch.GetPosition();
  m_TouchAccumulatedDelta = 0;
  StopTask(m_DizzyTask);
  return true;
}

void ScrollArea::OnTouchMoved(Touch& touch) {
  if (m_Touch != &touch) return;
  // Summed up here and emptied by OnFixedStep, so that a step counts the whole way, however many
  // moves fell into it.
  m_TouchAccumulatedDelta += GetWay(touch.GetPreviousPosition(), touch.GetPosition());
  if (!IsTap(touch)) EndHint();
}

bool ScrollArea::IsTap(const Touch& touch) {
  const bool hasStayed = touch.GetDistanceMovedInInches() < TapInches ||
                         TouchExtensions::HasStayedNear(touch, GetCamera(), GetTransform());
  // A short but quick flick is a swipe: 0.6 units to one side within the last six steps make an
  // average of 0.1, which is too fast for a tap.
  return hasStayed && std::abs(GetSpeed()) < 0.1f;
}

bool ScrollArea::IsGarage(const Touch& touch) {
  // The neighbours show at its edges, off which a finger easily slides.
  return GetGarageBounds().Contains(ScreenToWorldPoint(touch.GetInitialPosition()));
}

// Goes by where the finger is now, while IsGarage goes by where it came down.
VehicleController* ScrollArea::GetVehicle(const Touch& touch) {
  const Vector3 point = ScreenToWorldPoint(touch.GetPosition());

  for (VehicleController& vehicle : m_Content->GetVehicles()) {
    Bounds bounds = vehicle.GetBounds();
    // Makes the box deeper by half a unit at the front and back, so the touched point need not lie
    // exactly at the vehicle's depth.
    bounds.Extents.Z += 0.5f;
    if (bounds.Contains(point)) return &vehicle;
  }
  return nullptr;
}

void ScrollArea::OnTouchEnded(Touch& touch) {
  if (m_Touch != &touch) return;
  // First: a choice switches touch off, which would cancel this very touch.
  m_Touch = nullptr;

  const bool isTap = IsTap(touch);
  VehicleController* vehicle = isTap && IsGarage(touch) ? GetVehicle(touch) : nullptr;
  if (!vehicle) {
    if (isTap && m_Sower) m_Sower->Sow(ScreenToWorldPoint(touch.GetPosition()).XY());
    // A tap that meets no vehicle coasts too, since the finger may have left the row between two
    // pages.
    return Coast(touch);
  }

  // Pages give the order along the row as it stands now, which the index of a vehicle does not
  // after wrapping.
  const int middlePage = GetSliderPage(GetTransform().GetPosition());
  const int page = GetSliderPage(vehicle->GetTransform().GetPosition());
  vehicle->OnTap(&touch);
  if (page == middlePage) return m_Scene->OnVehicleSelected(*vehicle);

  m_Scene->GetTazzleController().LookAt(&vehicle->GetTransform());
  // One place only, however far off the tapped one is: from page 7, a tap on page 9 goes to 8.
  SlideToPage(middlePage + (page > middlePage ? 1 : -1));
  PlaySwipeAudio();
}

void ScrollArea::OnTouchCancelled(Touch& touch) {
  if (m_Touch != &touch) return;
  m_Touch = nullptr;
  // Coasts as after a swipe, so the row does not stay between two pages.
  Coast(touch);
}

// ---- The cat ----

FrameTask ScrollArea::TazzleDizzyAsync() {
  while (GetWayLeft() > 0.5f) co_await NextFrame();
  // Reached only if neither a new touch nor StopAt has ended the task while the row was coasting.
  m_Scene->GetTazzleController().ActivateState(Tazzle::TazzleState::Dizzy);
}

void ScrollArea::TazzleLook() {
  Tazzle::TazzleFace& face = m_Scene->GetTazzleController().GetFace();
  const Bounds garage = GetGarageBounds();
  Vector3 point = garage.Center;

  if (Transform* target = face.GetLookTarget()) {
    auto* watched = target->GetComponent<VehicleController>();
    // A target that is not a vehicle is left alone, as is a vehicle that still shows in the
    // opening.
    if (!watched || watched->GetBounds().Intersects(garage)) return;
    // It has left on one side: on to the one that comes in on the other.
    point.X -= Sign(target->GetPosition().X - garage.Center.X) * garage.Extents.X;
  }
  // Without a target this is the vehicle nearest to the middle. If the watched one has left at the
  // left edge, the point lies on the right edge, 3.175 from the middle, and the vehicle nearest to
  // that is next.
  face.SetLookTarget(&GetNearestVehicle(point).GetTransform());
}

}  // namespace Kestrow::Garage

ENGINE_CLASS(Kestrow::Garage::ScrollArea)
