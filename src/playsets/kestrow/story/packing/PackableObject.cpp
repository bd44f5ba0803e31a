/*
 * Runs a thing to pack through its states, from waiting and dragging to the flight, the pile and
 * hiding under it. Touches and calls from the suitcase ask for a state through SetState,
 * EnterState does what is due once on entry, and OnFrame does the continuous part and moves on
 * when a place is reached. Physics moves the body only until packing begins; after that it is
 * static and its transform is set by hand. The suitcase is told when the thing enters the opening,
 * when it is clear of it, and when it joins or leaves the pile.
 */
#include "playsets/kestrow/story/packing/PackableObject.h"

#include "audio/AudioSet.h"
#include "engine/drawing/Renderer.h"
#include "engine/frame/Clock.h"
#include "engine/physics/PhysicsRules.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/helpers/TouchExtensions.h"
#include "playsets/kestrow/common/physics/Throw.h"
#include "playsets/kestrow/story/packing/PackingSceneController.h"
#include "playsets/kestrow/story/packing/Suitcase.h"
#include "playsets/kestrow/story/packing/SuitcaseLid.h"

using namespace Engine;
using KippoTouch::Touch;

namespace Kestrow::Packing {

namespace {

// Within these a place counts as reached, and an angle as upright.
constexpr float MaxDistanceSquared = 0.0001f, MaxDeltaAngle = 0.5f;
// Inside the suitcase, in units a second.
constexpr float LinearSpeed = 4;

}  // namespace

void PackableObject::Declare(ClassBuilder& c) {
  RigidbodyDrag2D::Declare(c);
  c.Field("ObjectType", &PackableObject::m_ObjectType);
  c.Field("NormalVisuals", &PackableObject::m_NormalVisuals);
  c.Field("FoldedVisuals", &PackableObject::m_FoldedVisuals);
  c.Field("Clearance", &PackableObject::m_Clearance);
  // For plays to read.
  c.Field("State", &PackableObject::m_CurrentState);
}

// Searches the scene from its root, but only while no suitcase is remembered.
Suitcase& PackableObject::GetSuitcase() const {
  if (!m_Suitcase) m_Suitcase = GetSceneObject().GetRoot().GetComponentInChildren<Suitcase>();
  return *m_Suitcase;
}

Vector2 PackableObject::GetPosition() const { return GetTransform().GetPosition().XY(); }

float PackableObject::GetHalfHeight() const { return m_Renderer->GetBounds().Extents.Y; }

// Gives the middle of the thing, so that a set part of it shows above the rim. With a half height
// of 1 and a clearance of 0.25 the middle lies 0.75 below the rim. With a half height of 0.1 the
// whole 0.2 shows, and no thing shows more than 0.5.
Vector2 PackableObject::GetTopOfSuitcase() const {
  float half = GetHalfHeight();
  return GetSuitcase().GetTopOfSuitcase() + Vector2(0, std::min({m_Clearance, 2 * half, 0.5f}) - half);
}

// The middle again, with the bottom edge on the contents.
Vector2 PackableObject::GetTopOfContents() const {
  return GetSuitcase().GetTopOfContents() + Vector2(0, GetHalfHeight());
}

Vector2 PackableObject::GetSecondPosition() const {
  return GetSuitcase().GetSecondPosition() - Vector2(0, GetHalfHeight());
}

// The limit is squared, so it stands for 0.01 units. DeltaAngle wraps around, so 359.8 degrees is
// only 0.2 from upright.
bool PackableObject::IsAt(Vector2 position) const {
  return (GetPosition() - position).LengthSquared() < MaxDistanceSquared &&
         std::abs(DeltaAngle(GetTransform().GetAngle(), 0)) < MaxDeltaAngle;
}

bool PackableObject::IsInHotspot() const {
  return GetSuitcase().IsInHotspot(GetPosition()) && !GetSuitcase().GetSuitcaseLid().IsPartiallyClosed();
}

bool PackableObject::IsPackedBy(const Touch& touch) {
  return TouchExtensions::IsTap(touch, *GetCamera(), GetTransform()) &&
         !GetSuitcase().GetSuitcaseLid().IsPartiallyClosed();
}

Transform& PackableObject::GetScalingTransform() const {
  if (!CanFold()) return GetTransform();
  return (m_FoldedVisuals->IsActiveSelf() ? m_FoldedVisuals : m_NormalVisuals)->GetTransform();
}

void PackableObject::OnStart() {
  // The full size has to be read before the shrinking below, from which UpdateScaling lets it grow
  // in.
  m_InitialScale = m_TargetScale = GetTransform().GetLocalScale();
  if (!CanFold()) GetTransform().SetLocalScale(Vector3::One() * 0.25f);
  SetState(State::Waiting);
}

// A held one is switched off only with its scene, so there is nowhere to drop it.
void PackableObject::OnDisable() { SetTouch(nullptr); }

void PackableObject::SetState(State state) {
  if (state == State::Dropped && IsAttached()) state = State::Waiting;
  // Asking for the current state again neither restarts its clock nor repeats its entry.
  if (state == m_CurrentState) return;
  m_CurrentState = state;
  m_CurrentStateStartTime = Time::GetTime();
  PackingSceneController::KeepAlive();
  // The squash of a landing may have been cut short.
  if (CanFold()) m_FoldedVisuals->GetTransform().SetLocalPosition({});
  // Comes last, because entering may call SetState again. When this returns, m_CurrentState may
  // already be a later state than the one set here.
  EnterState();
}

void PackableObject::EnterState() {
  PackingSceneController* scene = PackingSceneController::GetCurrent();
  switch (m_CurrentState) {
    case State::Unknown:
      break;
    case State::Waiting:
      m_TargetScale = m_InitialScale;
      if (CanFold())
        ShowLook(false);
      else
        Play("Pop");
      break;
    case State::Dragging:
      SetInFrontOfSuitcase();
      if (scene) scene->TazzleLookAt(GetTransform(), true);
      // One taken back out of the pile is still static from BeginPacking.
      m_Rigidbody->SetBodyType(BodyType::Dynamic);
      break;
    case State::Dropped:
      if (IsInHotspot())
        SetState(State::BeginPacking);
      else
        Play("Drop");
      break;
    case State::BeginPacking:
      // It counts as in the opening until ClearOfOpening, which each way out of the flight has to
      // reach, or the lid could not shut.
      GetSuitcase().InOpening(*this);
      // Fly applies gravity itself, so physics must not move the body as well.
      m_Rigidbody->SetBodyType(BodyType::Static);
      SetState(State::Fold);
      break;
    case State::Fold:
      BeginFlight();
      break;
    // Entered by a landing, by InstantPack and by MoveUp, which may find the object switched off.
    case State::TopOfSuitcase:
      // First, since an inactive object is silent.
      GetSceneObject().SetActive(true);
      Play("Land");
      // A flight may end before it has folded, or got over the rim.
      ToggleFolded();
      SetBehindSuitcase();
      GetSuitcase().Add(*this);
      if (scene) scene->TazzleStopLookingAt(GetTransform());
      break;
    case State::MoveDownInSuitcase:
      GetSuitcase().ClearOfOpening(*this);
      break;
    case State::Hide:
      GetSuitcase().ClearOfOpening(*this);
      GetSceneObject().SetActive(false);
      break;
  }
}

void PackableObject::BeginFlight() {
  if (!CanFold()) {
    // This is the width at scale one: 3 units at a scale of 0.5 make 6. If the suitcase takes 3,
    // the target scale is 0.5. A narrow thing stays at 1 at most.
    float width = m_Renderer->GetBounds().Size().X / GetTransform().GetLocalScale().X;
    m_TargetScale = Vector3::One() * std::min(1.0f, GetSuitcase().GetMaxItemWidth() / width);
  }
  Vector2 position = GetPosition(), target = GetTopOfContents();
  // Counted from the starting height. From -2 to a target at 1 it is 1 + 0.5 + 2 = 3.5; from 3 the
  // sum is -1.5, so 0.1 is used.
  float clearance = IsInHotspot() ? 0.1f : std::max(target.Y + 0.5f - position.Y, 0.1f);
  m_KinematicVelocity =
      Physics::GetThrowVelocity(position, target, clearance, m_Rigidbody->GetGravityScale());
  Play("Fold");
}

void PackableObject::OnFrame() {
  UpdateScaling();
  switch (m_CurrentState) {
    case State::Dragging:
      // While it hangs, its angle is left to the rope.
      if (!IsAttached()) RotateUpright();
      // Repeated each frame, so that a long hold does not count as idle time.
      PackingSceneController::KeepAlive();
      break;
    case State::Dropped:
      if (!m_Renderer->IsVisible()) Destroy(&GetSceneObject());
      break;
    case State::Fold:
      Fly();
      PackingSceneController::KeepAlive();
      break;
    case State::TopOfSuitcase:
      MoveTowardsLinear(GetTopOfSuitcase());
      RotateUpright();
      // Repeated each frame while it rests here, not only on arrival.
      if (IsAt(GetTopOfSuitcase())) GetSuitcase().ClearOfOpening(*this);
      break;
    case State::MoveDownInSuitcase:
      MoveTowardsLinear(GetSecondPosition());
      RotateUpright();
      if (IsAt(GetSecondPosition())) SetState(State::Hide);
      break;
    default:
      break;
  }
}

void PackableObject::Fly() {
  RotateUpright();
  float step = Time::GetFrameStep();
  m_KinematicVelocity += Engine::Physics::GetRules2D().Gravity * m_Rigidbody->GetGravityScale() * step;
  // The target is worked out anew each frame, since folding and shrinking change the half height.
  Vector2 position = GetPosition() + m_KinematicVelocity * step, target = GetTopOfContents();
  // Only a falling thing can land, as the flight may start below the target. Its height is then
  // set exactly, and what is left sideways is made up in TopOfSuitcase.
  bool hasLanded = position.Y <= target.Y && m_KinematicVelocity.Y < 0;
  MoveInstant({position.X, hasLanded ? target.Y : position.Y});
  if (hasLanded || IsAt(target)) SetState(State::TopOfSuitcase);
}

// Chooses the scale by state and by the seconds spent in it. Things that cannot fold always take
// the last branch, which eases towards m_TargetScale.
void PackableObject::UpdateScaling() {
  float seconds = Time::GetTime() - m_CurrentStateStartTime;
  if (CanFold() && m_CurrentState == State::Fold) {
    // It flattens, is swapped for the folded look, and that wobbles.
    float time = 2 * seconds - 0.25f;
    // This lasts for the first 0.125 seconds, in which the height goes from 1 to 0.625.
    if (time < 0) return m_NormalVisuals->GetTransform().SetLocalScale(Vector2(1, 1 - 3 * seconds));
    ToggleFolded();
    // The wobble dies out when time reaches 1, after 0.625 seconds. At 0.25 seconds time is 0.25
    // and the wobble 0.5 * 1 * 0.75 = 0.375, so the look is 1.375 wide and 0.625 high.
    float wobble = 0.5f * std::sin(2 * Pi * time) * std::max(0.0f, 1 - time);
    m_FoldedVisuals->GetTransform().SetLocalScale(Vector2(1 + wobble, 1 - wobble));
  } else if (CanFold() && m_CurrentState == State::TopOfSuitcase) {
    // It squashes against the pile: its bottom stays where it is. Under the lid it would stretch beyond that.
    bool isUnderLid = GetSuitcase().GetSuitcaseLid().IsPartiallyClosed();
    // One full swing in 0.4 seconds: at 0.1 seconds squash is 0.5, at 0.3 seconds it is -0.5 and
    // the look is stretched.
    float time = 2.5f * seconds, squash = time < 1 && !isUnderLid ? 0.5f * std::sin(2 * Pi * time) : 0;
    Transform& look = m_FoldedVisuals->GetTransform();
    look.SetLocalScale(Vector2(1 + 0.5f * squash, 1 - squash));
    // The half height is read after scaling, so dividing by 1 - squash gives the one at rest. If
    // that is 1 and squash is 0.5, the look moves down by 0.5 and its bottom stays at -1. The
    // divisor is never below 0.5.
    look.SetLocalPosition({0, -squash * GetHalfHeight() / (1 - squash)});
  } else if (Transform& scaled = GetScalingTransform(); !scaled.GetLocalScale().IsNear(m_TargetScale)) {
    scaled.SetLocalScale(Vector3::SmoothTowards(scaled.GetLocalScale(), m_TargetScale, m_ScaleVelocity,
                                                0.0625f, Time::GetFrameStep()));
  }
}

void PackableObject::ShowLook(bool isFolded) {
  m_NormalVisuals->SetActive(!isFolded);
  m_FoldedVisuals->SetActive(isFolded);
  // The look that rests is ready for its next turn.
  (isFolded ? m_NormalVisuals : m_FoldedVisuals)->GetTransform().SetLocalScale(Vector3::One());
  // The next use has to find the renderer of the look that is now active, as sizes are taken from
  // it.
  m_Renderer = nullptr;
}

// Goes only from normal to folded, so it can be called again without effect, as UpdateScaling does
// each frame.
void PackableObject::ToggleFolded() {
  if (CanFold() && !m_FoldedVisuals->IsActiveSelf()) ShowLook(true);
}

// Only a waiting thing, or the top of the pile under an open lid, can be picked up. The base is
// asked last, so that a refusal by state or lid does not take the touch.
bool PackableObject::OnTouchBegan(Touch& touch) {
  if (m_CurrentState == State::TopOfSuitcase) {
    if (GetSuitcase().GetSuitcaseLid().IsPartiallyClosed() || !RigidbodyDrag2D::OnTouchBegan(touch))
      return false;
    RemoveFromTopOfSuitcase();
    return true;
  }
  if (m_CurrentState != State::Waiting || !RigidbodyDrag2D::OnTouchBegan(touch)) return false;
  if (!CanFold()) Play("Pick Up");
  SetState(State::Dragging);
  return true;
}

void PackableObject::OnTouchEnded(Touch& touch) {
  // Another finger that lifts does not let go of it.
  if (GetTouch() != &touch) return;
  RigidbodyDrag2D::OnTouchEnded(touch);
  // Dropped is also right for one on the line or over the open suitcase, since SetState and
  // EnterState redirect it.
  SetState(!IsAttached() && IsPackedBy(touch) ? State::BeginPacking : State::Dropped);
}

void PackableObject::OnTouchCancelled(Touch& touch) {
  if (GetTouch() != &touch) return;
  RigidbodyDrag2D::OnTouchCancelled(touch);
  SetState(State::Dropped);
}

void PackableObject::RemoveFromTopOfSuitcase() {
  if (CanFold())
    ShowLook(false);
  else
    m_TargetScale = m_InitialScale;

  // The finger holds it by its middle, which comes to lie where the folded look was.
  Vector2 toMiddle = m_Renderer->GetBounds().Center.XY() - GetPosition();
  // If the middle of the look lies at (0, -1) from the object, the object moves up by 1, so the
  // middle lands where the object was. The look must have been switched before, as its bounds are
  // measured here.
  SetOffset(toMiddle);
  MoveInstant(GetPosition() - toMiddle);

  // It may not have come to rest yet, and would keep the lid from shutting.
  GetSuitcase().ClearOfOpening(*this);
  GetSuitcase().Remove();
  SetState(State::Dragging);
}

void PackableObject::MoveDown() {
  Play("Down");
  SetState(State::MoveDownInSuitcase);
}

void PackableObject::InstantPack() {
  if (m_CurrentState != State::Fold) return;
  // Comes before the resting place is worked out, which depends on the folded height.
  ToggleFolded();
  RestAt(GetTopOfSuitcase());
  SetState(State::TopOfSuitcase);
  GetSuitcase().ClearOfOpening(*this);
}

void PackableObject::InstantMoveDown() {
  if (m_CurrentState == State::MoveDownInSuitcase) {
    RestAt(GetSecondPosition());
    SetState(State::Hide);
  } else if (m_CurrentState == State::TopOfSuitcase) {
    MoveInstant(GetTopOfSuitcase());
  }
}

void PackableObject::Play(std::string_view sound) {
  if (m_AudioSet) m_AudioSet->Play(sound);
}

// A negative depth is in front of the suitcase. X and Y stay as they are.
void PackableObject::SetDepthFromSuitcase(float depth) {
  GetTransform().SetPosition({GetPosition(), GetSuitcase().GetTransform().GetPosition().Z + depth});
}

void PackableObject::MoveInstant(Vector2 position) {
  GetTransform().SetPosition({position, GetTransform().GetPosition().Z});
}

void PackableObject::RestAt(Vector2 position) {
  if (!CanFold()) GetTransform().SetLocalScale(m_TargetScale);
  GetTransform().SetAngle(0);
  MoveInstant(position);
}

void PackableObject::MoveTowardsLinear(Vector2 position) {
  // The step never goes past the target, so IsAt does come true. At 60 frames a second it is about
  // 0.067 units.
  MoveInstant(Vector2::MoveTowards(GetPosition(), position, LinearSpeed * Time::GetFrameStep()));
}

void PackableObject::RotateUpright() {
  GetTransform().SetAngle(SmoothAngleTowards(GetTransform().GetAngle(), 0, m_KinematicAngularVelocity, 0.2f,
                                             Time::GetFrameStep()));
}

}  // namespace Kestrow::Packing

ENGINE_CLASS(Kestrow::Packing::PackableObject)
