#pragma once

#include "engine/app/play/IPlayGuide.h"

namespace KippoApp {

// Tells plays and the monkey about touch areas, sockets and the navigators.
class PlayGuide final : public virtual Engine::IPlayGuide {
 public:
  bool OpenLater(std::string_view scene) override;
  bool IsReady() override;
  std::vector<Target> GetTargets() override;
  std::vector<Engine::SceneObject*> FindTouched(Engine::Vector2 point) override;
  std::vector<Engine::SceneObject*> GetDestinations() override;
};

}  // namespace KippoApp
