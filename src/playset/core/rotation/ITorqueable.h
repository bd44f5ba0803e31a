#pragma once

namespace KippoPlayset::Core {

// Something that can be set turning. A torque acts once; a positive one turns anticlockwise.
class ITorqueable {
 public:
  virtual ~ITorqueable() = default;
  virtual void ApplyTorque(float torque) = 0;
};

}  // namespace KippoPlayset::Core
