/*
 * Runs one task at a time, which loads the listed resources and then either has the navigator load
 * the scene or fades over to it. Both entry points keep that task in m_PreloadTask.
 */
#include "playsets/kestrow/common/core/PreloadingSceneController.h"

#include "content/resources/ResourceReferenceLoader.h"
#include "engine/core/Fields.h"
#include "navigation/SceneNavigator.h"

using namespace Engine;
using KippoNavigation::LoadingIndicator;

namespace Kestrow::Core {

void PreloadingSceneController::Declare(ClassBuilder& c) {
  c.Field("HackPreloadResources", &PreloadingSceneController::m_HackPreloadResources);
}

void PreloadingSceneController::Preload(const SceneReference& scene) {
  // While a task runs, another request is dropped, even one for a different scene.
  if (!m_PreloadTask.IsRunning()) m_PreloadTask = StartTask(PreloadHackAsync(scene, false, {}));
}

TaskHandle PreloadingSceneController::NavigateWhenLoaded(const SceneReference& scene,
                                                         AssetHandle<LoadingIndicator> loadingIndicator) {
  // A running preload would not navigate, so a task that does takes its place and goes through the
  // list from the start.
  StopTask(m_PreloadTask);
  return m_PreloadTask = StartTask(PreloadHackAsync(scene, true, std::move(loadingIndicator)));
}

// The arguments are taken by value, because the coroutine can outlive what the caller's references
// point to.
FrameTask PreloadingSceneController::PreloadHackAsync(SceneReference scene, bool navigate,
                                                      AssetHandle<LoadingIndicator> loadingIndicator) {
  for (const auto& reference : m_HackPreloadResources) {
    auto request = KippoCore::Resources::ResourceReferenceLoader::LoadAsync<Asset>(reference.Get());
    co_await Until(*request);
  }
  // Once m_IsLeaving is true it stays so, even if a later attempt is refused.
  if (navigate)
    m_IsLeaving |= NavigateToScene(scene, loadingIndicator.Get());
  else if (auto* navigator = KippoNavigation::SceneNavigator::GetInstance())
    navigator->LoadScene(scene);
}

}  // namespace Kestrow::Core
