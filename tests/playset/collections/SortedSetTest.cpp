/*
 * Checks the order of a set sorted by priority and how it behaves when callbacks change it,
 * destroy its members or throw. Letters with one-character names stand for the members, so the
 * order of a walk can be read as a string.
 */
#include "playset/collections/SortedSet.h"

#include <gmock/gmock.h>

#include <map>
#include <memory>

#include "tests/RecordedLog.h"

namespace {

struct SortedSetTest : testing::Test {
  struct Letter final : Engine::Referable {
    char Name;
  };
  // Creates the letter on first use. The map holds pointers, so the address known to the set stays
  // the same while other letters are added.
  Letter& Get(char name) {
    auto& letter = letters[name];
    if (!letter) letter = std::make_unique<Letter>();
    letter->Name = name;
    return *letter;
  }
  void Add(std::string_view names, int priority = 0) {
    for (char name : names) set.Add(Get(name), priority);
  }
  // `also` runs in the middle of the walk, which lets a test change the set from inside.
  std::string Walk(const std::function<void(char)>& also = [](char) {}) {
    std::string names;
    set.ForEach([&](Letter& letter) { also(names.append(1, letter.Name).back()); });
    return names;
  }

  std::map<char, std::unique_ptr<Letter>> letters;
  KippoPlayset::Utils::Collections::SortedSet<Letter> set;
};

TEST_F(SortedSetTest, HigherComesFirstAndEqualsWhereTheSearchMeetsThem) {
  Add("ABC");
  EXPECT_EQ(Walk(), "CBA");
  // Equal priorities are inserted where the binary search first meets one: in C, B, A that is the
  // middle, B, so D lands before it.
  Add("D");
  EXPECT_EQ(Walk(), "CDBA");
  Add("L", -1);
  // A is already a member, so adding it with 5 does not move it. Removing X, which was never
  // added, changes nothing.
  Add("HA", 5);
  set.Remove(Get('X'));
  EXPECT_EQ(Walk(), "HCDBAL");
}

TEST_F(SortedSetTest, MayChangeWhileItIsWalked) {
  Add("ABCD");
  std::string inner;
  auto change = [&](char name) {
    if (name != 'C') return;
    set.Remove(Get('C'));
    set.Remove(Get('B'));
    // Destroys D without removing it from the set; the walk must skip it. L joins too late for the
    // outer walk but appears in the inner one.
    letters.erase('D');
    Add("L", -1);
    inner = Walk();
  };
  EXPECT_EQ(Walk(change), "CA");
  EXPECT_EQ(inner, "AL");
  EXPECT_EQ(set.GetCount(), 2u);
}

TEST_F(SortedSetTest, TheFirstAnswerEndsTheSearchAndAFailureDoesNot) {
  Engine::Testing::RecordedLog log;
  Add("ABC");
  Letter* found = set.FindFirst([](Letter& letter) {
    // The exception is logged and the search goes on with B.
    if (letter.Name == 'C') throw std::runtime_error("broken");
    return &letter;
  });
  EXPECT_EQ(found, &Get('B'));
  EXPECT_THAT(log.Take(), testing::ElementsAre("broken"));
}

}  // namespace
