/*
 * Runs a prize wheel as a small state machine that UpdateDriver advances by one step. Turning
 * comes first; then the segment under the pointer is found again, and last the phase decides
 * whether a prize is due. A grab sets the phase back to spinning, and a slow, free wheel goes on
 * to rest, centre itself and spawn. Entering a segment shuts the door and earns one prize, and
 * spawning spends it, so a wheel does not pay twice for one visit.
 */
#include "playsets/glimmet/prizes/SpinWheelDriver.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "playset/core/audio/AudioUtil.h"
#include "playset/core/inventory/PieceManager.h"
#include "playset/core/snapping/SocketSnapper.h"
#include "playset/core/spots/SpotManager.h"
#include "playsets/glimmet/utils/Vector2Extension.h"
#include "utils/math/MathUtil.h"

using namespace Engine;
using namespace KippoPlayset;

namespace Glimmet::Spots::PrizeSpinner {

using KippoUtils::MathUtil;
using Utils::Vector2Extension::Rotate;

// A longer frame counts as this, so that a hitch does not fling the wheel.
constexpr float MaxFrameStep = 1.0f / 30;

void SpinWheelDriver::Declare(ClassBuilder& c) {
  c.Field("Grabbable", &SpinWheelDriver::m_Grabbable);
  c.Field("Rotatable", &SpinWheelDriver::m_Rotatable);
  c.Field("Needle", &SpinWheelDriver::m_Needle);
  c.Field("LookTarget", &SpinWheelDriver::m_LookTarget);
  c.Field("Response", &SpinWheelDriver::m_Response);
  c.Field("Friction", &SpinWheelDriver::m_Friction);
  c.Field("CenterSegmentFriction", &SpinWheelDriver::m_CenterSegmentFriction);
  c.Field("GrabFriction", &SpinWheelDriver::m_GrabFriction);
  c.Field("ListSpawners", &SpinWheelDriver::m_ListSpawners);
  c.Field("Segments", &SpinWheelDriver::m_Segments);
  c.Field("PrizeSymbolMeshes", &SpinWheelDriver::m_PrizeSymbolMeshes);
  c.Field("PrizeSymbolAnimator", &SpinWheelDriver::m_PrizeSymbolAnimator);
  c.Field("Socket", &SpinWheelDriver::m_Socket);
  c.Field("ScaleSpring", &SpinWheelDriver::m_ScaleSpring);
  c.Field("Particles", &SpinWheelDriver::m_Particles);
  c.Field("DoorTransform", &SpinWheelDriver::m_DoorTransform);
  c.Field("DoorStartEndPointY", &SpinWheelDriver::m_DoorStartEndPointY);
  c.Field("OpenSpeed", &SpinWheelDriver::m_OpenSpeed);
  c.Field("CloseSpeed", &SpinWheelDriver::m_CloseSpeed);
  c.Field("SegmentChangeAudio", &SpinWheelDriver::m_SegmentChangeAudio);
  c.Field("SpawnPrizeAudio", &SpinWheelDriver::m_SpawnPrizeAudio);
  c.Field("RolloffDistance", &SpinWheelDriver::m_RolloffDistance);
  c.Field("RolloffOrigin", &SpinWheelDriver::m_RolloffOrigin);
}

void SpinWheelDriver::OnEnable() {
  RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance());
  Subscribe<&Sockets::Socket::OnDidAttach, &SpinWheelDriver::ResetScale>(m_Socket);
  Subscribe<&Sockets::Socket::OnDidDetach, &SpinWheelDriver::ResetScale>(m_Socket);
  Subscribe<&Core::Grabbable::OnGrab, &SpinWheelDriver::OnGrab>(m_Grabbable);
  Subscribe<&Core::Grabbable::OnRelease, &SpinWheelDriver::OnRelease>(m_Grabbable);
  // With no segment known, the first step counts as a change, so the opening spin earns a prize
  // even if it never leaves its segment.
  m_Segment.reset();
  m_Phase = Phase::Spinning;
  m_Rotatable->ApplyTorque(Random::Range(0.05f, 0.1f));
}

