/*
 * Registers 128 KiB as the calling thread's signal stack, unless it has one already. Construct and
 * destroy it on the same thread, because sigaltstack affects only its caller.
 */
#include "engine/threads/SignalStack.h"

#include <signal.h>

namespace Engine {

SignalStack::SignalStack() {
  constexpr size_t Size = 128 << 10;
  stack_t stack{};
  if (sigaltstack(nullptr, &stack) != 0 || !(stack.ss_flags & SS_DISABLE)) return;
  m_Memory = std::make_unique_for_overwrite<char[]>(Size);
  stack = {.ss_sp = m_Memory.get(), .ss_flags = 0, .ss_size = Size};
  sigaltstack(&stack, nullptr);
}

SignalStack::~SignalStack() {
  const stack_t none{.ss_sp = nullptr, .ss_flags = SS_DISABLE, .ss_size = 0};
  // Must come before m_Memory is freed, which happens after this body.
  if (m_Memory) sigaltstack(&none, nullptr);
}

}  // namespace Engine
