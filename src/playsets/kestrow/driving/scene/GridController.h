#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/drawing/Material.h"
#include "engine/scene/Component.h"

namespace Kestrow::Driving {

// Puts a thin upright line every half unit from x = 0 to 1000: on an empty road, they show how it moves.
class GridController final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnStart() override;

 private:
  Engine::AssetHandle<Engine::Material> m_Material;
};

}  // namespace Kestrow::Driving
