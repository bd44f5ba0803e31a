/*
 * Moves a stock of copies between two parents: the inactive holder, where an object counts as
 * free, and the pool itself, where it is in use. Create builds the holder and fills it; Spawn
 * takes a child from there and Destroy puts it back. m_ActivePool lists the objects in use from
 * the oldest to the newest, and GetActivePool drops dead entries before the list is read.
 */
#include "utils/pools/SceneObjectPool.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "utils/pools/IPooledObject.h"

using namespace Engine;

namespace KippoUtils {

SceneObjectPool* SceneObjectPool::Create(SceneObject* templateObject, int poolSize, SceneObject* parent) {
  // A null template becomes an empty span and so ends in the error branch below. The span points
  // at the parameter, which lasts long enough because the copies are made before the call returns.
  return Create(std::span(&templateObject, templateObject ? 1 : 0), poolSize, parent);
}

SceneObjectPool* SceneObjectPool::Create(std::span<SceneObject* const> templates, int poolSize,
                                         SceneObject* parent) {
  if (!parent) throw std::invalid_argument("Could not create SceneObjectPool: parent cannot be null");
  if (templates.empty()) {
    Log::Error(parent, "Failed to create {0}: No template", ClassInfo::Of<SceneObjectPool>().GetFullName());
    return nullptr;
  }
  const std::string& name = templates[0]->GetName();
  SceneObject& object = SceneObject::Create(
      templates.size() == 1 ? Format("Pool - {0}", name)
                            : Format("Random Pool - {0} (+{1} more)", name, templates.size() - 1),
      parent);
  SceneObjectPool& pool = object.AddComponent<SceneObjectPool>();
  pool.Initialize(templates, poolSize);
  return &pool;
}

void SceneObjectPool::Initialize(std::span<SceneObject* const> templates, int poolSize) {
  m_PoolSize = std::max(poolSize, 0);
  m_InactivePool = &SceneObject::Create("Inactive Pool", &GetSceneObject());
  // Switched off before the first copy is made, so that copies start out inactive and know their
  // pool before they are first enabled.
  m_InactivePool->SetActive(false);
  for (int id = 0; id < m_PoolSize; ++id)
    AddTemplateToPool(*templates[static_cast<size_t>(Random::Range(0, static_cast<int>(templates.size())))],
                      id);
}

void SceneObjectPool::AddTemplateToPool(const SceneObject& original, int id) {
  SceneObject& copy = Clone(original, m_InactivePool.Get());
  const std::string& name = original.GetName();
  // Grow copies an object that is already pooled, so the old suffix is cut first: "Bolt (Pooled)
  // #001" leads to "Bolt (Pooled) #003", not to a name with two suffixes.
  copy.SetName(Format("{0} (Pooled) #{1:D3}", name.substr(0, name.find(" (Pooled)")), id));
  for (IPooledObject* pooled : copy.GetComponentsInChildren<IPooledObject>(true))
    pooled->SetSceneObjectPool(this);
}

SceneObject* SceneObjectPool::Spawn(Vector3 position) {
  if (!FindFree()) {
    if (m_ExhaustionBehaviour == ExhaustBehaviour::Grow)
      Grow();
    else if (m_ExhaustionBehaviour == ExhaustBehaviour::UseOldest && !GetActivePool().empty())
      Destroy(*m_ActivePool.front());
  }
  // Searched again, since Grow or Destroy may just have filled the holder. With Ignore, or with
  // nothing in use, it is still empty and the caller gets null.
  SceneObject* object = FindFree();
  if (!object) return nullptr;
  object->SetParent(&GetSceneObject(), SceneObject::Keep::Local);
  object->GetTransform().SetPosition(position);
  m_ActivePool.push_back(object);
  // Replaces the scale that the template had, rather than multiplying it.
  if (m_ApplyRandomScaling)
    object->GetTransform().SetLocalScale(Vector3::One() * Random::Range(m_ScaleRange.X, m_ScaleRange.Y));
  return object;
}

SceneObject* SceneObjectPool::Spawn(Vector3 position, Vector3 eulerAngles) {
  SceneObject* object = Spawn(position);
  if (object) object->GetTransform().SetAngles(eulerAngles);
  return object;
}

void SceneObjectPool::Grow() {
  // The new one is like one of those that are out.
  int count = GetActiveCount();
  // With nothing in use there is nothing to copy, so an empty pool cannot grow.
  if (count == 0) return;
  AddTemplateToPool(*m_ActivePool[static_cast<size_t>(Random::Range(0, count))], m_PoolSize);
  ++m_PoolSize;
}

SceneObject* SceneObjectPool::FindFree() const {
  if (!m_InactivePool) return nullptr;
  for (size_t i = m_InactivePool->GetChildCount(); i > 0; --i)
    if (SceneObject& child = m_InactivePool->GetChild(i - 1); !child.IsBeingDestroyed()) return &child;
  return nullptr;
}

void SceneObjectPool::Destroy(SceneObject& object) {
  // The others keep their order, so the front stays the oldest.
  std::erase(m_ActivePool, &object);
  if (!m_InactivePool) return;
  // The holder lies where the pool lies, so that nothing changes but the parent.
  bool isHere = object.GetParent() == &GetSceneObject();
  object.SetParent(m_InactivePool.Get(), isHere ? SceneObject::Keep::Local : SceneObject::Keep::Scene);
}

// Stays within the present size and never grows the pool. The FindFree test ends the first loop
// when objects were lost: with 5 counted and 1 destroyed elsewhere it stops at 4, where Spawn with
// UseOldest would recycle forever.
void SceneObjectPool::SetActiveCount(int count) {
  count = std::clamp(count, 0, m_PoolSize);
  // Some may be missing because somebody else destroyed them.
  while (GetActiveCount() < count && FindFree()) Spawn({});
  while (GetActiveCount() > count) Destroy(*m_ActivePool.back());
}

Transform* SceneObjectPool::GetActiveAt(int index) const {
  if (index < 0 || index >= GetActiveCount()) return nullptr;
  return &m_ActivePool[static_cast<size_t>(index)]->GetTransform();
}

std::vector<Ref<SceneObject>>& SceneObjectPool::GetActivePool() const {
  std::erase_if(m_ActivePool,
                [](const Ref<SceneObject>& object) { return !object || object->IsBeingDestroyed(); });
  return m_ActivePool;
}

}  // namespace KippoUtils

ENGINE_CLASS(KippoUtils::SceneObjectPool)
