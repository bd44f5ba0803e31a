#pragma once

#include "engine/drawing/Mesh.h"
#include "engine/scene/Component.h"

namespace Glimmet::Spots::Flag {

// Gives the renderer on its object a strip of quads of one colour, from its origin to the right. Each quad
// has the height of its left edge.
class FlagMeshGenerator final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void OnDestroy() override;

 private:
  Engine::Color m_Color;
  float m_StartHeight = 1, m_EndHeight = 1, m_Width = 1;
  // The number of quads.
  int m_SamplingRate = 16;
  Engine::AssetHandle<Engine::Mesh> m_Mesh;
};

}  // namespace Glimmet::Spots::Flag
