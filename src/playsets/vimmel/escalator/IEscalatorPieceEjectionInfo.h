#pragma once

#include "playset/core/sockets/Socket.h"

namespace Vimmel::Spots {

// How an escalator throws its riders off.
class IEscalatorPieceEjectionInfo {
 public:
  virtual ~IEscalatorPieceEjectionInfo() = default;
  virtual KippoPlayset::Sockets::Socket* GetEjectionDestination() const = 0;
  // The upward speed, and the share of it by which two throws can differ.
  virtual float GetEjectionForce() const = 0;
  virtual float GetEjectionForceRandomness() const = 0;
};

}  // namespace Vimmel::Spots
