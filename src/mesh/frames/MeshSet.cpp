/*
 * Finds the animators below its object once, gives each a path as its key, and switches between
 * them. Jump, Play and Stop all end in Activate, which first stops and hides the others, then
 * shows the chosen element and acts on it. The list is not changed after the search, so pointers
 * to its elements stay valid as long as the set does.
 */
#include "mesh/frames/MeshSet.h"

#include <algorithm>

#include "engine/core/Log.h"

using namespace Engine;

namespace KippoEngine {

const std::vector<MeshSetElement>& MeshSet::GetElements() {
  // The flag is set before the search because Find, called below, comes back here. It then sees
  // the list as far as it has been filled.
  if (std::exchange(m_HasElements, true)) return m_Elements;
  std::vector<MeshSetElement> hidden;
  bool isOneShown = false;
  for (MeshAnimator* animator : GetComponentsInChildren<MeshAnimator>(true)) {
    // Its key would be empty, as GetKey starts at the set's own object.
    if (&animator->GetSceneObject() == &GetSceneObject()) continue;
    MeshSetElement element(GetKey(*animator), animator);
    bool hasOwnKey = !element.Key.empty() && !Find(element.Key);
    if (hasOwnKey)
      m_Elements.push_back(element);
    else
      Log::Error(animator, "[MeshSet] \"{0}\" has no key of its own.", animator->GetSceneObject().GetPath());
    // With A switched off and B and C on, B stays shown while A and C are hidden. One without a
    // key of its own is hidden too, though it is not in the list.
    if (hasOwnKey && !isOneShown && animator->GetSceneObject().IsActiveSelf())
      isOneShown = true;
    else
      hidden.push_back(element);
  }
  // Only now, as their delegates may use the set.
  for (const MeshSetElement& element : hidden) {
    StopAnimator(element);
    element.Toggle(false);
  }
  return m_Elements;
}

void MeshSet::Each(const Block& action) {
  for (const MeshSetElement& element : GetElements()) action(element);
}

const MeshSetElement* MeshSet::Find(std::string_view key) {
  auto found = std::ranges::find(GetElements(), key, &MeshSetElement::Key);
  return found == m_Elements.end() ? nullptr : &*found;
}

MeshAnimator* MeshSet::FindAnimator(std::string_view key) {
  const MeshSetElement* element = Find(key);
  return element ? element->Animator.Get() : nullptr;
}

std::string MeshSet::GetKey(const Component& component) const {
  std::string key;
  const SceneObject* object = &component.GetSceneObject();
  // From "Left" it climbs to "Door" and makes "Door/Left", then stops at the set. If it runs past
  // the root instead, the object is null and the key is dropped.
  for (; object && object != &GetSceneObject(); object = object->GetParent())
    key = key.empty() ? object->GetName() : object->GetName() + "/" + key;
  return object ? key : std::string();
}

void MeshSet::Jump(std::string_view key, int frame) {
  ActivateAnimator(key, [frame](MeshAnimator& animator) { animator.Jump(frame); });
}

void MeshSet::Play(std::string_view key) {
  ActivateAnimator(key, [](MeshAnimator& animator) { animator.Play(); });
}

void MeshSet::Play(std::string_view key, int frame) {
  ActivateAnimator(key, [frame](MeshAnimator& animator) { animator.Play(frame); });
}

// The element itself is shown and stopped; the default for the others stops them as well.
void MeshSet::Stop(std::string_view key) { Activate(key, StopAnimator); }

void MeshSet::Activate(const MeshSetElement* element, const Block& activate, const Block& deactivate) {
  for (const MeshSetElement& other : GetElements()) {
    // Elements are compared by address, so the pointer must come from this set's own list.
    if (&other == element) continue;
    if (deactivate) deactivate(other);
    other.Toggle(false);
  }
  if (!element) return;
  // Once more, in case a delegate has answered its stop by showing another.
  for (const MeshSetElement& each : m_Elements) each.Toggle(&each == element);
  if (activate) activate(*element);
  // Set last, so during the call above GetActiveElement still gives the previous one. A null
  // element leaves it unchanged.
  m_ActiveElement = element;
}

void MeshSet::StopAnimator(const MeshSetElement& element) {
  if (element.Animator) element.Animator->Stop();
}

void MeshSet::ActivateAnimator(std::string_view key, const std::function<void(MeshAnimator&)>& step) {
  // Capturing by reference works because Activate calls this before it returns.
  Activate(key, [&](const MeshSetElement& element) {
    if (element.Animator) step(*element.Animator);
  });
}

}  // namespace KippoEngine

ENGINE_CLASS(KippoEngine::MeshSet)