void SpinWheelDriver::OnGrab() {
  m_Phase = Phase::Spinning;
  // Turns the finger's direction onto the end point, so that the wheel does not jump to the
  // finger. With the end point at 10 degrees and the finger at 40, the offset is -30.
  m_TouchOffset = -MathUtil::SignedAngle(m_Rotatable->GetLocalEndPoint(), GetTouchPoint());
  m_LookTarget->SetEnabled(true);
}

void SpinWheelDriver::OnRelease(Core::Grabbable&, KippoTouch::Touch& touch) {
  if (touch.IsTap()) m_Rotatable->ApplyTorque(-0.1f);
}

void SpinWheelDriver::UpdateDriver() {
  UpdateRotation();
  UpdateSegments();
  UpdateSpawn();
  Vector3 door = m_DoorTransform->GetLocalPosition();
  // Each step covers a share of what is left: at 0.15 an opening door has 0.85 of its way to go
  // after one step, and about 0.2 after ten.
  door.Y = m_IsDoorOpen ? Lerp(door.Y, m_DoorStartEndPointY.X, m_OpenSpeed)
                        : Lerp(door.Y, m_DoorStartEndPointY.Y, m_CloseSpeed);
  m_DoorTransform->SetLocalPosition(door);
  m_Spring->UpdateSpring();
}

void SpinWheelDriver::UpdateRotation() {
  float speed = std::abs(m_Rotatable->GetAngularVelocity());
  auto pull = [&](Vector2 from, Vector2 to, float response) {
    m_Rotatable->ApplyTorque(MathUtil::SignedAngle(from, to) * DegreesToRadians * response *
                             std::min(Engine::Time::GetFrameStep(), MaxFrameStep));
  };
  if (m_Grabbable->IsGrabbed()) {
    pull(m_Rotatable->GetLocalEndPoint(), Rotate(GetTouchPoint(), m_TouchOffset),
         Lerp(m_Response, 1, speed * 100));
    ApplyFriction(m_GrabFriction);
  } else if (m_Phase == Phase::Spinning) {
    // A slow wheel is braked harder. With m_Friction at 0.01 it keeps 0.9 * 0.99 = 0.891 of its
    // speed in a step, so friction takes it from 0.03 to the 0.001 of UpdateSpawn in about thirty.
    if (speed <= 0.03f) ApplyFriction(0.1f);
  } else {
    // m_Segment has a value here, because the phase leaves Spinning only in UpdateSpawn, after
    // UpdateSegments. The pull goes on after the prize and holds the wheel until the next grab.
    Vector2 middle = GetSegmentDirection(*m_Segment);
    ApplyFriction(m_CenterSegmentFriction);
    pull(GetUp(), middle, m_Response);
    // Both are unit vectors, so 0.01 apart is about 0.6 degrees.
    if (m_Phase == Phase::Rested && Vector2::Distance(GetUp(), middle) <= 0.01f) {
      m_Phase = Phase::Centered;
      m_LookTarget->SetEnabled(false);
    }
  }
  ApplyFriction(m_Friction);
  m_Rotatable->ApplyVelocity();
}

void SpinWheelDriver::UpdateSegments() {
  size_t segment = IdentifySegment();
  if (std::exchange(m_Segment, segment) == segment) return;
  m_IsAbleToSpawn = true;
  m_IsDoorOpen = false;
  m_PrizeSymbolAnimator->SetBool("IsWon", false);
  for (size_t i = 0; i < m_ListSpawners.size(); ++i) m_Segments.at(i)->SetActive(i == segment);
  PlayAudio(m_SegmentChangeAudio.Get());
  m_Needle->ApplyTorque(m_Rotatable->GetAngularVelocity());
}

