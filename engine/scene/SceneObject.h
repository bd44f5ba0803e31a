#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ClassInfo.h"
#include "engine/core/Object.h"

namespace Engine {

class Component;
class Scene;
class Template;
class Transform;

// A thing in a scene: a place in the tree with a transform, a name, a tag, a layer, an active flag and
// components.
//
// All callbacks that a change of activity causes (SetActive, AddComponent, SetParent, Clone) have run when
// the call returns. Pointers from look-ups hold until the end of the frame; keep a Ref for longer.
class SceneObject final : public Object {
 public:
  static void Declare(ClassBuilder& c);

  // A new active object below the parent, or at the top of a scene: the scene of the component that is
  // running now, or the active scene.
  static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
  // Puts a finished tree below the parent, or where Create would put it, and activates it.
  static SceneObject& AttachNew(std::unique_ptr<SceneObject> object, SceneObject* parent);
  // Use Create.
  SceneObject();
  ~SceneObject() override;

  Transform& GetTransform() const { return *m_Transform; }
  // The scene it is in; null for a part of a template.
  Scene* GetScene() const;
  bool IsBeingDestroyed() const override;
  Asset* GetOwningAsset() override;

  // The object and everything above it is switched on.
  bool IsActive() const { return m_IsActive; }
  bool IsActiveSelf() const { return m_IsActiveSelf; }
  void SetActive(bool isActive);

  // The number of the object layer, 0 to 31; cameras pick what they draw by it.
  int GetLayer() const { return m_Layer; }
  void SetLayer(int layer) { m_Layer = layer & 31; }
  const std::string& GetTag() const { return m_Tag; }
  void SetTag(std::string tag) { m_Tag = std::move(tag); }

  // Keeps the object when its scene goes. It moves to the top of the tree.
  void KeepAcrossScenes();
  bool IsKeptAcrossScenes() const;

  // ---- The tree ----

  enum class Keep { Scene, Local };
  SceneObject* GetParent() const { return m_Parent; }
  // Becomes the last child, unless it is a child already. Keeps where it is in the scene, or its own
  // placement. A parent below the object itself is refused and logged. Null moves it to the top of its scene.
  void SetParent(SceneObject* parent, Keep keep = Keep::Scene);
  size_t GetChildCount() const { return m_Children.size(); }
  SceneObject& GetChild(size_t index) const { return *m_Children.at(index); }
  size_t GetSiblingIndex() const;
  void SetSiblingIndex(size_t index);
  // True for the object itself as well.
  bool IsBelow(const SceneObject& other) const;
  SceneObject& GetRoot();
  // A child by its name, or an object further down by its path: "Arm/Hand". Inactive ones too; null when
  // there is none.
  SceneObject* FindChild(std::string_view path) const;
  // "Title/Sun/Eye", for messages.
  std::string GetPath() const;

  // ---- Components ----

  template <class T>
  T& AddComponent() {
    return static_cast<T&>(AddComponent(ClassInfo::Of<T>()));
  }
  Component& AddComponent(const ClassInfo& type);
  template <class T>
  T& GetOrAddComponent() {
    T* component = GetComponent<T>();
    return component ? *component : AddComponent<T>();
  }
  const std::vector<std::unique_ptr<Component>>& GetComponentList() const { return m_Components; }

  // Look-ups take a class or an interface. They find disabled components as well, and skip what was
  // destroyed.
  template <class T>
  T* GetComponent() const;
  template <class T>
  std::vector<T*> GetComponents() const;
  // By the full name of its class, "KippoTouch.TouchArea": exactly that class.
  Component* GetComponent(std::string_view className) const;
  // On the object itself or the nearest object above that has one; inactive ones too.
  template <class T>
  T* GetComponentInParents() const;
  template <class T>
  std::vector<T*> GetComponentsInParents() const;
  // On the object itself or below, depth first. Without includeInactive, children that are switched off are
  // passed over with all below them; the object itself is searched also when it is off.
  template <class T>
  T* GetComponentInChildren(bool includeInactive = false) const;
  template <class T>
  std::vector<T*> GetComponentsInChildren(bool includeInactive = false) const;
  // Calls visit(T&) for each of them without making a list; it ends when visit returns true.
  template <class T, class Visit>
  bool VisitComponentsInChildren(bool includeInactive, const Visit& visit) const;

 private:
  friend class Component;
  friend class DestroyQueue;
  friend class Scene;
  friend class SceneCopier;
  friend class Template;
  friend class World;

  // Makes IsActive true to the switches here and above, and runs the callbacks.
  void UpdateActivity();
  bool IsSurroundingActive() const;
  void MarkActive(bool isActive);
  void SettleTree();
  std::unique_ptr<SceneObject> Detach();
  void Attach(std::unique_ptr<SceneObject> child);
  static bool IsDestroyed(const Object& object);
  // Whether the flag is set here or above.
  bool IsPartOf(bool SceneObject::* flag) const;
  // Before the whole tree is freed.
  void EndTreeReferences();

  inline static int s_SettleDepth = 0;
  // Moved while the callbacks of their tree were running: their turn may have been missed.
  inline static std::vector<Ref<SceneObject>> s_Moved;

  SceneObject* m_Parent = nullptr;
  // Set at the top of a tree only.
  Scene* m_Scene = nullptr;
  Template* m_Template = nullptr;
  std::vector<std::unique_ptr<SceneObject>> m_Children;
  // The transform comes first. It has no callbacks.
  std::vector<std::unique_ptr<Component>> m_Components;
  Transform* m_Transform;
  std::string m_Tag;
  uint32_t m_ChildrenVersion = 0;
  uint8_t m_Layer = 0;
  bool m_IsActiveSelf = true;
  bool m_IsActive = false;
  // It was switched, and callbacks of it or of an object below may be due.
  bool m_IsUnsettled = false;
  // Its destruction has begun: nothing switches it on again or joins it.
  bool m_IsOffForGood = false;
  // Its tree is being told: nothing leaves it any more.
  bool m_IsEnding = false;
};

// Copies a scene object, an object of a template, or the object of a component, with all that is below it.
// References inside the tree lead into the copy, others stay; run-time state starts afresh. The copy is named
// like the original plus "(Clone)" and lies below the parent with its own placement, or at the top of a scene
// as with Create. It is active at once if its own switch says so.
SceneObject& Clone(const SceneObject& original, SceneObject* parent = nullptr);
// The same component of the copy.
Component& CloneComponent(const Component& original, SceneObject* parent);
template <class T>
  requires std::is_base_of_v<Component, T>
T& Clone(const T& original, SceneObject* parent = nullptr) {
  return *Cast<T>(&CloneComponent(original, parent));
}

// The first active object of that name in any scene, or null.
SceneObject* FindSceneObject(std::string_view name);
// Calls visit for the top objects of all scenes, in order, until it returns true.
bool VisitRoots(const std::function<bool(SceneObject& root)>& visit);
// The first component of the type on an active object in any scene, or null.
template <class T>
T* FindComponent();
// All of them; includeInactive also finds those on inactive objects.
template <class T>
std::vector<T*> FindComponents(bool includeInactive = false);

}  // namespace Engine

#include "engine/scene/SceneLookup.h"
