#pragma once

#include <functional>
#include <memory>

namespace Engine {

// Work on another thread. It must not touch engine objects; what it needs it holds itself, since it may
// outlive whoever started it. Jobs that have not begun when the app ends never do, and the others hold up its
// end: what may take longer than a moment calls ThrowIfAppEnds now and then.
class BackgroundJob {
 public:
  static std::shared_ptr<BackgroundJob> Start(std::function<void()> work);
  // Leaves the work with an exception of its own once the app ends.
  static void ThrowIfAppEnds();

  bool IsDone() const;
  void Wait() const;

 private:
  struct Pool;
  struct State;
  std::shared_ptr<State> m_State;
};

}  // namespace Engine
