#pragma once

namespace KippoPlayset::Rigs {

// Moves a part of a rig, once in each step of its RigDriver.
class IPartDriver {
 public:
  virtual ~IPartDriver() = default;
  // Higher ones run first.
  virtual int GetDriverPriority() const = 0;
  virtual void UpdateDriver() = 0;
};

}  // namespace KippoPlayset::Rigs
