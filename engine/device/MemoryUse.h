#pragma once

#include <cstddef>

namespace Engine {

// The app's memory, in bytes.
struct MemoryUse {
  static MemoryUse Measure();

  // What the allocator has handed out, and what it has taken from the system for that.
  size_t Allocated = 0, Reserved = 0;
  // Allocated, without the large blocks that are mapped one by one.
  size_t UsedHeap = 0;
  // Of the whole process, with code and libraries.
  size_t AddressSpace = 0, Resident = 0;
};

}  // namespace Engine
