#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "engine/scene/ILoadObserver.h"

namespace Kestrow::Terrain {

// Lays the edge collider of its object along the curve on it or above; one with three points or more is left
// as it is. That is baked when the template is loaded. One that code adds does it at its start, and warns.
class TileCollider final : public Engine::Component, public virtual Engine::ILoadObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnLoaded() override;
  void OnStart() override;

 private:
  bool HasPoints() const;
  void Regenerate();

  // Points for each unit.
  float m_Resolution = 1;
  // Of the curve's parameter.
  Engine::Vector2 m_Range{0, 1};
};

}  // namespace Kestrow::Terrain
