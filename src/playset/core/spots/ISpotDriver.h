#pragma once

namespace KippoPlayset::Spots {

// Moves the parts of a ride or a machine. It registers with the SpotManager in OnEnable, and does its work
// of every frame in UpdateDriver alone: after the rigs, before the pieces that are held or fall.
class ISpotDriver {
 public:
  virtual ~ISpotDriver() = default;
  // Higher ones step first.
  virtual int GetDriverPriority() const { return 0; }
  virtual void UpdateDriver() = 0;
};

}  // namespace KippoPlayset::Spots
