#include <memory>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/frame/World.h"
#include "engine/scene/SceneObject.h"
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
      if (SceneObject::IsDestroyed(*component)) continue;
      Component& counterpart = component.get() == original.m_Transform
                                   ? *copy->m_Transform
                                   : copy->AddComponent(*component->GetClass());
      if (!component->IsEnabled()) counterpart.SetEnabled(false);
      m_Context.Add(component.get(), &counterpart);
      m_Components.emplace_back(component.get(), &counterpart);
    }
    for (const auto& child : original.m_Children) {
      if (SceneObject::IsDestroyed(*child)) continue;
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

namespace {

SceneObject& CloneWith(SceneCopier& copier, const SceneObject& original, SceneObject* parent) {
  std::unique_ptr<SceneObject> copy = copier.CopyTree(original);
  SceneObject& result = *copy;
  copier.CopyFields();
  result.SetName(original.GetName() + "(Clone)");
  SceneObject::AttachNew(std::move(copy), parent);
  return result;
}

}  // namespace
}  // namespace Engine
