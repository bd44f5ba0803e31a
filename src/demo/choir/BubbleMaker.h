#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/assets/Template.h"
#include "engine/scene/Component.h"

namespace Demo {

// Lets a bubble rise from every touch that hits no collider, so that a tap does something everywhere.
class BubbleMaker final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnFrame() override;

 private:
  Engine::AssetHandle<Engine::Template> m_Bubble;
};

}  // namespace Demo
