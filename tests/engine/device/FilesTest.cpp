/*
 * Lets three threads replace and read back one file, to show that a reader always finds one
 * writer's whole text.
 */
#include "engine/device/Files.h"

#include <gtest/gtest.h>

#include <thread>

#include "tests/TemporaryFolder.h"

namespace {

TEST(FilesTest, SeveralWhoSaveTheSameFileAllSucceedAndLeaveItWhole) {
  const Engine::Testing::TemporaryFolder folder;
  const std::string file = folder.GetPath() / "saved";
  // Declared after the folder, so the threads are joined before it is destroyed.
  std::vector<std::jthread> savers;
  for (char letter : {'a', 'b', 'c'})
    savers.emplace_back([&, letter] {
      for (int i = 0; i < 200; ++i) {
        // The length depends on the letter, 9700 for a and 9800 for b, so a mixed or cut text
        // fails below.
        ASSERT_EQ(Engine::Files::Replace(file, std::string(letter * 100, letter)), "");
        const std::string read = Engine::Files::Read(file).value();
        ASSERT_TRUE(!read.empty() && read == std::string(read[0] * 100, read[0]));
      }
    });
}

}  // namespace
