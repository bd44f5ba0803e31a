// `check journey-gone` holds when nothing of the journey is left: no scene, shown or preloaded, and no fade.

#include "engine/app/play/PlayFunction.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "navigation/FadeTransition.h"

using namespace Engine;

namespace Kestrow::PitStop {
namespace {

const PlayFunction s_JourneyGone("journey-gone", [](PlayFunction::Arguments) -> std::string {
  for (const auto& scene : Scenes::All())
    if (scene->GetPath().find("scenes/kestrow/") != std::string::npos)
      return scene->GetPath() + " is still there";
  return FindComponent<KippoNavigation::FadeTransition>() ? "a fade is still there" : "";
});

}  // namespace
}  // namespace Kestrow::PitStop
