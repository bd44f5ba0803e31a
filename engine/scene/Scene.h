#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Object.h"

namespace Engine {

class SceneObject;

// A loaded scene: the top objects of a tree of its own. Several scenes live side by side; one is active and
// takes the new objects. A scene that came from a file has one root, and ends with it.
class Scene final : public Object {
 public:
  Scene();
  ~Scene() override;

  // The asset path that it was loaded from; empty for a scene made at run time.
  const std::string& GetPath() const { return m_Path; }
  void SetPath(std::string path) { m_Path = std::move(path); }
  // Its number among the scenes built into the app; -1 when it came from a bundle or was made at run time.
  int GetBuildIndex() const { return m_BuildIndex; }
  void SetBuildIndex(int index) { m_BuildIndex = index; }
  // Game time since it was loaded or made, in seconds.
  float GetAge() const;

  const std::vector<std::unique_ptr<SceneObject>>& GetRoots() const { return m_Roots; }
  // Puts a finished tree into the scene and activates it. With isMain, the scene ends when this root is
  // destroyed.
  SceneObject& AddRoot(std::unique_ptr<SceneObject> root, bool isMain = false);

 private:
  friend class DestroyQueue;
  friend class SceneObject;

  std::string m_Path;
  int m_BuildIndex = -1;
  double m_LoadTime = 0;
  Ref<SceneObject> m_MainRoot;
  std::vector<std::unique_ptr<SceneObject>> m_Roots;
};

// The scenes of the running world.
namespace Scenes {

const std::vector<std::unique_ptr<Scene>>& All();
Scene& GetActive();
void SetActive(Scene& scene);
Scene& Create(std::string name);
// Destroys the scene with all that is in it, at the end of the frame. The active scene hands over to another
// one.
void Close(Scene& scene);

}  // namespace Scenes
}  // namespace Engine
