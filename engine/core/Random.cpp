#include "engine/core/Random.h"

#include <random>

namespace Engine::Random {
namespace {

std::mt19937& Generator() {
  static std::mt19937 generator(std::random_device{}());
  return generator;
}

}  // namespace

// 24 bits are what a float holds, so the result never rounds up to 1.
float Value() { return static_cast<float>(Generator()() >> 8) * 0x1p-24f; }

float Range(float from, float to) { return from + (to - from) * Value(); }

int Range(int first, int last) {
  return last > first ? std::uniform_int_distribution<int>(first, last - 1)(Generator()) : first;
}

void SetSeed(uint32_t seed) { Generator().seed(seed); }

}  // namespace Engine::Random
