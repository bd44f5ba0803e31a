/*
 * Lends out the children of its object by moving them below another parent, and takes them back
 * the same way.
 */
#include "playsets/kestrow/driving/extras/ChildPool.h"

#include "engine/scene/Transform.h"

using namespace Engine;

namespace Kestrow::Driving {

SceneObject& ChildPool::DepoolObject(SceneObject& parent, Vector3 position) {
  SceneObject& pool = GetSceneObject();
  SceneObject& item = pool.GetChild(0);
  // The last child is cloned before it leaves, so that the next call still finds a child 0.
  if (pool.GetChildCount() < 2) Clone(item, &pool).SetName(item.GetName());
  item.SetParent(&parent, SceneObject::Keep::Local);
  // This has to follow the move, which keeps the local position and so shifts the item in the
  // scene.
  item.GetTransform().SetPosition(position);
  return item;
}

void ChildPool::Repool(Component& item) {
  item.GetSceneObject().SetParent(&GetSceneObject(), SceneObject::Keep::Local);
}

}  // namespace Kestrow::Driving
