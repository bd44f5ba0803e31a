/*
 * Copies the parent's position to its own object, at the start and then by frame, by physics step
 * or both. The frame path runs through OnLateFrame, the physics path through an endless task.
 */
#include "playsets/kestrow/common/pool/PseudoParent.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Kestrow::PitStop::Wash {

void PseudoParent::Declare(ClassBuilder& c) {
  c.Field("Parent", &PseudoParent::m_Parent);
  c.Field("UseUpdate", &PseudoParent::m_UseUpdate);
  c.Field("UseFixedUpdate", &PseudoParent::m_UseFixedUpdate);
}

void PseudoParent::Apply() {
  // Without a parent the object stays where it is.
  if (m_Parent) GetTransform().SetPosition(m_Parent->GetTransform().GetPosition());
}

void PseudoParent::OnStart() {
  if (m_UseUpdate) Apply();
  // The flag is read only here, so changing it later neither starts nor stops the task.
  if (m_UseFixedUpdate) StartTask(FollowPhysics());
}

void PseudoParent::OnLateFrame() {
  if (m_UseUpdate) Apply();
}

FrameTask PseudoParent::FollowPhysics() {
  while (true) {
    co_await NextPhysicsStep();
    Apply();
  }
}

}  // namespace Kestrow::PitStop::Wash

ENGINE_CLASS(Kestrow::PitStop::Wash::PseudoParent)
