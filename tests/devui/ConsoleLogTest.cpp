/*
 * Lines are written from the log, from Debug and from several threads, and the tests compare what
 * the console keeps with what the previous handler received. The two differ on purpose: the
 * console trims and limits its lines, while the handler behind it gets the log's lines as they
 * were. GetLines runs a frame first, and the tests rely on that to see new lines. Groups of
 * contexts then decide which lines become toasts, and their levels are kept in the preferences.
 */
#include "devui/log/ConsoleLog.h"

#include <thread>

#include "devui/log/Debug.h"
#include "engine/device/Preferences.h"
#include "engine/lines/Polyline.h"
#include "tests/devui/ConsoleFixture.h"

using namespace Engine;
using namespace KippoDebug;
using testing::ElementsAre;

namespace {

using ConsoleLogTest = ConsoleFixture;

TEST_F(ConsoleLogTest, KeepsTheNewestLinesOfAllThreadsAndPassesAllOn) {
  {
    // The threads join when this vector goes out of scope, so all 4 * 150 lines are written before
    // they are counted.
    std::vector<std::jthread> threads;
    for (int thread = 0; thread < 4; ++thread)
      threads.emplace_back([this, thread] {
        for (int i = 0; i < 150; ++i) Log::Warning(&console, "{0} {1}", thread, i);
      });
  }
  EXPECT_EQ(log.Take().size(), 600u);
  const std::vector<std::string> lines = GetLines();
  ASSERT_EQ(lines.size(), 500u);
  // What is left of each thread is an unbroken end.
  int next[4] = {149, 149, 149, 149};
  for (auto line = lines.rbegin(); line != lines.rend(); ++line)
    ASSERT_EQ(std::stoi(line->substr(2)), next[(*line)[0] - '0']--);

  console.GetLog().SetMaxConsoleMessages(10);
  EXPECT_EQ(GetLines(), std::vector(lines.end() - 10, lines.end()));
}

TEST_F(ConsoleLogTest, StoresWhatWasSaid) {
  SceneObject& frog = SceneObject::Create("Frog");
  // 1.26 is rounded to 1.3, and {7} has no argument and stays as it is. The console drops the
  // white space around the text, the handler behind it keeps it.
  Log::Warning(&frog, "\n {0:F1} and {7} ", 1.26);
  Log::Exception(std::out_of_range("too far"));
  console.GetLog().LogJson(LogType::Log, nullptr, "{0}", "[1,{}]");
  // Half of 255 is cut down to 127, hence the 7f in the colour.
  Debug::Log("hot", {1, 0.5f, 0});
  Destroy(&frog);
  EXPECT_THAT(GetLines(), ElementsAre("1.3 and {7}", testing::StartsWith("std::out_of_range: too far\n"),
                                      "[1,{{ }}]", "<color=#ff7f00ff>hot</color>"));
  // The line outlives its context, whose reference is empty once the object is destroyed.
  EXPECT_FALSE(console.GetLog().GetConsoleMessages()[0].Context);
  EXPECT_THAT(log.Take(), ElementsAre("\n 1.3 and {7}  [Frog]", "too far"));
}

TEST_F(ConsoleLogTest, DebugFormatsOnlyWhereItIsAsked) {
  const std::string_view plain = "{0} frogs";
  Debug::Log(plain);
  Debug::LogWarning(plain);
  Debug::LogError(plain);
  Debug::LogFormat(plain, 3);
  Debug::LogWarningFormat(&console, plain, 3);
  Debug::LogErrorFormat(&console, plain, 3);
  // An assertion that holds writes nothing, so these eight calls add four lines.
  for (bool holds : {true, false}) {
    Debug::Assert(holds);
    Debug::Assert(holds, plain);
    Debug::AssertFormat(holds, plain, 3);
    Debug::AssertFormat(holds, &console, plain, 3);
  }
  std::vector<std::string> lines;
  // GetLines is called for the frame it runs; the comma then passes on the messages themselves,
  // whose type and context are needed. A star marks a line with a context.
  for (const ConsoleMessage& line : (GetLines(), console.GetLog().GetConsoleMessages()))
    lines.push_back(FieldKind<LogType>::Write(line.LogType).AsText() + (line.Context ? "*: " : ": ") +
                    line.Message);
  EXPECT_THAT(lines, ElementsAre("Log: {0} frogs", "Warning: {0} frogs", "Error: {0} frogs", "Log: 3 frogs",
                                 "Warning*: 3 frogs", "Error*: 3 frogs", "Error: Failed assertion",
                                 "Error: Failed assertion: {0} frogs", "Error: Failed assertion: 3 frogs",
                                 "Error*: Failed assertion: 3 frogs"));
  log.Take();
}

TEST_F(ConsoleLogTest, DebugLinesStandInTheSceneForTheirTime) {
  // Each case gives the number of lines and the box around them as centre and extents. The ray
  // goes from (1, 1) by (3, 2) to (4, 3), so its centre is (2.5, 2). The cross reaches 2 to each
  // side, and the box has twelve edges.
  const std::tuple<const char*, std::function<void(float)>, size_t, Bounds> cases[] = {
      {"line",
       [](float time) { Debug::DrawLine({1, 1}, {3, 2}, {1, 0, 0}, time); },
       1,
       {{2, 1.5f}, {1, 0.5f}}},
      {"ray", [](float time) { Debug::DrawRay({1, 1}, {3, 2}, {1, 0, 0}, time); }, 1, {{2.5f, 2}, {1.5f, 1}}},
      {"cross", [](float time) { Debug::DrawCross({1, 1}, 2, {1, 0, 0}, time); }, 2, {{1, 1}, {2, 2}}},
      {"box",
       [](float time) { Debug::DrawBounds({{1, 1}, {2, 1, 1}}, {1, 0, 0}, time); },
       12,
       {{1, 1}, {2, 1}}}};
  for (const auto& [name, draw, count, box] : cases)
    for (float time : {0.0f, 0.5f}) {
      SCOPED_TRACE(name);
      draw(time);
      const auto lines = FindComponents<Polyline>();
      ASSERT_EQ(lines.size(), count);
      Bounds all = lines[0]->GetBounds();
      for (const Polyline* line : lines) all.Encapsulate(line->GetBounds());
      EXPECT_LT((all.Center - box.Center).XY().Length() + (all.Extents - box.Extents).XY().Length(), 0.05f);
      EXPECT_EQ(lines[0]->GetOverrides().FindColor("Color")->G, 0);
      // With a time of 0.5 the lines are still there after 0.4 and gone after 0.6. With a time of
      // 0 they are gone after 0.1.
      Wait(time > 0 ? time * 0.8f : 0.1f);
      EXPECT_EQ(FindComponents<Polyline>().size(), time > 0 ? count : 0);
      Wait(time * 0.2f + 0.1f);
      EXPECT_TRUE(FindComponents<Polyline>().empty());
    }
}

TEST_F(ConsoleLogTest, GivesTheLogBackAndStaysAwayOnceTheAppQuits) {
  // Must be fetched before the console is destroyed, as it is the handler that has to be in place
  // afterwards.
  const auto previous = console.GetLog().GetPrevious();
  Destroy(&console.GetSceneObject());
  RunFrames();
  EXPECT_EQ(Log::GetHandler(), previous);
  world.Quit();
  // Once the world has quit, asking for a page must not start a new console that would take over
  // the log again.
  EXPECT_FALSE(DevUI::AddPage("Late", nullptr, [](DevUIPage&) {}));
  EXPECT_EQ(Log::GetHandler(), previous);
}

TEST_F(ConsoleLogTest, GroupsDecideWhatBecomesAToast) {
  using enum ConsoleMessageLevel;
  ConsoleMessageGroups& groups = console.GetMessageGroups();
  Object &warned = console.AddConsoleMessageGroup("Warned", 0),
         &muted = console.AddConsoleMessageGroup("Muted", 0),
         &both = console.AddConsoleMessageGroup("Loud", 1),
         &gone = console.AddConsoleMessageGroup("Muted", 0);
  // This object is now in a silent group and in a loud one; one group that lets the line through
  // is enough.
  groups.Add("Muted", &both, 0);
  // Taken while the object lives, so that it becomes empty with it. Such a line counts as
  // ungrouped, and no longer as muted.
  const Ref<const Object> goneContext = &gone;
  Destroy(&gone);
  RunFrames();
  // Before a level is set, not even an exception becomes a toast.
  EXPECT_FALSE(groups.IsToastable({LogType::Exception, "", nullptr}));
  groups.SetToastLevel("Ungrouped", Errors);
  groups.SetToastLevel("Warned", Warnings);
  groups.SetToastLevel("Loud", Messages);
  const std::tuple<Ref<const Object>, LogType, bool> cases[] = {
      {nullptr, LogType::Assert, true},    {nullptr, LogType::Error, true},
      {nullptr, LogType::Warning, false},  {&warned, LogType::Warning, true},
      {&warned, LogType::Log, false},      {&muted, LogType::Exception, false},
      {goneContext, LogType::Error, true}, {&both, LogType::Log, true}};
  for (int i = 0; const auto& [context, type, isToast] : cases)
    EXPECT_EQ(groups.IsToastable({type, "", context}), isToast) << "case " << i++;
}

TEST_F(ConsoleLogTest, GroupsAreStoredInTheirOrder) {
  // Both groups have order 0, so the name decides and KippoApp is stored first, though it was
  // added later.
  console.AddConsoleMessageGroup("KippoBiz", 0);
  console.AddConsoleMessageGroup("KippoApp", 0);
  console.GetMessageGroups().SetToastLevel("KippoBiz", ConsoleMessageLevel::Warnings);
  const std::string stored = Preferences::GetText("DevUI.ConsoleMessageGroups");
  EXPECT_EQ(stored, R"({"Groups":[{"m_Name":"Ungrouped","m_ToastLevel":0,"m_Order":-2147483648},)"
                    R"({"m_Name":"DevUI","m_ToastLevel":0,"m_Order":-2147483647},)"
                    R"({"m_Name":"KippoApp","m_ToastLevel":0,"m_Order":0},)"
                    R"({"m_Name":"KippoBiz","m_ToastLevel":3,"m_Order":0}]})");
  ConsoleMessageGroups next;
  next.Load();
  // Adding a group that was loaded keeps its stored level, and it stays last despite the smaller
  // order given here.
  next.Add("KippoBiz", nullptr, -5);
  EXPECT_EQ(next.GetAll().back().ToastLevel, ConsoleMessageLevel::Warnings);

  // The text is cut in the middle of the first group's order. Loading such a text gives no groups
  // at all, not a part of them.
  Preferences::SetText("DevUI.ConsoleMessageGroups", stored.substr(0, 70));
  ConsoleMessageGroups broken;
  broken.Load();
  EXPECT_TRUE(broken.GetAll().empty());
}

}  // namespace
