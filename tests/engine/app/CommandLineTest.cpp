/*
 * Gives CommandLine::Read lists of arguments, without a program name in front, and checks both
 * outcomes. A good list must fill the fields; a wrong one must end in a UsageError whose text, on
 * a single line, names the bad word or the form that was expected.
 */
#include "engine/app/CommandLine.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::HasSubstr;

namespace {

TEST(CommandLineTest, ReadsAllSwitches) {
  const char* arguments[] = {"--headless", "--frames",     "90",      "--monkey",     "7",
                             "--touches",  "a.txt",        "--scene", "Scenes/Title", "--log",
                             "l",          "--settings",   "s",       "--screenshot", "1",
                             "x.png",      "--screenshot", "90",      "y.png"};
  CommandLine line = CommandLine::Read(arguments);
  EXPECT_TRUE(line.IsHeadless);
  EXPECT_EQ(line.FrameCount, 90u);
  EXPECT_EQ(line.MonkeySeed, 7u);
  // Joined, the four strings need one comparison: "a.txt", "Scenes/Title", "l" and "s".
  EXPECT_EQ(line.TouchFile + line.Scene + line.LogFile + line.SettingsFile, "a.txtScenes/Titlels");
  ASSERT_EQ(line.Screenshots.size(), 2u);
  EXPECT_EQ(line.Screenshots[1].Frame, 90u);
  EXPECT_EQ(line.Screenshots[1].File, "y.png");
}

TEST(CommandLineTest, SaysWhatIsWrong) {
  // In the case with frame 61, the screenshot stands before "--frames 60", so the clash can show
  // only once both switches are read.
  struct {
    std::vector<const char*> Arguments;
    const char* Problem;
  } cases[] = {
      {{"--headles"}, "\"--headles\""},
      {{"zimble.txt"}, "\"zimble.txt\""},
      {{"--frames"}, "--frames N"},
      {{"--frames", "0"}, "\"0\""},
      {{"--frames", "60x"}, "\"60x\""},
      {{"--monkey", "-1"}, "\"-1\""},
      {{"--screenshot", "5"}, "--screenshot FRAME FILE.png"},
      {{"--screenshot", "x.png", "5"}, "\"x.png\""},
      {{"--screenshot", "61", "x.png", "--frames", "60"}, "after frame 60"},
      {{"--screenshot", "1", "no/such/folder/x.png"}, "\"no/such/folder\""},
  };
  for (const auto& wrong : cases) {
    try {
      CommandLine::Read(wrong.Arguments);
      // Reached only when nothing was thrown. It records the failure and lets the other cases run.
      ADD_FAILURE() << wrong.Problem << " was taken";
    } catch (const UsageError& error) {
      EXPECT_THAT(error.what(), HasSubstr(wrong.Problem));
      EXPECT_THAT(error.what(), testing::Not(HasSubstr("\n")));
    }
  }
}

}  // namespace
