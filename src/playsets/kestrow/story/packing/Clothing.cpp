/*
 * Ties a packable thing to the clothesline through its joint, and tells the line when a pull or a
 * tap frees it and when it can be recycled. Dragging, packing and the states themselves are left
 * to the base class.
 */
#include "playsets/kestrow/story/packing/Clothing.h"

#include "engine/physics/joints/DistanceJoint.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/story/packing/Clothesline.h"

using namespace Engine;
using KippoTouch::Touch;

namespace Kestrow::Packing {

void Clothing::Declare(ClassBuilder& c) {
  PackableObject::Declare(c);
  c.Field("AnchorOffsetLeft", &Clothing::m_AnchorOffsetLeft);
  c.Field("AnchorOffsetRight", &Clothing::m_AnchorOffsetRight);
}

DistanceJoint& Clothing::GetJoint() const { return *m_Joint; }

bool Clothing::IsAttached() const { return m_Joint->GetConnectedBody() != nullptr; }

void Clothing::OnStart() {
  PackableObject::OnStart();
  // It unrolls from the line.
  if (CanFold()) GetScalingTransform().SetLocalScale({1, 0.25f, 0.25f});
}

void Clothing::OnFixedStep() {
  PackableObject::OnFixedStep();
  if (GetTouch() && IsAttached() && IsPulledOff(*GetTouch())) m_Clothesline->DetachClothing(*this);
}

bool Clothing::IsPulledOff(const Touch& touch) {
  return Vector3::Distance(ScreenToWorld(touch.GetInitialPosition()), ScreenToWorld(touch.GetPosition())) >
         m_Clothesline->GetDetachDistance();
}

void Clothing::OnTouchEnded(Touch& touch) {
  // No physics step has seen the end of a quick pull. Once it is free it is packed like any other thing.
  if (GetTouch() == &touch && (IsPulledOff(touch) || IsPackedBy(touch))) m_Clothesline->DetachClothing(*this);
  // Comes after the detaching, since the base asks IsAttached to choose between packing and
  // dropping.
  PackableObject::OnTouchEnded(touch);
}

void Clothing::SetState(State state) {
  // The state asked for may not be the one reached: Dropped becomes Waiting on the line, or runs
  // on to Fold over the suitcase, and neither may recycle the piece.
  State before = GetCurrentState();
  PackableObject::SetState(state);
  State after = GetCurrentState();
  if (after != before && (after == State::Dropped || after == State::Hide))
    m_Clothesline->RecycleClothing(*this);
}

}  // namespace Kestrow::Packing

ENGINE_CLASS(Kestrow::Packing::Clothing)
