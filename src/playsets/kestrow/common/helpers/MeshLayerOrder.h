#pragma once

#include "engine/drawing/Renderer.h"

namespace Kestrow {

// At its start, gives all meshes on its object and its active descendants one sorting layer and order.
class MeshLayerOrder final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnStart() override;

 private:
  Engine::SortingLayer m_SortingLayerName = Engine::SortingLayer::Default;
  int m_SortingOrder = 0;
};

}  // namespace Kestrow
