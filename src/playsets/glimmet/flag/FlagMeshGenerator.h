#pragma once

#include "engine/drawing/Mesh.h"
#include "engine/scene/Component.h"

namespace Glimmet::Spots::Flag {

// Gives the renderer on its object a strip of quads of one colour, from its origin to the right. Each quad
// has the height of its left edge. After a change of size call UpdateVertices and UpdateMesh.
class FlagMeshGenerator final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  float GetWidth() const { return m_Width; }
  void SetWidth(float width) { m_Width = width; }
  float GetStartHeight() const { return m_StartHeight; }
  void SetStartHeight(float height) { m_StartHeight = height; }
  float GetEndHeight() const { return m_EndHeight; }
  void SetEndHeight(float height) { m_EndHeight = height; }
  void UpdateVertices();
  void UpdateMesh();

  void OnEnable() override;
  void OnDestroy() override;

 private:
  Engine::Color m_Color;
  float m_StartHeight = 1, m_EndHeight = 1, m_Width = 1;
  // The number of quads.
  int m_SamplingRate = 16;
  std::vector<Engine::Vector3> m_Vertices;
  Engine::AssetHandle<Engine::Mesh> m_Mesh;
};

}  // namespace Glimmet::Spots::Flag
