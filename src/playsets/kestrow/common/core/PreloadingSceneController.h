#pragma once

#include "content/resources/ResourceReference.h"
#include "content/scenes/SceneReference.h"
#include "navigation/LoadingIndicator.h"
#include "playsets/kestrow/common/core/SceneController.h"

namespace Kestrow::Core {

// Base of the scenes that load the next one while the child plays: the garage and the pit stops.
class PreloadingSceneController : public SceneController {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Whether the navigator has agreed to go.
  bool IsLeaving() const { return m_IsLeaving; }

 protected:
  // Loads the resources and then the scene, unless that is under way.
  void Preload(const SceneReference& scene);
  // Fades over once the resources are there, which ends the task. Asking twice does no harm.
  Engine::TaskHandle NavigateWhenLoaded(
      const SceneReference& scene,
      Engine::AssetHandle<KippoNavigation::LoadingIndicator> loadingIndicator = {});

 private:
  Engine::FrameTask PreloadHackAsync(SceneReference scene, bool navigate,
                                     Engine::AssetHandle<KippoNavigation::LoadingIndicator> loadingIndicator);

  // Loaded one after the other before the next scene is.
  std::vector<Engine::AssetHandle<KippoCore::Resources::ResourceReference>> m_HackPreloadResources;
  Engine::TaskHandle m_PreloadTask;
  bool m_IsLeaving = false;
};

}  // namespace Kestrow::Core
