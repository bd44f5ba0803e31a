/*
 * Builds a rope of jointed bodies, hangs clothing into it and draws it. Every link but the first
 * is tied to its left neighbour; AddClothing splices a piece into that chain and DetachClothing
 * restores it, then starts a delayed refill. Slots remember which links a piece hangs between, and
 * both methods as well as the drawing depend on these numbers. Templates wait in a queue that
 * avoids kinds already hanging, while accessories run in a loop of their own.
 */
#include "playsets/kestrow/story/packing/Clothesline.h"

#include "audio/AudioSet.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/lines/Polyline.h"
#include "engine/physics/PoseInterpolation.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/joints/DistanceJoint.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/core/StoryTypes.h"
#include "playsets/kestrow/common/helpers/Directions.h"
#include "playsets/kestrow/story/packing/Clothespin.h"
#include "playsets/kestrow/story/packing/Clothing.h"
#include "utils/math/RandomArrayIndex.h"

using namespace Engine;
using KippoUtils::RandomArrayIndex;

namespace Kestrow::Packing {

namespace {

// Each post moves in by this much, so that the rope sags.
constexpr float Slack = 0.075f;
// Puts a thing just in front of another.
constexpr float Hair = 0.001f;

void Shift(Component& component, Vector3 way) {
  component.GetTransform().SetPosition(component.GetTransform().GetPosition() + way);
}

// The anchor is in the space of the connected body, and the joint's own anchor is left as it is.
void Tie(DistanceJoint& joint, RigidBody& body, Vector2 anchor, float distance) {
  joint.SetConnectedBody(&body);
  joint.SetConnectedAnchor(anchor);
  joint.SetDistance(distance);
}

template <class T>
T& CloneAs(std::string name, const T& original, SceneObject& parent) {
  T& copy = Clone(original, &parent);
  copy.GetSceneObject().SetName(std::move(name));
  // The template itself may be inactive, but its copy has to show.
  copy.GetSceneObject().SetActive(true);
  return copy;
}

}  // namespace

void Clothesline::Declare(ClassBuilder& c) {
  c.Field("EndLeft", &Clothesline::m_EndLeft);
  c.Field("BaseClothingLocations", &Clothesline::m_BaseClothingLocations);
  c.Field("EndRight", &Clothesline::m_EndRight);
  c.Field("SamplePointMass", &Clothesline::m_SamplePointMass);
  c.Field("BaseMassCount", &Clothesline::m_BaseMassCount);
  c.Field("AllClothing", &Clothesline::m_AllClothing);
  c.Field("DetachDistance", &Clothesline::m_DetachDistance);
  c.Field("SampleClothespin", &Clothesline::m_SampleClothespin);
  c.Field("ClothingRespawnDelay", &Clothesline::m_ClothingRespawnDelay);
  c.Field("AllAccessories", &Clothesline::m_AllAccessories);
  c.Field("AccessoryPosition", &Clothesline::m_AccessoryPosition);
  c.Field("AccessoryRespawnDelay", &Clothesline::m_AccessoryRespawnDelay);
}

Clothing* Clothesline::GetClothing(int slot) const {
  return slot >= 0 && slot < GetSlotCount() ? m_Slots[slot].Piece.Get() : nullptr;
}

RigidBody& Clothesline::GetLink(int link) const { return *m_Links.at(link); }

DistanceJoint& Clothesline::GetJoint(int link) const { return *OnSelf<DistanceJoint>(&GetLink(link)); }

void Clothesline::OnStart() {
  // Must come before the posts move, so that m_LeftX and m_Step describe the taut rope. The posts
  // then come 0.15 closer together while the joints keep their length. The slots come last, since
  // hanging a piece needs the links.
  CreateLine();
  Shift(*m_EndLeft, {Slack, 0});
  Shift(*m_EndRight, {-Slack, 0});
  m_Slots.resize(m_BaseClothingLocations.size());
  for (int slot = 0; slot < GetSlotCount(); ++slot) AddClothing(slot);
  if (!m_AllAccessories.empty()) StartTask(OfferAccessories());
}

void Clothesline::CreateLine() {
  Vector3 start = m_EndLeft->GetTransform().GetPosition();
  m_LeftX = start.X;
  // Nine masses make ten gaps: posts 10 apart give a step of 1, and link k lies k steps from the
  // left post.
  m_Step = (m_EndRight->GetTransform().GetPosition().X - start.X) / static_cast<float>(m_BaseMassCount + 1);

  m_Links = {m_EndLeft};
  for (int i = 0; i < m_BaseMassCount; ++i) {
    RigidBody& mass =
        CloneAs(Format("{0} {1:D2}", m_SamplePointMass->GetName(), i), *m_SamplePointMass, GetSceneObject());
    mass.GetTransform().SetPosition(start + Vector3(static_cast<float>(i + 1) * m_Step, 0));
    m_Links.push_back(&mass);
    // The mass just added is link i + 1, so it has to be in m_Links before its joint is looked up.
    Tie(GetJoint(i + 1), GetLink(i), {}, m_Step);
  }
  m_Links.push_back(m_EndRight);
  // The distance is not set here: the joint of the right post brings its own.
  GetJoint(m_BaseMassCount + 1).SetConnectedBody(&GetLink(m_BaseMassCount));
}

Clothing* Clothesline::AddClothing(int slotIndex) {
  if (slotIndex < 0 || slotIndex >= GetSlotCount())
    for (slotIndex = 0; GetClothing(slotIndex);) ++slotIndex;
  if (slotIndex == GetSlotCount() || GetClothing(slotIndex) || m_AllClothing.empty()) return nullptr;

  const Clothing& original = GetNextClothingToSpawn();
  Clothing& piece = CloneAs(original.GetName(), original, GetSceneObject());
  Vector2 leftAnchor = piece.GetAnchorOffsetLeft(), rightAnchor = piece.GetAnchorOffsetRight();

  // Measured along the taut rope: a finger may be pulling it aside, and it must keep its length.
  float along = m_BaseClothingLocations[slotIndex]->GetPosition().X - m_LeftX;
  Slot& slot = m_Slots[slotIndex];
  slot.Piece = &piece;
  // The nearest links strictly outside the two anchors, held within the posts. With a step of 1, a
  // slot at 3 and anchors at -0.4 and 0.4, Left is ceil(2.6) - 1 = 2 and Right is 3 + 1 = 4, so
  // link 3 is covered, and before and after are both 1.
  slot.Left = std::max(static_cast<int>(std::ceil((along + leftAnchor.X) / m_Step)) - 1, 0);
  slot.Right = std::min(static_cast<int>((along + rightAnchor.X) / m_Step) + 1, m_BaseMassCount + 1);
  float before = along - static_cast<float>(slot.Left) * m_Step;
  float after = static_cast<float>(slot.Right) * m_Step - along;

  Vector3 left = GetLink(slot.Left).GetTransform().GetPosition();
  Vector3 span = GetLink(slot.Right).GetTransform().GetPosition() - left;
  // The taut proportions are applied to where the links are now, so the piece starts on the line
  // between them, and the angle below tilts it along that line.
  piece.GetTransform().SetPosition(left + span * (before / (before + after)));
  piece.GetTransform().SetAngle(GetDegrees(span.XY()));

  piece.GetJoint().SetAnchor(leftAnchor);
  // The chain now runs from the left link to the piece to the right link. In the example above
  // both joints get 1 - 0.4 = 0.6, so rope and piece together are as long as the steps they
  // replace.
  Tie(piece.GetJoint(), GetLink(slot.Left), {}, before + leftAnchor.X);
  Tie(GetJoint(slot.Right), *OnSelf<RigidBody>(&piece), rightAnchor, after - rightAnchor.X);
  // Covered masses are switched off, not destroyed, because DetachClothing needs them again.
  for (int link = slot.Left + 1; link < slot.Right; ++link) GetLink(link).GetSceneObject().SetActive(false);

  AttachClothespin(piece, leftAnchor);
  AttachClothespin(piece, rightAnchor);
  return &piece;
}

void Clothesline::AttachClothespin(Clothing& piece, Vector2 offset) {
  // Being a child of the piece, the peg moves with it and is found by DetachClothing.
  Transform& peg = CloneAs(Format("{0} on {1}", m_SampleClothespin->GetName(), piece.GetName()),
                           *m_SampleClothespin, piece.GetSceneObject())
                       .GetTransform();
  peg.SetLocalPosition({offset, -Hair});
  peg.SetLocalAngle(0);
}

void Clothesline::DetachClothing(Clothing& piece) {
  auto slot = std::ranges::find_if(m_Slots, [&](const Slot& each) { return each.Piece == &piece; });
  // A second call for the same piece ends here, so it cannot start another refill.
  if (slot == m_Slots.end()) return;
  // Frees the slot at once; Left and Right stay readable for the repair below.
  slot->Piece = nullptr;

  // The covered masses come back between their neighbours: from where they were left they would jerk the
  // rope.
  Vector3 left = GetLink(slot->Left).GetTransform().GetPosition();
  Vector3 right = GetLink(slot->Right).GetTransform().GetPosition();
  for (int link = slot->Left + 1; link < slot->Right; ++link) {
    // Between links 2 and 4, link 3 gets a share of 0.5 and returns halfway.
    float share = static_cast<float>(link - slot->Left) / static_cast<float>(slot->Right - slot->Left);
    GetLink(link).GetTransform().SetPosition(Vector3::Lerp(left, right, share));
    GetLink(link).GetSceneObject().SetActive(true);
  }
  // The joints of the covered masses were not changed by the piece, so only the right link has to
  // be retied. If nothing was covered, Right - 1 is the left link itself.
  Tie(GetJoint(slot->Right), GetLink(slot->Right - 1), {}, m_Step);

  // Lets go of the rope for good, so the piece no longer pulls on it. Upright and slightly nearer
  // the front, it can then be dragged.
  piece.GetJoint().SetConnectedBody(nullptr);
  piece.GetJoint().SetEnabled(false);
  OnSelf<RigidBody>(&piece)->SetRotationFrozen(true);
  Shift(piece, {0, 0, -Hair});
  for (Clothespin* peg : piece.GetComponentsInChildren<Clothespin>()) peg->Detach();
  if (m_AudioSet) {
    m_AudioSet->Play("Pluck");
    m_AudioSet->Play("Pull");
  }
  // The task gets the slot's index, as the piece may be gone by the time the delay ends.
  StartTask(ReplaceClothing(static_cast<int>(slot - m_Slots.begin())));
}

FrameTask Clothesline::ReplaceClothing(int slot) {
  co_await Seconds(m_ClothingRespawnDelay);
  // If the slot has been filled during the wait, AddClothing returns null and changes nothing.
  AddClothing(slot);
}

bool Clothesline::IsKindHanging(const Clothing& piece) const {
  return std::ranges::any_of(m_Slots, [&](const Slot& slot) {
    return slot.Piece && slot.Piece->GetObjectType() == piece.GetObjectType();
  });
}

// Returns a template for the caller to clone and takes it off the queue. m_AllClothing must not be
// empty, which AddClothing checks.
Clothing& Clothesline::GetNextClothingToSpawn() {
  auto isHanging = [this](const Ref<Clothing>& piece) { return IsKindHanging(*piece); };
  // A kind may have been recycled from the suitcase while another of it hangs.
  std::erase_if(m_ClothingSpawnList, isHanging);
  if (m_ClothingSpawnList.empty()) {
    RandomArrayIndex order(static_cast<int>(m_AllClothing.size()));
    for (int index : order.GetIndices()) m_ClothingSpawnList.push_back(m_AllClothing[index].Get());
    // With five kinds of which three hang, the refilled queue keeps two. If every kind hangs, all
    // stay and a double is accepted, since an empty queue would leave no front to take.
    if (!std::ranges::all_of(m_ClothingSpawnList, isHanging)) std::erase_if(m_ClothingSpawnList, isHanging);
  }
  Clothing& next = *m_ClothingSpawnList.front();
  m_ClothingSpawnList.erase(m_ClothingSpawnList.begin());
  return next;
}

void Clothesline::RecycleClothing(const Clothing& piece) {
  auto isSameKind = [&](const auto& other) { return other->GetObjectType() == piece.GetObjectType(); };
  // One waiting entry for a kind is enough; more would make it turn up too often.
  if (std::ranges::any_of(m_ClothingSpawnList, isSameKind)) return;
  // The piece is a clone that may go away, so its template is queued in its place.
  if (auto original = std::ranges::find_if(m_AllClothing, isSameKind); original != m_AllClothing.end())
    m_ClothingSpawnList.push_back(original->Get());
  else
    Log::Warning(this, "Asked to RecycleClothing({0}) {1}, but could not find one in the AllClothing list",
                 piece.GetName(), GetValueName(piece.GetObjectType()));
}

// Offers one accessory at a time, and the next follows only after the last was packed or destroyed
// and the delay has passed. The loop has no end of its own, and OnStart does not begin it with an
// empty list.
FrameTask Clothesline::OfferAccessories() {
  RandomArrayIndex order(static_cast<int>(m_AllAccessories.size()));
  while (true) {
    const PackableObject& original = *m_AllAccessories[order.Advance()];
    m_ActiveAccessory = &CloneAs(original.GetName(), original, *m_AccessoryPosition);
    m_ActiveAccessory->GetTransform().SetLocalPosition({});
    // It has no state before its start.
    co_await NextFrame();
    while (m_ActiveAccessory && m_ActiveAccessory->IsOutOfSuitcase()) co_await NextFrame();
    co_await Seconds(m_AccessoryRespawnDelay);
  }
}

void Clothesline::OnLateFrame() {
  auto drawn = [](const Component& body, Vector2 anchor = {}) {
    // Reads the interpolated pose, so that the rope meets the bodies where they are drawn and not
    // where the last physics step left them.
    return PoseInterpolation::GetPosition(body.GetTransform(), anchor).XY();
  };
  // The line is rebuilt from nothing each frame, as hanging or detaching a piece changes the
  // number of points.
  m_Ribbon->SetPoints({});
  for (int link = 0; link < std::ssize(m_Links); ++link) {
    if (GetLink(link).GetSceneObject().IsActiveSelf()) m_Ribbon->AddPoint(drawn(GetLink(link)));
    for (const Slot& slot : m_Slots) {
      // A piece adds its two anchors right after its left link, which keeps the points in order
      // from left to right. For a piece between links 2 and 4 that is link 2, left anchor, right
      // anchor, link 4; link 3 is inactive and adds none.
      if (!slot.Piece || slot.Left != link) continue;
      m_Ribbon->AddPoint(drawn(*slot.Piece, slot.Piece->GetAnchorOffsetLeft()));
      m_Ribbon->AddPoint(drawn(*slot.Piece, slot.Piece->GetAnchorOffsetRight()));
    }
  }
}

}  // namespace Kestrow::Packing

ENGINE_CLASS(Kestrow::Packing::Clothesline)
