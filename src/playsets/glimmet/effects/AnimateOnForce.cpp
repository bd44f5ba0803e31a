/*
 * Lets a force start or switch an animation through the animator's parameter "Play". The size of
 * the force has no influence; as a bool, only the sign of its Y counts.
 */
#include "playsets/glimmet/effects/AnimateOnForce.h"

#include "engine/core/Fields.h"

using namespace Engine;

// Stands ahead of Declare because C++ wants a specialization declared before the first use that
// would instantiate the template.
template <>
struct Engine::EnumNames<Glimmet::Effects::AnimateOnForce::TriggerType> {
  using Kind = Glimmet::Effects::AnimateOnForce::TriggerType;
  static constexpr std::pair<std::string_view, Kind> Values[] = {{"Bool", Kind::Bool},
                                                                 {"Trigger", Kind::Trigger}};
};

namespace Glimmet::Effects {

void AnimateOnForce::Declare(ClassBuilder& c) {
  c.Field("TriggerType", &AnimateOnForce::m_TriggerType);
  c.Field("Animator", &AnimateOnForce::m_Animator);
}

void AnimateOnForce::ApplyForce(Vector2 force) {
  if (!m_Animator) return;
  // As a bool, (1, 0) switches off just as (0, -1) does.
  if (m_TriggerType == TriggerType::Trigger)
    m_Animator->SetTrigger("Play");
  else
    m_Animator->SetBool("Play", force.Y > 0);
}

}  // namespace Glimmet::Effects

ENGINE_CLASS(Glimmet::Effects::AnimateOnForce)
