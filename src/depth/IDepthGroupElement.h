#pragma once

namespace Engine {
class Transform;
}

namespace KippoUtils {

class DepthGroup;

// What a DepthGroup can hold.
class IDepthGroupElement {
 public:
  virtual ~IDepthGroupElement() = default;
  // The group that it belongs to, or null. Only groups set it.
  virtual DepthGroup* GetDepthGroup() const = 0;
  virtual void SetDepthGroup(DepthGroup* group) = 0;
  virtual Engine::Transform& GetTransform() const = 0;
};

}  // namespace KippoUtils
