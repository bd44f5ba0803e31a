/*
 * Pulls a group's scale towards 1, damps its speed and then has the group pose its members.
 */
#include "playsets/quendle/views/ScaleGroupController.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle {

void ScaleGroupController::Declare(ClassBuilder& c) {
  c.Field("Response", &ScaleGroupController::m_Response);
  c.Field("Damping", &ScaleGroupController::m_Damping);
}

void ScaleGroupController::UpdateScaleGroup(ScaleGroup& group) const {
  // At rest at 0.5, the default values give velocity 0.1 and scale 0.6, and keep 0.08.
  const float velocity = group.m_Velocity + (1 - group.m_CurrentScale) * m_Response;
  group.m_CurrentScale += velocity;
  group.m_Velocity = velocity * (1 - m_Damping);
  group.UpdateScaleGroup();
}

}  // namespace Quendle

ENGINE_CLASS(Quendle::ScaleGroupController)
