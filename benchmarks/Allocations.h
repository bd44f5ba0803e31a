#pragma once

#include <cstddef>

// How often memory was taken from the heap so far, by anyone.
size_t GetAllocationCount();
