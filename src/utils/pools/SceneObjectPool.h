#pragma once

#include <span>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace KippoUtils {

// An object pool: makes objects once and hands them out again and again, so that nothing is made or destroyed
// while the child plays. Objects that are free lie, inactive, below a child of the pool; those that were
// handed out lie below the pool itself.
class SceneObjectPool final : public Engine::Component {
 public:
  // What to do when an object is wanted and none is free.
  enum class ExhaustBehaviour { Ignore = 0, UseOldest = 1, Grow = 2 };

  // A new pool below the parent, with copies of the template, or of several templates mixed at random.
  // Null, and an error in the log, without any template. Throws without a parent.
  static SceneObjectPool* Create(Engine::SceneObject* templateObject, int poolSize,
                                 Engine::SceneObject* parent);
  static SceneObjectPool* Create(std::span<Engine::SceneObject* const> templates, int poolSize,
                                 Engine::SceneObject* parent);

  ExhaustBehaviour GetExhaustionBehaviour() const { return m_ExhaustionBehaviour; }
  void SetExhaustionBehaviour(ExhaustBehaviour behaviour) { m_ExhaustionBehaviour = behaviour; }
  // Gives each object a random size, between the two numbers, when it is handed out.
  bool GetApplyRandomScaling() const { return m_ApplyRandomScaling; }
  void SetApplyRandomScaling(bool applyRandomScaling) { m_ApplyRandomScaling = applyRandomScaling; }
  Engine::Vector2 GetScaleRange() const { return m_ScaleRange; }
  void SetScaleRange(Engine::Vector2 range) { m_ScaleRange = range; }
  // All objects, free ones and others.
  int GetPoolSize() const { return m_PoolSize; }

  // Hands out an object at a place in the scene, or null when there is none.
  Engine::SceneObject* Spawn(Engine::Vector3 position);
  Engine::SceneObject* Spawn(Engine::Vector3 position, Engine::Vector3 eulerAngles);
  // Takes an object back.
  void Destroy(Engine::SceneObject& object);
  void DestroyAll() { SetActiveCount(0); }
  // Hands objects out at the origin, or takes the newest back, until so many are out.
  void SetActiveCount(int count);
  int GetActiveCount() const { return static_cast<int>(GetActivePool().size()); }
  // One that was handed out, counted from the oldest, or null.
  Engine::Transform* GetActiveAt(int index) const;

 private:
  void Initialize(std::span<Engine::SceneObject* const> templates, int poolSize);
  void AddTemplateToPool(const Engine::SceneObject& original, int id);
  void Grow();
  Engine::SceneObject* FindFree() const;
  // Without those that somebody else destroyed.
  std::vector<Engine::Ref<Engine::SceneObject>>& GetActivePool() const;

  ExhaustBehaviour m_ExhaustionBehaviour = ExhaustBehaviour::UseOldest;
  bool m_ApplyRandomScaling = false;
  Engine::Vector2 m_ScaleRange{1, 1};
  int m_PoolSize = 0;
  mutable std::vector<Engine::Ref<Engine::SceneObject>> m_ActivePool;
  Engine::Ref<Engine::SceneObject> m_InactivePool;
};

}  // namespace KippoUtils
