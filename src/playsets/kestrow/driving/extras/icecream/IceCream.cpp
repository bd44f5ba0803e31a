/*
 * Sends a scoop flying with a random flavour and spin, and reports the end of the flight. Throw
 * stores the action, and a contact or a fast fall passes the scoop to it through EndFlight.
 */
#include "playsets/kestrow/driving/extras/icecream/IceCream.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"
#include "utils/math/MathUtil.h"

using namespace Engine;

namespace Kestrow::Driving::IceCreamTruck {

void IceCreamColors::Declare(ClassBuilder& c) { c.Field("Colors", &IceCreamColors::m_Colors); }

void IceCream::Throw(Vector2 velocity, CollideAction action) {
  m_CollideAction = std::move(action);
  ActivateRandomChild();
  const float degreesPerStep = KippoUtils::MathUtil::RandomSign() * static_cast<float>(Random::Range(2, 10));
  // The body takes degrees a second: 6 degrees in a step of 0.02 s make 300.
  m_Body->SetAngularVelocity(degreesPerStep / Time::GetFixedStep());
  m_Body->SetVelocity(velocity);
}

void IceCream::ActivateRandomChild() {
  const SceneObject& scoop = GetSceneObject();
  const auto shown = static_cast<size_t>(Random::Range(0, static_cast<int>(scoop.GetChildCount())));
  // All children are set, which also hides the flavour of the flight before.
  for (size_t i = 0; i < scoop.GetChildCount(); ++i) scoop.GetChild(i).SetActive(i == shown);
}

const std::vector<Color>& IceCream::GetColors() const {
  return Require<IceCreamColors, SearchIn::Children>(*this).GetColors();
}

void IceCream::OnFixedStep() {
  constexpr float LostSpeed = 40;
  if (m_Body->GetVelocity().Y < -LostSpeed) EndFlight();
}

// The member is emptied before the action runs, so a Throw from within the action would keep its
// new one.
void IceCream::EndFlight() { std::exchange(m_CollideAction, nullptr)(*this); }

}  // namespace Kestrow::Driving::IceCreamTruck

ENGINE_CLASS(Kestrow::Driving::IceCreamTruck::IceCream)
ENGINE_CLASS(Kestrow::Driving::IceCreamTruck::IceCreamColors)
ENGINE_CLASS(Kestrow::Driving::IceCreamTruck::IceCreamPool)
