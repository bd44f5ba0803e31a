#pragma once

namespace KippoUtils {

class SceneObjectPool;

// A component of an object that lives in a SceneObjectPool.
class IPooledObject {
 public:
  virtual ~IPooledObject() = default;

  // Called once, when the pool makes its object.
  virtual void SetSceneObjectPool(SceneObjectPool* pool) = 0;
  // Gives the object back to its pool.
  virtual void Destroy() = 0;
};

}  // namespace KippoUtils
