/*
 * Measures memory from two sources: the allocator's counters for the heap and the kernel's for the
 * whole process.
 */
#include "engine/device/MemoryUse.h"

#include <malloc.h>
#include <unistd.h>

#include <fstream>

#ifdef __SANITIZE_ADDRESS__
// The sanitizer has a heap of its own.
extern "C" size_t __sanitizer_get_current_allocated_bytes();
#endif

namespace Engine {

MemoryUse MemoryUse::Measure() {
#ifdef __SANITIZE_ADDRESS__
  const size_t bytes = __sanitizer_get_current_allocated_bytes();
  MemoryUse use{bytes, bytes, bytes};
#else
  // Blocks mapped one by one are in hblkhd only, hence the sums.
  const struct mallinfo2 heap = mallinfo2();
  MemoryUse use{heap.uordblks + heap.hblkhd, heap.arena + heap.hblkhd, heap.uordblks};
#endif
  // Both numbers count pages.
  std::ifstream("/proc/self/statm") >> use.AddressSpace >> use.Resident;
  const auto page = static_cast<size_t>(getpagesize());
  use.AddressSpace *= page;
  use.Resident *= page;
  return use;
}

}  // namespace Engine
