/*
 * Works out what canvas groups do to an object by going up its parents from one enabled group to
 * the next. Nothing is kept between calls, so a change to a group or to the tree counts at the
 * next question.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/core/Fields.h"

namespace Engine {

void CanvasGroup::Declare(ClassBuilder& c) {
  c.Field("Alpha", &CanvasGroup::m_Alpha);
  c.Field("IsInteractable", &CanvasGroup::m_IsInteractable);
}

const CanvasGroup* CanvasGroup::Find(const SceneObject* object) {
  // The object itself is looked at first. GetOuter therefore starts at the parent, or it would
  // find the same group again without end.
  for (; object; object = object->GetParent())
    if (const auto* group = object->GetComponent<CanvasGroup>(); group && group->IsEnabled()) return group;
  return nullptr;
}

float CanvasGroup::GetAlphaOf(const SceneObject& object) {
  float alpha = 1;
  // Two groups of 0.5 give 0.25, and no group gives 1. Each factor is clamped, so a group set to 2
  // cannot undo the fading of another.
  for (const CanvasGroup* group = Find(&object); group; group = group->GetOuter())
    alpha *= Clamp01(group->m_Alpha);
  return alpha;
}

bool CanvasGroup::IsInteractable(const SceneObject& object) {
  for (const CanvasGroup* group = Find(&object); group; group = group->GetOuter())
    if (!group->m_IsInteractable) return false;
  return true;
}

}  // namespace Engine

ENGINE_CLASS(Engine::CanvasGroup)
