// Every test draws the same random numbers each time it runs, alone or among others, so that one that fails
// can be repeated.

#include <gtest/gtest.h>

#include "engine/core/Random.h"

namespace {

class RepeatableChance final : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override { Engine::Random::SetSeed(1); }
};

const bool s_IsListening = [] {
  testing::UnitTest::GetInstance()->listeners().Append(new RepeatableChance);
  return true;
}();

}  // namespace
