#pragma once

#include "playset/characters/rigs/IAnchor.h"
#include "playset/core/rotation/Rotatable.h"
#include "playset/core/scaling/Stretchable.h"
#include "playset/core/sockets/SocketPart.h"

namespace KippoPlayset::Pieces {

// A socket on a character's part. It turns with the dock of the anchor on its object, and what is stacked on
// it makes the part heavier and its lever longer, so that it sways more slowly.
class RiggedSocket final : public Sockets::SocketPart {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnAnchor(Rigs::IAnchor& anchor);
  void OnContentChange();

  // Each may be left out.
  Engine::Ref<Core::Rotatable> m_Rotatable;
  Engine::Ref<Core::Stretchable> m_Stretchable;
  // Those of the unladen part; lazy, where they are 0.
  float m_RotatableLength = 0, m_RotatableMass = 0, m_StretchableMass = 0;
};

}  // namespace KippoPlayset::Pieces
