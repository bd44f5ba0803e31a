/*
 * Loads one of the app's scenes and then steps the world by hand, a sixtieth of a second per
 * frame, while tests tap, wait and look at the state in between. A log handler runs alongside and
 * gathers in problems whatever is more than a plain message. Start comes before the helpers that
 * reach for the navigator, the title or the camera, since these use what they find without a check
 * for null. Input is handed to the input system first and takes effect in the frames run after it.
 */
#pragma once

#include <gmock/gmock.h>

#include <functional>

#include "app/scenes/TitleSceneController.h"
#include "biz/Controller.h"
#include "engine/assets/AssetLibrary.h"
#include "engine/core/DefaultLogHandler.h"
#include "engine/device/Folders.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/LoadHook.h"
#include "engine/frame/World.h"
#include "engine/input/InputSystem.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/Transform.h"
#include "navigation/SceneNavigator.h"
#include "tests/TemporaryFolder.h"

// The app with its real content, started in any of its scenes.
struct ShellFixture : testing::Test, Engine::Referable {
  // Declared before the world and so destroyed after it: the folder is still there while the world
  // is taken down.
  Engine::Testing::TemporaryFolder ownFiles;
  Engine::World world;
  // What went wrong.
  std::vector<std::string> problems;

  ShellFixture() {
    Engine::Folders::SetPersistent(ownFiles.GetPath());
    Engine::DefaultLogHandler::Get()->OnMessage.Add<&ShellFixture::OnMessage>(*this);
  }
  // Runs before the members are destroyed, while problems, which OnMessage writes to, still
  // exists.
  ~ShellFixture() override { EndReferences(); }

  // Up to the first frame.
  void Start(const std::string& scene) {
    // The loop itself calls the library's step for the end of a frame, which brings the load
    // forward. No frame of the world runs meanwhile, so a test sees the scene from its first frame
    // on.
    std::shared_ptr<Engine::SceneLoad> load = Engine::Scenes::LoadAsync(scene);
    while (!load->IsDone()) Engine::AssetLibrary::Get().OnFrameEnd();
    Engine::LoadHook::Run(Engine::LoadHook::AfterFirstScene);
  }
  void Run(int frames) {
    for (int frame = 0; frame < frames; ++frame) world.RunFrame(1.0 / 60);
  }
  // Looks at the condition before each frame, so one that already holds runs none. After 1000
  // frames, almost 17 seconds at a sixtieth each, the assertion fails and leaves this helper only:
  // the test goes on with its next line.
  void RunUntil(const std::function<bool()>& condition) {
    for (int frames = 0; !condition(); ++frames) {
      ASSERT_LT(frames, 1000) << "It never ends.";
      Run(1);
    }
  }
  void RunUntilShown(const std::string& scene) {
    // The path alone is not enough, as it can already be the new one while the navigator is still
    // busy.
    RunUntil([&] { return GetScene() == scene && Navigator().IsReady(); });
  }
  // Down in one frame and up in the next.
  void Tap(Engine::Vector3 position) {
    Engine::Vector2 point = Engine::Camera::GetMain()->SceneToScreen(position).XY();
    Engine::InputSystem::Get().FingerDown(1, point);
    Engine::InputSystem::Get().FingerUp(1, point);
    Run(2);
  }
  void TapStartButton() { Tap(Title().GetStartButton()->GetTransform().GetPosition()); }

  static KippoNavigation::SceneNavigator& Navigator() {
    return *KippoNavigation::SceneNavigator::GetInstance();
  }
  // What the business services were last told of the title.
  static KippoBiz::ControllerState GetBizState() { return KippoBiz::Controller::GetInstance()->GetState(); }
  static std::string GetScene() { return Navigator().GetCurrentScene().GetScenePath(); }
  // Tests of the hub call this too, so that scene must hold such a controller as well. Where there
  // is none, at throws.
  static KippoApp::TitleSceneController& Title() {
    return *Engine::FindComponents<KippoApp::TitleSceneController>(true).at(0);
  }

 private:
  void OnMessage(const Engine::LogMessage& message) {
    if (message.Type != Engine::LogType::Log) problems.push_back(message.Text);
  }
};
