/*
 * Checks the list shuffle by statistics and the vector rotation by one worked turn.
 */
#include <gtest/gtest.h>

#include <map>

#include "playsets/glimmet/utils/ListExtension.h"
#include "playsets/glimmet/utils/Vector2Extension.h"

using namespace Engine;
using namespace Glimmet::Utils;

TEST(GlimmetUtilsTest, ShufflesIntoEveryOrderAlike) {
  std::map<std::vector<int>, int> counts;
  for (int round = 0; round < 6000; ++round) {
    std::vector<int> list{1, 2, 3};
    ListExtension::Shuffle(list);
    ++counts[list];
  }
  EXPECT_EQ(counts.size(), 6u);
  // 6000 rounds over 3! = 6 orders make 1000 each; the standard deviation is about 29, so 90
  // leaves some three times that to chance.
  for (const auto& [order, count] : counts) EXPECT_NEAR(count, 1000, 90);
  std::vector<int> empty;
  ListExtension::Shuffle(empty);
  EXPECT_TRUE(empty.empty());
}

TEST(GlimmetUtilsTest, RotatesAgainstTheClock) {
  const Vector2 turned = Vector2Extension::Rotate({2, 1}, 90);
  EXPECT_NEAR(turned.X, -1, 1e-6);
  EXPECT_NEAR(turned.Y, 2, 1e-6);
}
