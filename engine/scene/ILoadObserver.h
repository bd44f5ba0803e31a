#pragma once

namespace Engine {

// For a component that completes its object from its fields, and whose work others must find before the
// object was ever active.
class ILoadObserver {
 public:
  virtual ~ILoadObserver() = default;
  // Once, when all fields of its scene or template are read, before any callback. Copies are not told: they
  // get what was made here with the tree and the declared fields.
  virtual void OnLoaded() = 0;
};

}  // namespace Engine
