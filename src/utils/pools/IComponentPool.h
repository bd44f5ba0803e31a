#pragma once

namespace KippoUtils {

class IComponentPool;

// A component that a component pool can hand out.
class IComponentPoolElement {
 public:
  virtual ~IComponentPoolElement() = default;

  virtual void OnDepool(IComponentPool& pool) = 0;
  virtual void OnRepool(IComponentPool& pool) = 0;
};

class IComponentPool {
 public:
  virtual ~IComponentPool() = default;

  // Hands out an element, or null when there is none.
  virtual IComponentPoolElement* Depool() = 0;
  // Takes it back; null does nothing.
  virtual void Repool(IComponentPoolElement* element) = 0;
  // An element that was handed out is gone for good.
  virtual void Cleanup(IComponentPoolElement& element) = 0;
};

}  // namespace KippoUtils
