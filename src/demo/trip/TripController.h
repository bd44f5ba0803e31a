#pragma once

#include "engine/assets/AssetHandle.h"
#include "navigation/LoadingIndicator.h"
#include "navigation/SceneController.h"

namespace Demo {

// One stop of a round trip: a tap leads on to the next scene.
class TripController final : public KippoNavigation::SceneController {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnFrame() override;

 private:
  KippoCore::Scenes::SceneReference m_Next;
  // Shown while the next scene is loaded.
  Engine::AssetHandle<KippoNavigation::LoadingIndicator> m_Indicator;
};

}  // namespace Demo
