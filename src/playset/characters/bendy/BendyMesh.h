#pragma once

#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/Component.h"

namespace KippoPlayset::Effects::Bendy {

// Curves a picture that is drawn with materials/bendy.yaml. With another material it stays straight, though
// its dock still bends.
class BendyMesh final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Degrees for each unit of its own height.
  float GetBendAmount() const { return m_BendAmount; }
  void SetBendAmount(float amount);

 private:
  Engine::Ref<Engine::MeshRenderer> m_Renderer;
  float m_BendAmount = 0;
};

}  // namespace KippoPlayset::Effects::Bendy
