#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Lookup.h"

namespace Kestrow::Driving {

// An object pool whose items are the children of its own, inactive, object: an item is switched on by being
// taken out, and off by being put back. One always stays behind to be copied, so it needs at least one. It
// never shrinks.
class ChildPool : public Engine::Component {
 public:
  // The item lies below the parent, at this point of the scene.
  template <class Item>
  Item& Depool(Engine::SceneObject& parent, Engine::Vector3 position) {
    return Engine::Require<Item>(DepoolObject(parent, position));
  }
  void Repool(Engine::Component& item);

  void OnCreate() override { GetSceneObject().SetActive(false); }

 private:
  Engine::SceneObject& DepoolObject(Engine::SceneObject& parent, Engine::Vector3 position);
};

}  // namespace Kestrow::Driving
