#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/frame/FrameTask.h"
#include "engine/scene/Scene.h"

namespace Engine {

// A scene that is being loaded beside those that are there. It reads as done only after the creation
// callbacks of the new scene have run. Wait for it with Until.
class SceneLoad : public Awaitable {
 public:
  virtual float GetProgress() const = 0;
  // The loaded scene; null until it is done, when it failed, and once the scene has ended.
  virtual Scene* GetScene() = 0;
  // Empty when all went well. A failure is logged as well.
  virtual const std::string& GetError() const = 0;
};

namespace Scenes {

// Loads a scene by its path, as the built-in scene list or an open bundle names it ("scenes/title"). The same
// scene may be loaded again while it is there.
std::shared_ptr<SceneLoad> LoadAsync(std::string_view path);

}  // namespace Scenes
}  // namespace Engine
