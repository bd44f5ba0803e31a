/*
 * Finds objects and components from the text paths that content files use. FollowPath walks the
 * part before the colon one step at a time through parents and children, then hands the part after
 * it to FindComponentByName. A step that finds nothing gives null with the problem left empty,
 * while an ambiguous name or a missing component fills it in.
 */
#include "engine/scene/ObjectPath.h"

#include <algorithm>

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
namespace {

// The character before the match must be a dot, so that a name fits whole parts. For
// "KippoTouch.TouchArea", "TouchArea" fits, as index 20 - 9 - 1 = 10 is the dot, but "Area" does
// not, as index 15 is an "h".
bool IsClassCalled(const ClassInfo& type, std::string_view name) {
  std::string_view full = type.GetFullName();
  return full.ends_with(name) && (full.size() == name.size() || full[full.size() - name.size() - 1] == '.');
}

SceneObject* FindOnlyChild(const SceneObject& parent, std::string_view name, std::string& problem) {
  SceneObject* found = nullptr;
  for (size_t i = 0; i < parent.GetChildCount(); ++i) {
    SceneObject& child = parent.GetChild(i);
    if (child.GetName() != name) continue;
    if (found) {
      problem = "several objects are called \"" + std::string(name) + "\"";
      return nullptr;
    }
    found = &child;
  }
  return found;
}

}  // namespace

Object* FollowPath(SceneObject& start, std::string_view path, std::string& problem) {
  const size_t colon = path.find(':');
  SceneObject* object = &start;
  for (std::string_view rest = path.substr(0, colon); object && !rest.empty();) {
    const std::string_view step = rest.substr(0, rest.find('/'));
    if (step == "..")
      object = object->GetParent();
    else if (step != ".")
      object = FindOnlyChild(*object, step, problem);
    // The last step has no slash behind it, so size + 1 would reach past the end, which
    // remove_prefix does not allow.
    rest.remove_prefix(std::min(step.size() + 1, rest.size()));
  }
  if (!object || colon == path.npos) return object;
  Component* component = FindComponentByName(*object, path.substr(colon + 1));
  if (!component) problem = "the object has no such component";
  return component;
}

Component* FindComponentByName(const SceneObject& object, std::string_view className) {
  for (const auto& component : object.GetComponentList())
    if (IsClassCalled(*component->GetClass(), className)) return component.get();
  for (const ClassInfo* type : ClassInfo::All())
    if (IsClassCalled(*type, className))
      for (const auto& component : object.GetComponentList())
        if (type->IsInstance(component.get())) return component.get();
  return nullptr;
}

}  // namespace Engine
