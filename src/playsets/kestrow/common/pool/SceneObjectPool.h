#pragma once

#include "engine/assets/AssetHandle.h"
#include "utils/pools/SceneObjectPool.h"
#include "utils/pools/SimplePooledObject.h"

namespace Kestrow::PitStop::Wash {

// Splashes, drops and bubbles come from the app's object pool. Templates say KippoUtils.SimplePooledObject.
using KippoUtils::IPooledObject;
using KippoUtils::SceneObjectPool;
using KippoUtils::SimplePooledObject;

// A pool that takes back its oldest object when it runs out, and gives each a size from the range when it is
// handed out. Templates that are none are left out. Null, and an error in the log, without any.
SceneObjectPool* CreatePool(std::span<const Engine::AssetHandle<Engine::SceneObject>> templates, int poolSize,
                            Engine::SceneObject& parent, Engine::Vector2 scaleRange = {1, 1});

// Takes an effect from the pool, if there is one, and starts its particles anew.
void PlayEffect(SceneObjectPool& pool, Engine::Vector3 position);

}  // namespace Kestrow::PitStop::Wash
