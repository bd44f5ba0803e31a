/*
 * Runs the sponge as a state machine, from the bucket through a drag or an automatic wipe and
 * back. SetState makes every change of state, and OnFrame runs the update that belongs to the
 * current one. Both kinds of wipe go through WipeTowards, which moves the sponge and passes points
 * to ApplyBubbles; two hits on the body in a row make a stroke, along which Scrub lays foam and
 * cleans. Laid bubbles are also listed as active, and the pulse and the room for new foam depend
 * on that list.
 */
#include "playsets/kestrow/pitstop/wash/WashSponge.h"

#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/drawing/Renderer.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/pitstop/wash/WashDirtSplat.h"
#include "playsets/kestrow/pitstop/wash/WashSceneController.h"
#include "playsets/kestrow/pitstop/wash/WashSoapBubble.h"
#include "playsets/kestrow/pitstop/wash/WashingVehicle.h"
#include "touch/TouchArea.h"

using namespace Engine;

namespace Kestrow::PitStop::Wash {
namespace {

constexpr float SmoothTimeAutoApply = 0.125f;

}  // namespace

void WashSponge::Declare(ClassBuilder& c) {
  c.Field("SoapBubbleTemplate", &WashSponge::m_SoapBubbleTemplate);
  c.Field("SoapBubbleEmissionRate", &WashSponge::m_SoapBubbleEmissionRate);
  c.Field("BubblePoolSize", &WashSponge::m_BubblePoolSize);
  c.Field("SoapBubbleScaleRange", &WashSponge::m_SoapBubbleScaleRange);
  c.Field("SoapBubbleDripRate", &WashSponge::m_SoapBubbleDripRate);
  c.Field("SoapBubblePopTemplate", &WashSponge::m_SoapBubblePopTemplate);
  c.Field("CleanValue", &WashSponge::m_CleanValue);
}

void WashSponge::SetUpTouchArea(KippoTouch::TouchArea& area) const { area.SetPriority(-1); }

void WashSponge::OnEnable() {
  WashTool::OnEnable();
  if (!m_BubblePool) {
    m_BubblePool = CreatePool({&m_SoapBubbleTemplate, 1}, m_BubblePoolSize, GetSceneObject().GetRoot(),
                              m_SoapBubbleScaleRange);
    m_BubblePopPool =
        CreatePool({&m_SoapBubblePopTemplate, 1}, m_BubblePoolSize, *GetSceneObject().GetParent());
  }
  SetState(State::WaitingInBucket);
  m_Size = InChildren<Renderer>(this)->GetBounds().Size().XY();
}

// ---- States ----

void WashSponge::SetState(State state) {
  // Setting the same state again does nothing, so the exit task and the keys of a wipe are not
  // started over. When CheckTouch fails, a drag is refused and the old state stays.
  if (state == m_State || (state == State::Dragging && !CheckTouch())) return;
  m_PreviousState = std::exchange(m_State, state);
  if (state != State::Dragging) m_Touch = nullptr;
  const bool isWiping = state == State::Dragging || state == State::AutoApply;
  if (!isWiping && std::exchange(m_IsScrubLoopOn, false)) m_AudioSet->FadeOut("Scrub Loop", 0.5f);
  switch (state) {
    case State::WaitingInBucket:
      return RestartPulse();
    case State::AutoApply:
      return GenerateRandomAutoApply();
    case State::Exiting:
      StartTask(ExitAsync());
      return;
    case State::Unknown:
    case State::ReturningToBucket:
    case State::Dragging:
      return;
  }
  Log::Warning(this, "Unhandled set state: {0}", static_cast<int>(state));
}

void WashSponge::OnPickedUp() {
  m_AudioSet->Play("Pick Up Sponge");
  SetState(State::Dragging);
}

void WashSponge::OnFrame() {
  UpdatePulse(m_State == State::WaitingInBucket && !HasActiveBubbles());
  if (m_State == State::ReturningToBucket)
    UpdateReturn();
  else if (m_State == State::Dragging)
    UpdateDrag();
  else if (m_State == State::AutoApply)
    UpdateAutoApply();
}

void WashSponge::UpdateReturn() {
  // Else the next stroke would begin where this one ended.
  m_LastApplyBubblesPosition.reset();
  RotateTowards(0, GetTransform().GetPosition());
  MoveTowards(GetHome(), SmoothTimeNonDrag);
  if (!IsAtHome(0.001f)) return;
  m_AudioSet->Play("Drop Sponge");
  SetState(State::WaitingInBucket);
}

void WashSponge::UpdateDrag() {
  if (!m_Touch.IsDown()) {
    const bool isTap = m_Touch && m_Touch->HasStayedPut();
    // A tap starts the automatic wipe, but a tap that interrupted such a wipe sends the sponge
    // home instead of starting another.
    SetState(isTap && m_PreviousState != State::AutoApply ? State::AutoApply : State::ReturningToBucket);
    return;
  }
  RotateTowards(0, GetTransform().GetPosition());
  WipeTowards(FollowFinger({}), SmoothTimeDrag);
}

void WashSponge::GenerateRandomAutoApply() {
  WashingVehicle* vehicle = m_Scene->GetCurrentWashingVehicle();
  const Bounds body = vehicle ? vehicle->GetMaskBounds() : Bounds();
  const auto anyHeight = [&] { return Random::Range(body.Min().Y, body.Max().Y); };
  // From the body's lowest x to its highest, then home. Without a vehicle the sponge still makes
  // its round but lays nothing, as IsOverCar finds no point.
  m_AutoApplyKeys = {{{{body.Min().X, anyHeight()}, 30}, {{body.Max().X, anyHeight()}, -30}, {GetHome(), 0}}};
  m_CurrentAutoApplyKey = 0;
}

void WashSponge::UpdateAutoApply() {
  const SpongeKeyframe& key = m_AutoApplyKeys[m_CurrentAutoApplyKey];
  RotateTowards(key.Rotation, GetTransform().GetPosition());
  WipeTowards(key.Position, SmoothTimeAutoApply);
  // The limit is a square, so a key counts as reached within 0.1. After the last key the state
  // must change at once, because the index then lies outside the array.
  const bool isThere = (GetTransform().GetPosition().XY() - key.Position).LengthSquared() < 0.01f;
  if (isThere && ++m_CurrentAutoApplyKey == m_AutoApplyKeys.size()) SetState(State::ReturningToBucket);
}

// ---- Soap ----

std::optional<Vector3> WashSponge::IsOverCar(Vector3 position) const {
  WashingVehicle* vehicle = m_Scene->GetCurrentWashingVehicle();
  return vehicle ? vehicle->CastAtMask(position) : std::nullopt;
}

void WashSponge::WipeTowards(Vector2 target, float smoothTime) {
  if (!std::exchange(m_IsScrubLoopOn, true)) m_AudioSet->FadeIn("Scrub Loop", 0.5f);

  const Vector3 start = GetTransform().GetPosition();
  MoveTowards(target, smoothTime);
  const Vector3 position = GetTransform().GetPosition();
  // In steps shorter than a splat: at a low frame rate it would jump over one at the body's edge.
  const int steps = 1 + static_cast<int>(Vector3::Distance(start, position) / 0.1f);
  for (int step = 1; step <= steps; ++step)
    ApplyBubbles(Vector3::Lerp(start, position, static_cast<float>(step) / static_cast<float>(steps)));

  // The random factor runs from 0 to 2, so drips come unevenly but keep to the set rate on
  // average.
  m_BubbleDripAccumulator += m_SoapBubbleDripRate * Time::GetFrameStep() * Random::Value() * 2;
  for (; m_BubbleDripAccumulator > 1; --m_BubbleDripAccumulator) {
    const Vector2 offset = m_Size * Vector2{Random::Value() - 0.5f, Random::Value() - 0.5f};
    // A drip comes loose at once and is not put on the active list, so water drops do not push it
    // and it does not hold back the pulse.
    if (WashSoapBubble* drip = SpawnFromPool(position + Vector3(offset, 0.1f))) drip->ComeLoose();
  }
}

void WashSponge::ApplyBubbles(Vector3 position) {
  const std::optional<Vector3> hit = IsOverCar(position);
  // A miss is stored too, so a stroke ends where the sponge leaves the body and the next one does
  // not bridge the gap. A sponge that stands still makes no stroke, as there would be no direction
  // to work with.
  const std::optional<Vector3> last = std::exchange(m_LastApplyBubblesPosition, hit);
  if (hit && last && !hit->XY().IsNear(last->XY())) ApplyStroke(last->XY(), *hit);
}

void WashSponge::ApplyStroke(Vector2 from, Vector3 to) {
  const Vector2 way = to.XY() - from, along = way.Normalized(), across(-along.Y, along.X);
  // Between strokes the accumulator lies above -1 and at most at 0, and points fall on whole
  // numbers. At a rate of 3, a stroke of 0.5 runs from 0 to 1.5, gives points at 0 and 1, and
  // leaves 1.5 - 2 = -0.5. The next one runs from -0.5 to 1 and has its only point a third of the
  // way along, so the spacing stays 1/3 across both.
  const float before = m_BubbleApplyAccumulator, after = before + way.Length() * m_SoapBubbleEmissionRate;
  float step = 0;
  for (; step < after; ++step) {
    const Vector3 point(Vector2::Lerp(from, to.XY(), InverseLerp(before, after, step)), to.Z - 0.5f);
    // One bubble may already cover the point, but not two. The answer also serves the points on
    // both sides, and without room the dirt is still scrubbed.
    const bool hasRoom = std::ranges::count_if(m_ActiveBubbles, [&](const Ref<WashSoapBubble>& bubble) {
                           return bubble->Contains(point.XY());
                         }) <= 1;
    Scrub(point, hasRoom);
    for (float side : {1.0f, -1.0f}) {
      const Vector2 aside = across * (side * m_Size.X / 2 * Random::Range(0.5f, 0.75f));
      const Vector3 beside = point + aside + along / m_SoapBubbleEmissionRate * Random::Range(-0.25f, 0.25f);
      if (IsOverCar(beside)) Scrub(beside, hasRoom);
    }
    m_BubbleDripAccumulator += m_SoapBubbleDripRate * Time::GetFrameStep();
  }
  m_BubbleApplyAccumulator = after - step;
  m_Scene->GetCurrentWashingVehicle()->ApplyMovementForce(way * 2, to.XY());
}

void WashSponge::Scrub(Vector3 point, bool laysBubble) {
  if (WashSoapBubble* bubble = laysBubble ? SpawnFromPool(point) : nullptr) {
    bubble->GetSceneObject().SetParent(m_Scene->GetCurrentWashingVehicle()->GetMask());
    bubble->RandomInitialSpeed();
    m_ActiveBubbles.push_back(bubble);
  }
  m_Scene->FindDirtSplatsAt(point.XY(), m_ScrubbedSplats);
  for (const auto& splat : m_ScrubbedSplats) splat->Clean(m_CleanValue);
}

WashSoapBubble* WashSponge::SpawnFromPool(Vector3 position) {
  SceneObject* object = m_BubblePool->Spawn(position, {0, 0, Random::Range(-180.0f, 180.0f)});
  WashSoapBubble* bubble = object ? object->GetComponent<WashSoapBubble>() : nullptr;
  // The pool may have recycled one that was still on the vehicle.
  std::erase(m_ActiveBubbles, bubble);
  return bubble;
}

// Drips end here as well; for them the erase finds nothing. The position is read before the object
// goes back to the pool.
void WashSponge::DestroySoapBubble(WashSoapBubble& bubble) {
  PlayEffect(*m_BubblePopPool, bubble.GetTransform().GetPosition());
  m_AudioSet->Play("Pop");
  std::erase(m_ActiveBubbles, &bubble);
  m_BubblePool->Destroy(bubble.GetSceneObject());
}

void WashSponge::DestroyAllSoapBubbles() {
  // There is no pool before the first enable. Drips go too, as the whole pool is emptied.
  if (m_BubblePool) m_BubblePool->DestroyAll();
  m_ActiveBubbles.clear();
}

}  // namespace Kestrow::PitStop::Wash

ENGINE_CLASS(Kestrow::PitStop::Wash::WashSponge)
