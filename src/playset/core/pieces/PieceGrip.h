#pragma once

#include "engine/drawing/MeshRenderer.h"
#include "touch/TouchArea.h"

namespace KippoPlayset::Pieces {

// Fits the TouchArea on its object to a piece's picture, and moves the object to the picture's middle, which
// is then what slides under the finger. Unlike an area that follows its renderers, it leaves out the riders,
// and holds still while the picture bounces.
class PieceGrip final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnCreate() override;

 private:
  // Drawn in the space of the piece's own object. Without a mesh the area stays as it is.
  Engine::Ref<Engine::MeshRenderer> m_Picture;
  // Half the size of the smallest target for a small finger.
  float m_MinExtent = 0.8f;
};

}  // namespace KippoPlayset::Pieces
