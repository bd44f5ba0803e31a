#pragma once

#include <string>
#include <vector>

#include "playset/core/sockets/SocketPart.h"

namespace Demo {

// Takes pieces from the inventory when the scene starts, and puts them into its socket, at its own place.
class FirstPieces final : public KippoPlayset::Sockets::SocketPart {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnStart() override;

 private:
  // Each stands on the one before.
  std::vector<std::string> m_SKUs;
};

}  // namespace Demo
