#pragma once

#include <vector>

#include "engine/scene/Lookup.h"

namespace KippoNavigation {
class SceneController;
class SceneTransition;
}  // namespace KippoNavigation

namespace KippoUtils::Depth {

class Layer;

// Spares the layers of a scene the work of packing themselves one by one while the scene is switched on or
// torn down: it builds their trees in one go when the scene comes to the screen. It belongs on an object of
// the scene, at or below the scene's controller; on the same object it comes after the controller, so that it
// stays inactive with a scene that is loaded ahead.
class LayerRootHelper final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // For playsets with many layers, while their content is switched on and off.
  static void OnProjectNavigatorWillActivateContent();
  static void OnProjectNavigatorDidDeactivateContent();

  void OnCreate() override;

 private:
  void OnSceneWillTransitionOut(KippoNavigation::SceneController* controller,
                                KippoNavigation::SceneTransition* transition);
  void OnSceneWillTransitionIn(KippoNavigation::SceneController* controller,
                               KippoNavigation::SceneTransition* transition);
  bool IsOwn(const KippoNavigation::SceneController* controller);

  // Unless they are set: the layer on the child "Layers" of the scene's top object.
  std::vector<Engine::Ref<Layer>> m_RootLayers;
  Engine::InParents<KippoNavigation::SceneController> m_SceneController{this};
};

}  // namespace KippoUtils::Depth
