/*
 * Replaces the program's global operator new and delete with malloc and free, adding one to an
 * atomic count for each request, even a failed one.
 */
#include "benchmarks/Allocations.h"

#include <atomic>
#include <cstdlib>
#include <new>

namespace {
std::atomic<size_t> s_Count{0};
}

size_t GetAllocationCount() { return s_Count; }

[[gnu::noinline]] void* operator new(size_t size) {
  ++s_Count;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }
