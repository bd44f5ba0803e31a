/*
 * Look-up interface of what can tell its mass.
 */
#pragma once

namespace KippoPlayset::Core {

class IMass {
 public:
  virtual ~IMass() = default;
  virtual float GetMass() const = 0;
};

}  // namespace KippoPlayset::Core
