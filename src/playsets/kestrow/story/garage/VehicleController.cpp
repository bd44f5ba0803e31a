/*
 * Gives a vehicle its sounds, its hop and its squash. Loudness comes from the distance to the
 * scroll area's middle, which is worked out anew each time, so it follows the row as it slides.
 * OnFrame also weighs in how far the door is open, while OnWheelContact weighs in the speed of the
 * fall.
 */
#include "playsets/kestrow/story/garage/VehicleController.h"

#include "audio/AudioPlayer.h"
#include "audio/AudioSet.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/LayerMask.h"
#include "playsets/kestrow/common/helpers/Springs.h"
#include "playsets/kestrow/story/garage/DoorController.h"
#include "playsets/kestrow/story/garage/SceneController.h"
#include "playsets/kestrow/story/garage/ScrollArea.h"
#include "touch/CameraUtils.h"
#include "utils/components/RendererExtensions.h"
#include "utils/math/Easing.h"

using namespace Engine;

namespace Kestrow::Garage {

void VehicleController::Declare(ClassBuilder& c) {
  c.Field("VehicleType", &VehicleController::m_VehicleType);
}

Bounds VehicleController::GetBounds() const {
  // Starts as a point at the vehicle's position, so that point is always inside the result, even
  // when no renderer adds to it.
  Bounds bounds{GetTransform().GetPosition(), {}};
  GetSceneObject().VisitComponentsInChildren<MeshRenderer>(false, [&](MeshRenderer& renderer) {
    Bounds own = KippoUtils::RendererExtensions::GetBounds(renderer);
    // Empty bounds are left out, as they would stretch the result to wherever their centre lies.
    if (own.Extents != Vector3()) bounds.Encapsulate(own);
    return false;
  });
  return bounds;
}

float VehicleController::GetDistanceFromCenterOfGarage() {
  return std::abs(GetTransform().GetPosition().X - m_Scene->GetScrollArea().GetTransform().GetPosition().X);
}

void VehicleController::OnTap(const KippoTouch::Touch* touch) {
  if (m_AudioSet) m_AudioSet->Play("Horn");

  Camera* camera = Camera::GetMain();
  Vector3 point = touch && camera
                      ? KippoTouch::CameraUtils::TouchToWorldPoint(*touch, GetTransform(), *camera)
                      : GetTransform().GetPosition();
  // A touch right of the centre gives side 1 and an impulse of -500, so the vehicle hops left.
  float side = Sign(point.X - GetBounds().Center.X);
  for (RigidBody* body : GetComponentsInChildren<RigidBody>()) body->ApplyImpulse({side * -500, 75});
}

SquishScaleBehaviour& VehicleController::GetSquish() {
  if (!m_Squish) {
    const Bounds bounds = GetBounds();
    m_Squish = &AddSquish(GetSceneObject());
    // Measured at the first call and kept in the vehicle's own space, so it stays valid while the
    // vehicle moves.
    m_Squish->LocalBottom = GetTransform().PointFromScene({bounds.Center.X, bounds.Min().Y, bounds.Center.Z});
  }
  return *m_Squish;
}

void VehicleController::OnFrame() {
  float open = KippoEasing::Cubic::EaseOut(0.0f, 1.0f, m_Scene->GetDoorController().GetOpenness());
  // Full up to a distance of 1 and silent from 2: with the door open, 1.5 gives 1 * 0.5 * 0.5 =
  // 0.25. The clamp makes it exactly 0 far out, which the comparisons below rely on.
  float volume = open * (1 - Clamp01(GetDistanceFromCenterOfGarage() - 1)) * 0.5f;

  if (!m_IdlePlayer && volume > 0 && m_AudioSet) m_IdlePlayer = m_AudioSet->Play("Idle");
  if (!m_IdlePlayer) return;
  m_IdlePlayer->SetVolume(volume);
  if (volume > 0 && !m_IdlePlayer->IsPlaying()) m_IdlePlayer->Play();
  if (volume == 0 && m_IdlePlayer->IsPlaying()) m_IdlePlayer->Stop();
}

void VehicleController::OnWheelContact(const Collision& collision) {
  if (!m_AudioSet || collision.Other.GetSceneObject().GetLayer() != LayerMask::NameToLayer("Road")) return;
  // A fall at -27.5 gives 0.5, and a distance of 4.65 gives 0.5, so the landing plays at 0.25.
  float volume = InverseLerp(-5, -50, collision.RelativeVelocity.Y) *
                 InverseLerp(6.2f, 3.1f, GetDistanceFromCenterOfGarage());
  if (volume == 0) return;
  if (KippoAudio::AudioPlayerRef player = m_AudioSet->Play("Land")) player->SetVolume(volume);
}

}  // namespace Kestrow::Garage

ENGINE_CLASS(Kestrow::Garage::VehicleController)
ENGINE_CLASS(Kestrow::Garage::VehicleWheel)
