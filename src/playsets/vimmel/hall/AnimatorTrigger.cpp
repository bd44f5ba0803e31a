/*
 * Binds the animator and the name of the state that Activate plays to fields that data can set.
 */
#include "playsets/vimmel/hall/AnimatorTrigger.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Vimmel::Rigs {

void AnimatorTrigger::Declare(ClassBuilder& c) {
  c.Field("Animator", &AnimatorTrigger::m_Animator);
  c.Field("StateName", &AnimatorTrigger::m_StateName);
}

}  // namespace Vimmel::Rigs

ENGINE_CLASS(Vimmel::Rigs::AnimatorTrigger)
