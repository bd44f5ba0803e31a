/*
 * Checks that preferences saved below HOME are still read when folders on the way to them become
 * read-only. Each app start is a World that lives for one call of CountStarts, and the counter
 * that it raises shows whether the start before could save.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "engine/core/DefaultLogHandler.h"
#include "engine/device/Preferences.h"
#include "engine/frame/World.h"
#include "tests/OrdinaryRights.h"
#include "tests/TemporaryFolder.h"

using namespace Engine;
using std::filesystem::perms;

namespace {

// An environment variable, for a while.
struct Variable {
  Variable(const char* name, const std::string& value) : Name(name) {
    if (const char* old = std::getenv(name)) Old = old;
    setenv(name, value.c_str(), 1);
  }
  ~Variable() { setenv(Name, Old.c_str(), 1); }
  const char* Name;
  std::string Old;
};

// Starts the app and ends it.
int64_t CountStarts() {
  World world;
  Preferences::SetInt("starts", Preferences::GetInt("starts") + 1);
  // Read before the World ends, so this is the count in memory; whether it was saved shows at the
  // next start.
  return Preferences::GetInt("starts");
}

TEST(FoldersTest, WhatWasSavedAtHomeIsReadEvenIfNothingCanBeWrittenThere) {
  // The test rests on permission bits, which do not hold root back.
  const Testing::OrdinaryRights rights;
  const Testing::TemporaryFolder home;
  const Variable dataFolder("XDG_DATA_HOME", ""), homeFolder("HOME", home.GetPath());
  const auto getErrors = [] { return DefaultLogHandler::Get()->GetErrorCount(); };
  const int errors = getErrors();

  EXPECT_EQ(CountStarts(), 1);
  const std::filesystem::path outer = home.GetPath() / ".local/share";
  // Nothing new can be made in here, but the app's own folder exists already and stays writable.
  permissions(outer, perms::owner_read | perms::owner_exec);
  EXPECT_EQ(CountStarts(), 2);
  EXPECT_EQ(CountStarts(), 3);
  EXPECT_EQ(getErrors(), errors);

  const std::filesystem::path own = *std::filesystem::directory_iterator(outer);
  permissions(own, perms::owner_read | perms::owner_exec);
  EXPECT_EQ(CountStarts(), 4);
  EXPECT_EQ(getErrors(), errors + 1);
  // Again 4: the last start could not save, so this one read 3 as well.
  EXPECT_EQ(CountStarts(), 4);

  for (const auto& folder : {outer, own}) permissions(folder, perms::owner_all);
}

}  // namespace
