#pragma once

#include <cstdint>

// Random numbers, all uniformly distributed. Main thread only.
namespace Engine::Random {

// From 0 up to, not including, 1.
float Value();
// Between the two.
float Range(float from, float to);
// One of the whole numbers from the first up to, not including, the last; the first when there are none.
int Range(int first, int last);

// What comes next is the same after the same seed. Without a call, every start of the app differs.
void SetSeed(uint32_t seed);

}  // namespace Engine::Random
