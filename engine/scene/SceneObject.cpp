/*
 * Keeps the tree of scene objects and tells components when their object is switched on or off. An
 * object owns its children and components, and a scene owns its roots, so a move takes the
 * unique_ptr out with Detach and hands it to Attach or Scene::AddRoot. Both of these end in
 * UpdateActivity, which marks the affected tree first and then settles it, running callbacks. As
 * callbacks may change the tree meanwhile, settling relies on m_ChildrenVersion and on the shared
 * s_SettleDepth and s_Moved.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>

#include "engine/assets/Template.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"

namespace Engine {

void SceneObject::Declare(ClassBuilder& c) { c.Method("SetActive", &SceneObject::SetActive); }

SceneObject::SceneObject() {
  // The transform takes index 0 of the list. The loops in MarkActive and SettleTree that start at
  // 1 count on it staying there.
  m_Components.push_back(std::unique_ptr<Component>(Make<Transform>()));
  m_Components.back()->m_SceneObject = this;
  m_Transform = static_cast<Transform*>(m_Components.back().get());
}

SceneObject::~SceneObject() = default;

SceneObject& SceneObject::Create(std::string name, SceneObject* parent) {
  auto object = Make<SceneObject>();
  object->SetName(std::move(name));
  return AttachNew(std::move(object), parent);
}

SceneObject& SceneObject::AttachNew(std::unique_ptr<SceneObject> object, SceneObject* parent) {
  SceneObject& result = *object;
  if (parent)
    parent->Attach(std::move(object));
  else
    World::Current().GetSceneForNewObject().AddRoot(std::move(object));
  return result;
}

SceneObject& SceneObject::GetRoot() {
  SceneObject* object = this;
  while (object->m_Parent) object = object->m_Parent;
  return *object;
}

// Just the top of a tree stores its scene, so this climbs to the root first. The same holds for
// the template in GetOwningAsset.
Scene* SceneObject::GetScene() const { return const_cast<SceneObject*>(this)->GetRoot().m_Scene; }
Asset* SceneObject::GetOwningAsset() { return GetRoot().m_Template; }

bool SceneObject::IsBeingDestroyed() const {
  for (const SceneObject* object = this; object; object = object->m_Parent)
    if (object->m_IsDestroyed || (object->m_Scene && object->m_Scene->IsBeingDestroyed())) return true;
  return false;
}
bool SceneObject::IsDestroyed(const Object& object) { return object.m_IsDestroyed; }

bool SceneObject::IsPartOf(bool SceneObject::* flag) const {
  for (const SceneObject* object = this; object; object = object->m_Parent)
    if (object->*flag) return true;
  return false;
}

void SceneObject::EndTreeReferences() {
  for (const auto& component : m_Components) component->EndReferences();
  for (const auto& child : m_Children) child->EndTreeReferences();
  EndReferences();
}

// ---- Activity ----

void SceneObject::SetActive(bool isActive) {
  if (m_IsActiveSelf == isActive) return;
  m_IsActiveSelf = isActive;
  UpdateActivity();
}

bool SceneObject::IsSurroundingActive() const {
  if (m_IsOffForGood) return false;
  // The parent's flag already includes everything above it, so one look is enough. A top object is
  // on when it lies in a scene; the tree of a template has none and therefore stays inactive.
  return m_Parent ? m_Parent->m_IsActive : m_Scene != nullptr;
}

void SceneObject::UpdateActivity() {
  bool isActive = m_IsActiveSelf && IsSurroundingActive();
  if (isActive == m_IsActive) {
    // A callback of a tree that is just being switched took out a part that had no callbacks yet.
    if (m_IsUnsettled) s_Moved.push_back(this);
    return;
  }
  MarkActive(isActive);
  SettleTree();
  // Only the outermost call works through the moved objects, when no SettleTree is running any
  // more. The exchange empties the list before the callbacks run, so objects they add go into a
  // fresh list, which the outer loop picks up. The Ref reads as null if an object has ended in the
  // meantime.
  while (s_SettleDepth == 0 && !s_Moved.empty())
    for (const Ref<SceneObject>& moved : std::exchange(s_Moved, {}))
      if (moved) moved->SettleTree();
}

// All of the tree reads as switched before the first callback runs.
void SceneObject::MarkActive(bool isActive) {
  m_IsActive = isActive;
  m_IsUnsettled = true;
  for (size_t i = 1; i < m_Components.size(); ++i) m_Components[i]->UpdatePresence();
  // A child whose own switch is off stays inactive whatever happens above, so its branch is left
  // out. One that already has the wanted state is skipped too.
  for (const auto& child : m_Children)
    if (child->m_IsActiveSelf && !child->m_IsOffForGood && child->m_IsActive != isActive)
      child->MarkActive(isActive);
}

// Callbacks may add, move and switch objects while this runs. When the children change it begins with them
// again, as those that are done are passed over; components only ever grow in number here.
void SceneObject::SettleTree() {
  if (!m_IsUnsettled) return;
  struct Depth {
    Depth() { ++s_SettleDepth; }
    ~Depth() { --s_SettleDepth; }
  } depth;
  // If a callback switches this object the other way, the nested UpdateActivity settles it for the
  // new state. This run notices the difference and stops, so that it does not go on with outdated
  // work.
  bool wasActive = m_IsActive;
  for (size_t i = 1; i < m_Components.size(); ++i) {
    m_Components[i]->Settle();
    if (m_IsActive != wasActive) return;
  }
  // Tasks are stopped after the components have settled, and also on the transform, which is why
  // this loop starts at 0.
  if (!m_IsActive)
    for (size_t i = 0; i < m_Components.size(); ++i)
      if (m_Components[i]->m_FirstTask) m_Components[i]->StopAllTasks();
  for (size_t i = 0; i < m_Children.size() && m_IsActive == wasActive;) {
    uint32_t version = m_ChildrenVersion;
    m_Children[i]->SettleTree();
    // If a callback of child 1 adds a sibling, the version differs and the loop returns to 0.
    // Child 0 has its unsettled flag cleared by then and returns at once, so nothing is told
    // twice.
    i = version == m_ChildrenVersion ? i + 1 : 0;
  }
  // If it was switched meanwhile, that call has done the rest.
  if (m_IsActive == wasActive) m_IsUnsettled = false;
}

// ---- The tree ----

std::unique_ptr<SceneObject> SceneObject::Detach() {
  // The object must have a parent or a scene, as the search expects to find it in one of their
  // lists. Its active flag is left as it was; the caller puts the object in its new place and then
  // updates the activity.
  auto& siblings = m_Parent ? m_Parent->m_Children : m_Scene->m_Roots;
  // Most of what leaves came last.
  auto found = siblings.end() - 1;
  while (found->get() != this) --found;
  std::unique_ptr<SceneObject> self = std::move(*found);
  siblings.erase(found);
  if (m_Parent) ++m_Parent->m_ChildrenVersion;
  m_Parent = nullptr;
  m_Scene = nullptr;
  return self;
}

void SceneObject::Attach(std::unique_ptr<SceneObject> child) {
  SceneObject& object = *child;
  object.m_Parent = this;
  m_Children.push_back(std::move(child));
  // Tells a SettleTree that is running on this object that its child index may no longer fit.
  ++m_ChildrenVersion;
  object.m_Transform->Invalidate();
  object.UpdateActivity();
}

void SceneObject::SetParent(SceneObject* parent, Keep keep) {
  // Nothing to do when the parent stays the same. Null for an object without a parent counts as
  // the same only if it is in a scene; otherwise it goes on to the template check below.
  if (parent == m_Parent && (parent || m_Scene)) return;
  // Such a move would close the tree into a ring, and the loops that climb through m_Parent would
  // never end.
  if (parent && parent->IsBelow(*this)) {
    Log::Error(this, "\"{0}\" cannot be moved below \"{1}\", which is a part of it.", GetPath(),
               parent->GetPath());
    return;
  }
  if (IsPartOf(&SceneObject::m_IsEnding) || (parent && parent->IsPartOf(&SceneObject::m_IsOffForGood))) {
    Log::Warning(this, "\"{0}\" cannot be moved: its old or new parent is being destroyed.", GetPath());
    return;
  }
  if (m_Template || (!m_Parent && !m_Scene)) {
    Log::Error(this, "\"{0}\" is the top of a template and cannot be moved.", GetPath());
    return;
  }
  // Read before Detach, while the old parents still count. The scene is fetched here for the same
  // reason, since Detach clears the links that lead to it.
  Vector3 position = m_Transform->GetPosition(), scale = m_Transform->GetScale();
  Vector3 angles = m_Transform->GetAngles();
  Scene* scene = GetScene();
  std::unique_ptr<SceneObject> self = Detach();
  // It is placed before it is switched, so that callbacks find it where it belongs.
  m_Parent = parent;
  m_Transform->Invalidate();
  if (keep == Keep::Scene) {
    m_Transform->SetPosition(position);
    m_Transform->SetAngles(angles);
    // What the new parents do to its own axes.
    m_Transform->SetLocalScale(Vector3::One());
    Vector3 above = m_Transform->GetScale();
    auto ratio = [](float whole, float part) { return part == 0 ? whole : whole / part; };
    // With a local scale of one, the total scale shows what the parents add. An object of scale 6
    // below parents of scale 2 gets 6 / 2 = 3. Where the parents' scale is 0 no division is
    // possible, and the old total is taken as it is.
    m_Transform->SetLocalScale({ratio(scale.X, above.X), ratio(scale.Y, above.Y), ratio(scale.Z, above.Z)});
  }
  if (parent)
    parent->Attach(std::move(self));
  else
    (scene ? *scene : World::Current().GetSceneForNewObject()).AddRoot(std::move(self));
}

size_t SceneObject::GetSiblingIndex() const {
  if (!m_Parent && !m_Scene) return 0;
  const auto& siblings = m_Parent ? m_Parent->m_Children : m_Scene->m_Roots;
  return static_cast<size_t>(
      std::ranges::find_if(siblings, [this](const auto& sibling) { return sibling.get() == this; }) -
      siblings.begin());
}

void SceneObject::SetSiblingIndex(size_t index) {
  if (!m_Parent && !m_Scene) return;
  auto& siblings = m_Parent ? m_Parent->m_Children : m_Scene->m_Roots;
  size_t old = GetSiblingIndex();
  // An index past the end means the last place. The list holds at least this object, so size - 1
  // cannot wrap around.
  index = std::min(index, siblings.size() - 1);
  if (old == index) return;
  auto from = siblings.begin() + static_cast<ptrdiff_t>(old),
       to = siblings.begin() + static_cast<ptrdiff_t>(index);
  // Rotating moves one entry and keeps the order of the others. In A B C D, taking A from 0 to 2
  // gives B C A D, and taking D from 3 to 1 gives A D B C.
  if (old < index)
    std::rotate(from, from + 1, to + 1);
  else
    std::rotate(to, from, from + 1);
  if (m_Parent) ++m_Parent->m_ChildrenVersion;
}

bool SceneObject::IsBelow(const SceneObject& other) const {
  for (const SceneObject* object = this; object; object = object->m_Parent)
    if (object == &other) return true;
  return false;
}

SceneObject* SceneObject::FindChild(std::string_view path) const {
  // Without a slash this is the full length, which marks the last step of the path.
  size_t slash = std::min(path.find('/'), path.size());
  for (const auto& child : m_Children) {
    if (child->m_IsDestroyed || child->GetName() != path.substr(0, slash)) continue;
    if (slash == path.size()) return child.get();
    // Siblings may share a name, so a failed branch does not end the search: for "Arm/Hand", a
    // second "Arm" is tried when the first has no "Hand".
    if (SceneObject* found = child->FindChild(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

std::string SceneObject::GetPath() const {
  return m_Parent ? m_Parent->GetPath() + "/" + GetName() : GetName();
}

void SceneObject::KeepAcrossScenes() {
  Scene& kept = World::Current().GetKeptScene();
  if (m_Parent) SetParent(nullptr);
  // Also catches a SetParent that was refused above: the object then still has its parent and thus
  // no scene of its own.
  if (!m_Scene || m_Scene == &kept || m_IsEnding) return;
  // Detach keeps the active flag and the new place is a scene as well, so an active object moves
  // over without being switched off and on.
  kept.AddRoot(Detach());
}
bool SceneObject::IsKeptAcrossScenes() const { return GetScene() == &World::Current().GetKeptScene(); }

// ---- Components ----

Component& SceneObject::AddComponent(const ClassInfo& type) {
  std::unique_ptr<Object> object = type.IsComponent() ? type.Create() : nullptr;
  // Reached when the class is no component and also when Create returns nothing; the list is still
  // unchanged then.
  if (!object) throw std::invalid_argument(type.GetFullName() + " is no component that can be added.");
  m_Components.emplace_back(static_cast<Component*>(object.release()));
  Component& component = *m_Components.back();
  // The owner has to be known before UpdatePresence and Settle, as the component's callbacks may
  // ask for it. On an inactive object Settle is left to the SettleTree of a later activation.
  component.m_SceneObject = this;
  component.UpdatePresence();
  if (m_IsActive) component.Settle();
  return component;
}

Component* SceneObject::GetComponent(std::string_view className) const {
  for (const auto& component : m_Components)
    if (component->GetClass()->GetFullName() == className && !IsDestroyed(*component)) return component.get();
  return nullptr;
}

Object* FindComponentPart(Object* object, bool (*matches)(Object*)) {
  // A template stands for its root object. The object itself is tried before its components, which
  // follow in their order in the list.
  if (Template* asset = Cast<Template>(object)) object = &asset->GetRoot();
  SceneObject* sceneObject = Cast<SceneObject>(object);
  if (!sceneObject) return nullptr;
  if (matches(sceneObject)) return sceneObject;
  for (const auto& component : sceneObject->GetComponentList())
    if (matches(component.get())) return component.get();
  return nullptr;
}

// ---- Search ----

bool VisitRoots(const std::function<bool(SceneObject& root)>& visit) {
  World& world = World::Current();
  auto visitScene = [&](const Scene& scene) {
    if (scene.IsBeingDestroyed()) return false;
    // Uses an index and reads the size each time, because visit may add roots to the scene.
    for (size_t i = 0; i < scene.GetRoots().size(); ++i) {
      SceneObject& root = *scene.GetRoots()[i];
      if (!root.IsBeingDestroyed() && visit(root)) return true;
    }
    return false;
  };
  for (const auto& scene : world.GetScenes())
    if (visitScene(*scene)) return true;
  // The kept scene comes last, so objects of the ordinary scenes are found before those kept
  // across scenes.
  return visitScene(world.GetKeptScene());
}

namespace {
SceneObject* FindBelow(SceneObject& object, std::string_view name) {
  // Below an inactive object nothing is active, so the whole branch can be dropped here.
  if (!object.IsActive() || object.IsBeingDestroyed()) return nullptr;
  if (object.GetName() == name) return &object;
  for (size_t i = 0; i < object.GetChildCount(); ++i)
    if (SceneObject* found = FindBelow(object.GetChild(i), name)) return found;
  return nullptr;
}
}  // namespace

SceneObject* FindSceneObject(std::string_view name) {
  SceneObject* found = nullptr;
  VisitRoots([&](SceneObject& root) { return (found = FindBelow(root, name)) != nullptr; });
  return found;
}

}  // namespace Engine
