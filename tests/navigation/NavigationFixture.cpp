/*
 * Builds small scenes in memory, starts the first one and writes down what controllers and
 * transitions go through. AddScene collects entries for the scene map, and Start turns them into
 * an asset, so scenes have to be added before it. All notes go into one shared list, which shows
 * the order across objects.
 */
#include "tests/navigation/NavigationFixture.h"

using namespace Engine;

namespace KippoNavigation::Testing {

void Note(const std::string& who, const std::string& what, SceneController* controller,
          SceneTransition* transition) {
  s_Calls->push_back(who + " " + what + " " + (controller ? controller->GetName() : "-") + " " +
                     (transition ? transition->GetName() : "-"));
}

void TestController::OnCreate() {
  Recorder::OnCreate();
  // The action is taken out before it runs, so a controller created by the action itself does not
  // run it again.
  if (auto action = std::exchange(s_OnCreated.Get(), nullptr)) action(*this);
}

bool TestController::IsReady() {
  // Each question leaves a note, so tests can also see how often and when the navigator asks.
  s_Calls->push_back(GetName() + " ready?");
  return Ready();
}

FrameTask TestTransition::Run() {
  s_Calls->push_back(GetName() + " runs");
  // Two frames between the notes make the transition last long enough for other events to fall in
  // between.
  co_await NextFrame();
  co_await NextFrame();
  s_Calls->push_back(GetName() + " ends");
}

NavigationFixture::NavigationFixture() {
  for (const char* name : {"A", "B", "C"}) AddScene(name);
}

void NavigationFixture::AddScene(const std::string& name, const std::string& root) {
  std::string path = "content/scenes/" + name + ".yaml";
  map += (map.empty() ? "" : ",") + Format(R"({"Guid": "{0}", "AssetPath": "{1}"})", name, path);
  // The map already has its entry by now: such a scene is known, but loading it finds no file.
  if (root.empty()) return;
  builtIn->AddFile(name, R"({"Sources": [")" + path + R"("], "Root": )" + root + "}");
  builtIn->AddScene({name, path, name, {}});
}

void NavigationFixture::Start() {
  Add(*builtIn, "KippoCore.Scenes.SceneMap", Guid('1'), "scenes", "SceneMap", R"({"Values": [)" + map + "]}");
  std::shared_ptr<SceneLoad> load = Scenes::LoadAsync("scenes/A");
  RunUntil([&] { return load->IsDone(); });
  // One more frame after the load, before the navigator is expected to know A as its current
  // scene.
  world.RunFrame(1.0 / 60);
  ASSERT_EQ(Navigator().GetCurrentScene(), A);
}

TestController* NavigationFixture::Find(const std::string& name) {
  // Includes inactive controllers, so a scene that is loaded but hidden is found as well; null
  // means there is none.
  for (TestController* controller : FindComponents<TestController>(true))
    if (controller->GetName() == name) return controller;
  return nullptr;
}

}  // namespace KippoNavigation::Testing

ENGINE_CLASS(KippoNavigation::Testing::TestController)
