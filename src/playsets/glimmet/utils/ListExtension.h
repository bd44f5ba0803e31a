#pragma once

#include <utility>
#include <vector>

#include "engine/core/Random.h"

namespace Glimmet::Utils::ListExtension {

// Every order is equally likely. It draws from the engine's random numbers, so that a play without a window
// repeats.
template <class T>
void Shuffle(std::vector<T>& list) {
  for (size_t count = list.size(); count > 1; --count)
    std::swap(list[static_cast<size_t>(Engine::Random::Range(0, static_cast<int>(count)))], list[count - 1]);
}

}  // namespace Glimmet::Utils::ListExtension
