#pragma once

#include <span>

#include "touch/Touch.h"

namespace KippoTouch {

// Sees together all touches of a phase that no single-touch observer kept for itself. A plain class that
// observes touches derives from Engine::Referable as well.
class IMultiTouchObserver {
 public:
  virtual ~IMultiTouchObserver() = default;
  virtual void OnTouchesBegan(std::span<Touch* const> touches) = 0;
  // Those that moved and those that rest, in two calls.
  virtual void OnTouchesMoved(std::span<Touch* const> touches) = 0;
  virtual void OnTouchesEnded(std::span<Touch* const> touches) = 0;
  virtual void OnTouchesCancelled(std::span<Touch* const> touches) = 0;
};

}  // namespace KippoTouch
