/*
 * Checks a shuffled list of the numbers from 0 up to a count, with a current place in it. Numbers
 * up to the place count as used in this pass and those after it as still to come. The tests walk
 * through whole passes, read stored state back, and resize the list. Resizing must keep the
 * current number where it can, whatever happens around it.
 */
#include "utils/math/RandomArrayIndex.h"

#include <gmock/gmock.h>

#include <set>

using KippoUtils::RandomArrayIndex;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Mode = RandomArrayIndex::ResizeExtrasMode;

// Builds an exact order and place from stored state, so a test needn't depend on the shuffle.
RandomArrayIndex Make(std::vector<int> indices, int current) {
  return RandomArrayIndex::FromJson({current, std::move(indices)});
}

TEST(RandomArrayIndexTest, EveryPassHoldsEachOnceAndNoneComesTwiceInARow) {
  for (int count : {1, 2, 5}) {
    RandomArrayIndex index(count);
    // Kept outside the passes, so the step from one pass to the next is checked for a repeat as
    // well.
    int last = -1;
    for (int pass = 0; pass < 200; ++pass) {
      std::set<int> seen;
      for (int i = 0; i < count; ++i) {
        int next = index.Advance();
        // With a single number a repeat can't be avoided.
        if (count > 1) {
          EXPECT_NE(next, last);
        }
        seen.insert(last = next);
      }
      EXPECT_EQ(seen.size(), static_cast<size_t>(count));
      // As many different numbers as the count, with 0 the lowest and count - 1 the highest, can
      // be nothing but the full range.
      EXPECT_TRUE(*seen.begin() == 0 && *seen.rbegin() == count - 1);
    }
  }
}

TEST(RandomArrayIndexTest, AnEmptyOneThrowsWhenAsked) {
  for (int count : {0, -3}) {
    RandomArrayIndex index(count);
    EXPECT_THROW(index.GetCurrent(), std::out_of_range);
    EXPECT_THROW(index.Next(), std::out_of_range);
    EXPECT_THROW(index.Advance(), std::out_of_range);
  }
}

TEST(RandomArrayIndexTest, StoredStateIsReadBackAndMended) {
  RandomArrayIndex index(6);
  index.Next();
  RandomArrayIndex read = RandomArrayIndex::FromJson(index.ToJsonString(true));
  EXPECT_EQ(read.GetIndices(), index.GetIndices());
  EXPECT_EQ(read.GetCurrentIndex(), 1);
  EXPECT_EQ(Make({1, 0}, 1).ToJsonString(), R"({"current":1,"indices":[1,0]})");

  read = RandomArrayIndex::FromJson(R"({"current": 7, "indices": [3, 3, 9, 0]})");
  // The first 3 and the 0 keep their places. The second 3 is a duplicate and 9 is too large for
  // four entries, so the missing 1 and 2 fill those gaps in order. The place 7 is brought back to
  // the last entry.
  EXPECT_THAT(read.GetIndices(), ElementsAre(3, 1, 2, 0));
  EXPECT_EQ(read.GetCurrentIndex(), 3);
  EXPECT_EQ(Make({0, 1}, -2).GetCurrentIndex(), 0);
  read = RandomArrayIndex::FromJson(R"({"current": 7})");
  EXPECT_EQ(read.GetCount(), 0);
  EXPECT_EQ(read.GetCurrentIndex(), 0);
}

TEST(RandomArrayIndexTest, ShrinkingKeepsTheOrderAndThePlace) {
  struct Case {
    std::vector<int> Before;
    int Current, Count;
    std::vector<int> After;
    int NewCurrent;
  };
  // In the first case the current number 0 moves from place 1 to 0 as the 2 before it goes. When
  // the current number itself is dropped, the one after it takes over, and from the end that wraps
  // to the start, as in the fourth case. An equal count changes nothing.
  const Case cases[] = {{{2, 0, 1}, 1, 2, {0, 1}, 0}, {{2, 0, 1}, 0, 2, {0, 1}, 0},
                        {{2, 0, 1}, 2, 2, {0, 1}, 1}, {{0, 1, 2}, 2, 2, {0, 1}, 0},
                        {{2, 0, 1}, 2, 0, {}, 0},     {{2, 0, 1}, 2, 3, {2, 0, 1}, 2}};
  for (const Case& c : cases) {
    RandomArrayIndex index = Make(c.Before, c.Current);
    index.Resize(c.Count, Mode::Used);
    EXPECT_EQ(index.GetIndices(), c.After);
    EXPECT_EQ(index.GetCurrentIndex(), c.NewCurrent);
  }
}

TEST(RandomArrayIndexTest, NewNumbersJoinTheUsedOrTheUnusedPart) {
  RandomArrayIndex used = Make({1, 0}, 1);
  used.Resize(4, Mode::Used);
  // New numbers go in front of the used ones, so the place moves from 1 to 3 and still points at
  // 0.
  EXPECT_THAT(used.GetIndices(), ElementsAre(3, 2, 1, 0));
  EXPECT_EQ(used.GetCurrentIndex(), 3);

  int usedCount = 0;
  for (int i = 0; i < 300; ++i) {
    RandomArrayIndex index = Make({2, 1, 0}, 1);
    index.Resize(9, Mode::Unused);
    // New numbers fall behind the place, so neither it nor what came before it moves.
    EXPECT_EQ(index.GetCurrentIndex(), 1);
    EXPECT_EQ(index.GetCurrent(), 1);
    EXPECT_EQ(index.GetIndices()[0], 2);
    // Three quarters of this pass are over.
    index = Make({1, 0}, 1);
    index.Resize(3, Mode::Random);
    EXPECT_EQ(index.GetCurrent(), 0);
    // One new number pushes the place to 2 if it joined the used part and leaves it at 1
    // otherwise. Three quarters of 300 is 225, with a usual scatter of 7.5.
    usedCount += index.GetCurrentIndex() == 2;
  }
  EXPECT_NEAR(usedCount, 225, 40);
}

TEST(RandomArrayIndexTest, TheFirstNumbersOfAnEmptyOneAreFoundAtOnce) {
  for (Mode mode : {Mode::Used, Mode::Unused, Mode::Random}) {
    RandomArrayIndex index;
    // There is no current number to keep yet, so the place must be 0 in every mode and not past
    // the new entry.
    index.Resize(1, mode);
    EXPECT_EQ(index.GetCurrentIndex(), 0);
    EXPECT_EQ(index.GetCurrent(), 0);
    index.Resize(5, mode);
    EXPECT_EQ(index.GetCurrent(), 0);
  }
}

}  // namespace
