/*
 * Clones object trees, with references inside the tree leading into the copy. CloneWith runs the
 * steps in order: CopyTree makes the objects and records pairs of original and copy, CopyFields
 * fills the components using those pairs, and references to the scene are resolved. Only then is
 * the tree attached, which may activate it and run callbacks. TryCopy uses the same copier just to
 * learn which scene references fail.
 */
#include <memory>
#include <vector>

#include "engine/assets/Template.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/frame/World.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/SceneReferences.h"
#include "engine/scene/Transform.h"

namespace Engine {

// Copies a tree in two goes: first the objects, then the fields, whose references may lead to any of them.
class SceneCopier {
 public:
  std::unique_ptr<SceneObject> CopyTree(const SceneObject& original) {
    auto copy = Make<SceneObject>();
    copy->SetName(original.GetName());
    copy->m_Tag = original.m_Tag;
    copy->m_Layer = original.m_Layer;
    copy->m_IsActiveSelf = original.m_IsActiveSelf;
    m_Context.Add(&original, copy.get());
    for (const auto& component : original.m_Components) {
      // Parts already marked as destroyed are left out, so they get no entry in the context
      // either.
      if (SceneObject::IsDestroyed(*component)) continue;
      // A new SceneObject makes its own Transform, so the original's transform is paired with that
      // one. Adding it like the others would give the copy two.
      Component& counterpart = component.get() == original.m_Transform
                                   ? *copy->m_Transform
                                   : copy->AddComponent(*component->GetClass());
      if (!component->IsEnabled()) counterpart.SetEnabled(false);
      m_Context.Add(component.get(), &counterpart);
      m_Components.emplace_back(component.get(), &counterpart);
    }
    for (const auto& child : original.m_Children) {
      if (SceneObject::IsDestroyed(*child)) continue;
      // The copy has no scene yet, so its objects stay inactive while the tree grows and no
      // activation callbacks run on half-copied parts.
      copy->Attach(CopyTree(*child));
    }
    return copy;
  }

  void CopyFields() const {
    for (auto [original, copy] : m_Components)
      for (const FieldInfo& field : original->GetClass()->GetFields())
        field.Copy(field, static_cast<const Object*>(original), static_cast<Object*>(copy), m_Context);
  }

  Object* CopyOf(const Object& original) const {
    return m_Context.Counterpart(const_cast<Object*>(&original));
  }

  const CopyContext& GetContext() const { return m_Context; }

 private:
  CopyContext m_Context;
  std::vector<std::pair<const Component*, Component*>> m_Components;
};

namespace {

SceneObject& CloneWith(SceneCopier& copier, const SceneObject& original, SceneObject* parent);

}  // namespace

SceneObject& Clone(const SceneObject& original, SceneObject* parent) {
  SceneCopier copier;
  return CloneWith(copier, original, parent);
}

Component& CloneComponent(const Component& original, SceneObject* parent) {
  SceneCopier copier;
  CloneWith(copier, original.GetSceneObject(), parent);
  return static_cast<Component&>(*copier.CopyOf(original));
}

// Makes the objects without copying their fields, as resolving needs just the pairs in the
// context. The copy is never attached to a scene and is freed on return; the result is the list of
// problems, empty for a template without scene references.
std::vector<std::string> TryCopy(const Template& original, SceneObject& sceneTop) {
  if (!original.GetSceneReferences()) return {};
  SceneCopier copier;
  std::unique_ptr<SceneObject> copy = copier.CopyTree(original.GetRoot());
  return original.GetSceneReferences()->Resolve(copier.GetContext(), sceneTop);
}

namespace {

// What is kept across scenes, such as a pool, makes its copies for the scene that asks.
void ResolveInScene(const SceneReferences& references, const CopyContext& copies, SceneObject* parent) {
  const Scene* scene = parent && !parent->IsKeptAcrossScenes() ? parent->GetScene() : nullptr;
  if (!scene) scene = &World::Current().GetSceneForNewObject();
  // The first root stands for the top of the scene when references are resolved. Without one the
  // error is logged, and the clone is still attached with those references unresolved.
  if (scene->GetRoots().empty()) return Log::Error(nullptr, "A copy refers to its scene, which is empty.");
  for (const std::string& problem : references.Resolve(copies, *scene->GetRoots().front()))
    Log::Error(nullptr, "{0}", problem);
}

SceneObject& CloneWith(SceneCopier& copier, const SceneObject& original, SceneObject* parent) {
  std::unique_ptr<SceneObject> copy = copier.CopyTree(original);
  SceneObject& result = *copy;
  // Runs after the whole tree exists, because a field of an early component may refer to an object
  // that is copied later.
  copier.CopyFields();
  const Template* source = Cast<Template>(const_cast<SceneObject&>(original).GetOwningAsset());
  if (source && source->GetSceneReferences())
    ResolveInScene(*source->GetSceneReferences(), copier.GetContext(), parent);
  result.SetName(original.GetName() + "(Clone)");
  // Attaching comes last, so that callbacks started by it see the final name, the copied fields
  // and the resolved references.
  SceneObject::AttachNew(std::move(copy), parent);
  return result;
}

}  // namespace
}  // namespace Engine
