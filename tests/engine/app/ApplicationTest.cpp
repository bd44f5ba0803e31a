/*
 * Plays a whole application without a window for two frames and checks the order of its callbacks
 * and the status it returns. The scene holds one component that notes its callbacks in a global
 * list, and two load hooks note theirs in the same list. A test can run an action inside a chosen
 * call, to change a setting or cause trouble at that moment.
 */
#include "engine/app/Application.h"

#include <gmock/gmock.h>

#include "engine/assets/AssetLibrary.h"
#include "engine/core/Log.h"
#include "engine/frame/Clock.h"
#include "engine/frame/LoadHook.h"
#include "engine/scene/Component.h"

using namespace Engine;
using testing::ElementsAre;

namespace ApplicationTesting {

std::vector<std::string> s_Calls;
// Runs at each call of that name.
std::string s_When;
void (*s_Action)() = nullptr;

void Note(const std::string& call) {
  // Noted before the action runs, so a call that throws still counts.
  s_Calls.push_back(call);
  if (call == s_When) s_Action();
}

class Host final : public Component {
 public:
  void OnCreate() override { Note("create"); }
  void OnStart() override { Note("start"); }
  void OnFrame() override { Note(Format("frame of {0:0.###}", Time::GetFrameStep())); }
  void OnPause(bool) override { Note("pause"); }
  void OnQuit() override { Note("quit"); }
  void OnDestroy() override { Note("destroy"); }
};

// Registered once for the whole program, so both hooks run in every play of these tests.
const LoadHook s_After(LoadHook::AfterFirstScene, [] { Note("after"); });
const LoadHook s_Before(LoadHook::BeforeFirstScene, [] { Note("before"); });

std::shared_ptr<AssetArchive> MakeContent() {
  auto archive = std::make_shared<AssetArchive>();
  archive->AddFile("room",
                   R"({"Root": {"Name": "Room", "Components": [{"Type": "ApplicationTesting.Host"}]}})");
  archive->AddScene({"room", "content/scenes/room.yaml", "room", {}});
  return archive;
}

int Play(std::string when, void (*action)(), const char* scene = "scenes/room") {
  // The list and the action are global, and one test plays several times, so each play starts by
  // resetting them.
  s_Calls.clear();
  s_When = std::move(when);
  s_Action = action;
  const char* arguments[] = {"app", "--headless", "--frames", "2"};
  Application app("App", scene);
  app.SetBuiltIn(MakeContent());
  return app.Run(std::size(arguments), arguments);
}

TEST(ApplicationTest, APlayHasItsOrderAndFramesOfTheTargetRate) {
  // Set during the start, the rate of 25 applies from the second frame: the first still lasts 1/60
  // of a second, the second 1/25.
  EXPECT_EQ(Play("start", [] { Time::SetTargetFrameRate(25); }), 0);
  EXPECT_THAT(s_Calls, ElementsAre("before", "create", "after", "start", "frame of 0.017", "frame of 0.04",
                                   "pause", "quit", "destroy"));
}

TEST(ApplicationTest, ItPlaysOnAfterTroubleAndTheStatusTellsTheWorst) {
  auto warn = [] { Log::Warning(nullptr, "odd"); };
  auto complain = [] { Log::Error(nullptr, "wrong"); };
  // Does both, to show that the status 1 of an exception outranks the 3 of a logged error.
  auto fail = [] {
    Log::Error(nullptr, "wrong");
    throw std::runtime_error("broken");
  };
  struct {
    const char* When;
    void (*Action)();
    // A warning leaves the status at 0. An error logged as late as in "destroy" still counts, so
    // the status is settled after the scene is gone.
    int Status;
  } cases[] = {{"before", fail, 1}, {"start", fail, 1}, {"destroy", complain, 3}, {"start", warn, 0}};
  for (auto [when, action, status] : cases) {
    EXPECT_EQ(Play(when, action), status) << when;
    // All nine calls of an undisturbed play: trouble in one of them must not keep the others from
    // running.
    EXPECT_EQ(s_Calls.size(), 9u) << when;
  }
  EXPECT_EQ(Play("", nullptr, "scenes/missing"), 3);
}

}  // namespace ApplicationTesting

// Makes the class known under the name that the scene's text uses for it.
ENGINE_CLASS(ApplicationTesting::Host)
