#pragma once

#include "playset/core/pieces/IPieceTaker.h"
#include "playset/core/snapping/FingerArea.h"

namespace KippoPlayset::Spots {

// Where a child sees the machine into whose Mouth pieces go. It is there only for those that the machine
// takes: a coin let go on its face is paid, and an animal that is put down in front of it stays there. What a
// child gives to a character who stands before the machine is not for the machine.
class MouthArea final : public Sockets::FingerArea {
 public:
  static void Declare(Engine::ClassBuilder& c);
  bool IsFor(const Sockets::ISocketable& piece, Engine::Vector2 finger) const override;

 private:
  bool IsBehindCharacter(Engine::Vector2 point) const;

  Engine::InParents<Pieces::IPieceTaker> m_Machine{this};
};

}  // namespace KippoPlayset::Spots
