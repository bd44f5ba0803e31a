#pragma once

#include "content/scenes/SceneMap.h"
#include "navigation/FadeTransition.h"
#include "navigation/SceneNavigator.h"
#include "tests/content/ContentFixture.h"

namespace KippoNavigation::Testing {

// What everybody in a navigation was told, in order: "A WillOut A Out" says that A's controller was told that
// A will leave by the transition "Out".
inline Engine::PerWorld<std::vector<std::string>> s_Calls{{}};
inline std::vector<std::string> TakeCalls() { return std::exchange(s_Calls.Get(), {}); }
void Note(const std::string& who, const std::string& what, SceneController* controller,
          SceneTransition* transition);

// Notes what its base, a controller, transition or indicator, is told. It can do something when it is told.
template <class Base>
class Recorder : public Base {
 public:
  void OnSceneWillTransitionOut(SceneController* controller, SceneTransition* transition) override {
    Hear("WillOut", controller, transition);
    Base::OnSceneWillTransitionOut(controller, transition);
  }
  void OnSceneDidTransitionOut(SceneController* controller, SceneTransition* transition) override {
    Hear("DidOut", controller, transition);
    Base::OnSceneDidTransitionOut(controller, transition);
  }
  void OnSceneWillTransitionIn(SceneController* controller, SceneTransition* transition) override {
    Hear("WillIn", controller, transition);
    Base::OnSceneWillTransitionIn(controller, transition);
  }
  void OnSceneDidTransitionIn(SceneController* controller, SceneTransition* transition) override {
    Hear("DidIn", controller, transition);
    Base::OnSceneDidTransitionIn(controller, transition);
  }

  std::string When;
  std::function<void()> Action;

 protected:
  void Hear(const std::string& what, SceneController* controller, SceneTransition* transition) {
    Note(this->GetName(), what, controller, transition);
    if (Action && When == what) std::exchange(Action, nullptr)();
  }
};

class TestController : public Recorder<SceneController> {
 public:
  void OnCreate() override;
  void OnEnable() override { s_Calls->push_back(GetName() + " on"); }
  void OnWillBeDestroyed() override { s_Calls->push_back(GetName() + " goes"); }
  bool IsReady() override;

  std::function<bool()> Ready = [] { return true; };
  // Runs once, for the next one that is created.
  inline static Engine::PerWorld<std::function<void(TestController&)>> s_OnCreated{nullptr};
};

class TestTransition : public Recorder<SceneTransition> {
 public:
  Engine::FrameTask Run() override;
};

class TestIndicator : public Recorder<LoadingIndicator> {};

// Scenes whose top objects, with a TestController each, are called like their identifiers. "A" is on screen.
struct NavigationFixture : ContentFixture {
  using SceneReference = KippoCore::Scenes::SceneReference;

  const SceneReference A{"A"}, B{"B"}, C{"C"};
  std::string map;

  NavigationFixture();
  // A scene with the given top object; without one, its file is missing.
  void AddScene(const std::string& name, const std::string& root);
  void AddScene(const std::string& name) {
    AddScene(name, R"({"Name": ")" + name +
                       R"(", "Components": [{"Type": "KippoNavigation.Testing.TestController"}]})");
  }
  // After the last scene.
  void Start();

  static SceneNavigator& Navigator() { return *SceneNavigator::GetInstance(); }
  // The controller, on screen or not.
  static TestController* Find(const std::string& name);
  static bool IsShown(const std::string& name) {
    TestController* controller = Find(name);
    return controller && controller->GetContent().IsActive();
  }
  template <class T>
  static T* Make(const std::string& name) {
    return &Engine::SceneObject::Create(name).AddComponent<T>();
  }
  void RunUntilReady() {
    RunUntil([] { return Navigator().IsReady(); });
    world.RunFrame(1.0 / 60);
  }
};

}  // namespace KippoNavigation::Testing
