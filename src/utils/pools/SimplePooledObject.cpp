/*
 * Runs a timer whenever its object is enabled and gives the object to its pool when the time is
 * over. The move below the pool's inactive holder disables the object, which stops the timer, so
 * each hand-out starts a fresh one.
 */
#include "utils/pools/SimplePooledObject.h"

#include "engine/core/Fields.h"
#include "utils/pools/SceneObjectPool.h"

using namespace Engine;

namespace KippoUtils {

void SimplePooledObject::Declare(ClassBuilder& c) {
  c.Field("MaxDuration", &SimplePooledObject::m_MaxDuration);
}

void SimplePooledObject::SetSceneObjectPool(SceneObjectPool* pool) { m_SceneObjectPool = pool; }

void SimplePooledObject::Destroy() {
  // Without a pool the object simply stays.
  if (m_SceneObjectPool) m_SceneObjectPool->Destroy(GetSceneObject());
}

void SimplePooledObject::OnEnable() { StartTask(DestroyLater()); }
// The object may be handed out again before the time is over.
void SimplePooledObject::OnDisable() { StopAllTasks(); }

FrameTask SimplePooledObject::DestroyLater() {
  co_await Seconds(m_MaxDuration);
  Destroy();
}

}  // namespace KippoUtils

ENGINE_CLASS(KippoUtils::SimplePooledObject)
