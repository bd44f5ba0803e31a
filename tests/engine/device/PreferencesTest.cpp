/*
 * Runs Preferences through app starts, saves and damaged or unreadable files, and compares the
 * values and the exact text on disk. Restart ends one World and begins another, so what is read
 * afterwards has been through the file. Other running instances are played by writing the file
 * directly. The shared rule is that a failure may cost a value in memory but not the good data on
 * disk.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/core/DefaultLogHandler.h"
#include "engine/device/Preferences.h"
#include "engine/frame/World.h"
#include "tests/ResourceLimit.h"
#include "tests/TemporaryFolder.h"

using namespace Engine;

namespace {

struct PreferencesTest : testing::Test {
  // Starts the app afresh.
  void Restart() {
    // The old World has to end, and save, before the new one begins; a plain assignment would
    // build the new one first.
    world.reset();
    world = std::make_unique<World>();
    Folders::SetPersistent(Folder);
  }
  std::string ReadFile() const {
    std::ostringstream text;
    // A missing file adds nothing, so it reads as an empty text.
    text << std::ifstream(File).rdbuf();
    return text.str();
  }

  // The order of these members matters: the paths are built from Temporary, and world is destroyed
  // first, while the folder still exists.
  const Testing::TemporaryFolder Temporary;
  // Not created here, so saving has to make the folder itself.
  const std::string Folder = Temporary.GetPath() / "deep";
  const std::string File = Folder + "/preferences.json";
  std::unique_ptr<World> world;
};

TEST_F(PreferencesTest, ValuesStayBetweenRuns) {
  Restart();
  const std::string text = "Zo\xc3\xab \"3\"\n";
  Preferences::SetText("name", text);
  Preferences::SetInt("count", -5);
  Preferences::SetInt("old", 1);
  Preferences::Delete("old");
  Restart();
  EXPECT_EQ(Preferences::GetText("name"), text);
  EXPECT_EQ(Preferences::GetInt("count"), -5);
  EXPECT_FALSE(Preferences::Has("old"));
  EXPECT_EQ(Preferences::GetInt("old", 7), 7);
  // A value of the other kind gives the fallback.
  EXPECT_EQ(Preferences::GetInt("name", 8), 8);
  EXPECT_EQ(Preferences::GetText("count", "none"), "none");
  Preferences::Delete("count");
  Restart();
  EXPECT_FALSE(Preferences::Has("count"));
  Preferences::DeleteAll();
  Restart();
  EXPECT_FALSE(Preferences::Has("name"));
}

TEST_F(PreferencesTest, TheyAreWrittenBySaveAndWhenTheAppIsHidden) {
  Restart();
  Preferences::SetInt("a", 1);
  EXPECT_EQ(ReadFile(), "");
  Preferences::Save();
  EXPECT_EQ(ReadFile(), "{\n  \"a\": 1\n}\n");
  Preferences::SetInt("a", 2);
  world->SetPaused(true);
  EXPECT_EQ(ReadFile(), "{\n  \"a\": 2\n}\n");
}

TEST_F(PreferencesTest, OfTwoInstancesEachWritesOnlyWhatItChanged) {
  Restart();
  for (const char* name : {"own", "other", "lost"}) Preferences::SetInt(name, 1);
  Preferences::Save();
  // Plays the other instance, which changed "other", added "new" and removed "lost".
  std::ofstream(File) << R"({"own": 1, "other": 2, "new": 2})";
  Preferences::SetInt("own", 3);
  Preferences::Save();
  // Just "own" was changed here since the last save, so the rest follows the disk, and "lost" is
  // not brought back.
  EXPECT_EQ(ReadFile(), "{\n  \"new\": 2,\n  \"other\": 2,\n  \"own\": 3\n}\n");
}

TEST_F(PreferencesTest, WhatAnotherInstanceSavedStaysWhenItCannotBeReadForAMoment) {
  Restart();
  Preferences::SetInt("own", 1);
  Preferences::Save();
  const std::string other = File + ".other";
  std::ofstream(other) << R"({"other": 2, "own": 1})";
  std::filesystem::remove(File);
  // This file can be opened, but reading its first bytes fails, unlike a missing file, which would
  // count as empty.
  std::filesystem::create_symlink("/proc/self/mem", File);
  Preferences::SetInt("own", 3);
  // Cannot merge with what it cannot read, so the change has to wait for the next Save.
  Preferences::Save();
  std::filesystem::rename(other, File);
  Preferences::Save();
  EXPECT_EQ(ReadFile(), "{\n  \"other\": 2,\n  \"own\": 3\n}\n");
}

TEST_F(PreferencesTest, ABrokenFileIsPutAside) {
  for (const char* broken : {"", "{\"a\": 1", "[1]"}) {
    std::filesystem::create_directories(Folder);
    std::ofstream(File) << broken;
    // From the second round on, an earlier World still runs here. It has changed nothing since its
    // start, so ending it leaves the broken text in place.
    Restart();
    EXPECT_FALSE(Preferences::Has("a"));
    Preferences::SetInt("a", 3);
    Restart();
    EXPECT_EQ(Preferences::GetInt("a"), 3);
    EXPECT_TRUE(std::filesystem::exists(File + ".broken"));
  }
}

TEST_F(PreferencesTest, AFileThatCannotBeReadForAMomentIsReadAtTheNextStart) {
  Restart();
  Preferences::SetInt("launches", 3);
  Restart();
  {
    // With a limit of 0 no further file can be opened. The preferences are read at first use, so a
    // limit set after Restart still hits them.
    const Testing::ResourceLimit noFiles(RLIMIT_NOFILE, 0);
    EXPECT_FALSE(Preferences::Has("launches"));
  }
  Preferences::SetInt("launches", 1);
  EXPECT_EQ(Preferences::GetInt("launches"), 1);
  Restart();
  // The 1 counted in memory only; writing it would have wiped out the 3 that could not be read.
  EXPECT_EQ(Preferences::GetInt("launches"), 3);
}

TEST_F(PreferencesTest, AValueThatIsNoTextDoesNotSpoilTheFile) {
  Restart();
  Preferences::SetInt("a", 1);
  // These bytes are not valid UTF-8, and written as they are they would make the whole file
  // unreadable.
  Preferences::SetText("bytes", "\xff\xfe");
  Restart();
  EXPECT_EQ(Preferences::GetInt("a"), 1);
  EXPECT_FALSE(Preferences::Has("bytes"));
}

TEST_F(PreferencesTest, AFailedSaveIsToldOnceAndLeavesTheOldFile) {
  Restart();
  Preferences::SetInt("a", 1);
  Preferences::Save();
  // Nothing can be written there.
  std::filesystem::create_directories(File + ".new");
  int errors = DefaultLogHandler::Get()->GetErrorCount();
  for (int value : {2, 3}) {
    Preferences::SetInt("a", value);
    Preferences::Save();
  }
  // Two saves failed, but a lasting trouble is told once.
  EXPECT_EQ(DefaultLogHandler::Get()->GetErrorCount(), errors + 1);
  EXPECT_EQ(ReadFile(), "{\n  \"a\": 1\n}\n");
  std::filesystem::remove(File + ".new");
  Restart();
  // The value was kept through the failures and written when the app ended, as the way was free
  // again.
  EXPECT_EQ(Preferences::GetInt("a"), 3);
}

}  // namespace