void SpinWheelDriver::UpdateSpawn() {
  if (m_Phase == Phase::Spinning && !m_Grabbable->IsGrabbed() &&
      std::abs(m_Rotatable->GetAngularVelocity()) <= 0.001f)
    m_Phase = Phase::Rested;
  if (m_Phase != Phase::Centered) return;
  m_Phase = Phase::Spawned;
  // A wheel that settles again in the segment it has already paid for just keeps its door open.
  if (std::exchange(m_IsAbleToSpawn, false)) SpawnPrize();
  m_IsDoorOpen = true;
}

void SpinWheelDriver::SpawnPrize() {
  if (auto* old = As<Pieces::IPiece>(m_Socket->GetFirstContent())) {
    // HasRoom is asked last, so only about a piece that may lie on the ground.
    if (old->IsEdible() || old->IsTrashable() || !m_AttachToGroundOffscreen->HasRoom())
      Ask<&Pieces::PieceManager::StashPiece>(Pieces::PieceManager::GetInstance(), old);
    else
      m_AttachToGroundOffscreen->Attach(*old);
  }
  Pieces::ListPieceSpawner& spawner = *m_ListSpawners.at(*m_Segment);
  Pieces::IPiece* prize = spawner.SpawnNextPiece();
  // When a child has them all, one comes back from the path.
  if (!prize && m_AttachToGroundOffscreen->TakeBack(spawner.GetSKUList())) prize = spawner.SpawnNextPiece();
  // It may still be null here; the sound and the symbol come all the same.
  if (prize) {
    Sockets::SocketSnapper::AttachFromBelow(*m_Socket, *prize);
    // This has to follow the attachment, which sets off ResetScale and so puts the spring at 1.
    // From 0 the prize grows into view.
    m_Spring->RestartAt(0);
    m_ScaleSpring->ApplyForce({0, -1});
    if (m_Particles) m_Particles->Play();
  }
  PlayAudio(m_SpawnPrizeAudio.Get());
  if (auto* symbol = m_PrizeSymbolAnimator->GetComponentInChildren<MeshRenderer>())
    symbol->SetMesh(m_PrizeSymbolMeshes.at(*m_Segment));
  m_PrizeSymbolAnimator->SetBool("IsWon", true);
}

void SpinWheelDriver::ApplyFriction(float friction) {
  m_Rotatable->SetAngularVelocity((1 - friction) * m_Rotatable->GetAngularVelocity());
}

void SpinWheelDriver::PlayAudio(SceneObject* audio) const {
  namespace AudioUtil = KippoPlayset::Audio::AudioUtil;
  AudioUtil::PlayAudio(
      audio, AudioUtil::GetRolloff(m_Rotatable->GetPosition().X, m_RolloffOrigin.X, m_RolloffDistance));
}

Vector2 SpinWheelDriver::GetTouchPoint() const {
  return m_Rotatable->GetTransform().PointFromScene(m_Grabbable->GetTouchPosition()).XY();
}

// In the scene's space, unlike GetTouchPoint.
Vector2 SpinWheelDriver::GetUp() const { return Rotate({0, 1}, m_Rotatable->GetGlobalDegrees()); }

// With 8 lists, segment 2 is painted at 45 * 2 + 180 = 270 degrees, so a turn of 90 brings it to
// the top. Up then points left, and {0, -1} turned by -90 is indeed {-1, 0}. The float factor
// comes first, which keeps the division out of whole numbers.
Vector2 SpinWheelDriver::GetSegmentDirection(size_t segment) const {
  return Rotate({0, -1}, -360.0f * segment / m_ListSpawners.size());
}

// Comparing directions instead of angles avoids the jump at 360 degrees. On a tie the lower index
// stays.
size_t SpinWheelDriver::IdentifySegment() const {
  auto distance = [&](size_t segment) { return Vector2::Distance(GetUp(), GetSegmentDirection(segment)); };
  size_t nearest = 0;
  for (size_t i = 1; i < m_ListSpawners.size(); ++i)
    if (distance(i) < distance(nearest)) nearest = i;
  return nearest;
}

}  // namespace Glimmet::Spots::PrizeSpinner

ENGINE_CLASS(Glimmet::Spots::PrizeSpinner::SpinWheelDriver)
