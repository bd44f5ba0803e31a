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
  const Touch* touch = GetTouch();
  if (!touch || !IsAttached()) return;
  float pull =
      Vector3::Distance(ScreenToWorld(touch->GetInitialPosition()), ScreenToWorld(touch->GetStepPosition()));
  if (pull > m_Clothesline->GetDetachDistance()) m_Clothesline->DetachClothing(*this);
}

void Clothing::OnTouchEnded(Touch& touch) {
  // Once it is free it is packed like any other thing.
  if (GetTouch() == &touch && IsPackedBy(touch)) m_Clothesline->DetachClothing(*this);
  PackableObject::OnTouchEnded(touch);
}

void Clothing::SetState(State state) {
  State before = GetCurrentState();
  PackableObject::SetState(state);
  State after = GetCurrentState();
  if (after != before && (after == State::Dropped || after == State::Hide))
    m_Clothesline->RecycleClothing(*this);
}

}  // namespace Kestrow::Packing

ENGINE_CLASS(Kestrow::Packing::Clothing)
