#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace Kestrow::Driving::Bathtub {

// Rocks and bobs a little about the place where it starts.
class BathtubFoam final : public Engine::Component {
 public:
  void OnStart() override;
  void OnFrame() override;

 private:
  Engine::Vector3 m_Anchor;
};

}  // namespace Kestrow::Driving::Bathtub
