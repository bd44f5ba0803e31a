#pragma once

#include <memory>

namespace Engine {

// Gives the calling thread an alternate stack for signal handlers, for as long as it lives. Without one, no
// handler could run after a stack overflow.
class SignalStack {
 public:
  SignalStack();
  ~SignalStack();

 private:
  // Null when the thread had one already.
  std::unique_ptr<char[]> m_Memory;
};

}  // namespace Engine
