/*
 * Runs a whole world on the real scenes and leads it from the title into the park. EnterPark opens
 * the title, asks the navigator for the park and runs frames until it is ready; tests that act in
 * between call these steps themselves, in this order. Wait, RunUntil and Tap move the world on by
 * frames of a sixtieth of a second.
 */
#pragma once

#include <gmock/gmock.h>

#include <functional>

#include "engine/device/Preferences.h"
#include "engine/frame/World.h"
#include "engine/input/InputSystem.h"
#include "engine/scene/SceneLoad.h"
#include "playsets/glimmet/ContentInfo.h"
#include "project/ProjectInfo.h"
#include "project/ProjectNavigator.h"
#include "tests/TemporaryFolder.h"

// A running world with the app's real content, and a finger.
struct ParkFixture : testing::Test {
  using ProjectNavigator = KippoApp::Project::ProjectNavigator;

  // Stands before the world, so that it is destroyed after it.
  Engine::Testing::TemporaryFolder folder;
  Engine::World world;

  ParkFixture() { Engine::Folders::SetPersistent(folder.GetPath()); }

  static ProjectNavigator& Project() { return *ProjectNavigator::GetInstance(); }
  void OpenTitle() {
    const auto load = Engine::Scenes::LoadAsync("scenes/title");
    RunUntil([&] { return load->IsDone(); });
    ProjectNavigator::Init();
  }
  static void SetOffToPark() {
    Project().NavigateToContent(
        KippoApp::Project::ProjectInfo::GetInstance()->GetContentInfo<Glimmet::ContentInfo>(), false);
  }
  void Arrive() {
    RunUntil([] { return Project().IsReady(); });
  }
  void EnterPark() {
    OpenTitle();
    SetOffToPark();
    Arrive();
  }

  void Wait(float seconds) {
    for (long frame = std::lround(seconds * 60); frame > 0; --frame) world.RunFrame(1.0 / 60);
  }
  void RunUntil(const std::function<bool()>& condition) {
    for (int frame = 0; !condition(); ++frame) {
      // This leaves only RunUntil: after 1000 frames, nearly 17 seconds, the test is marked as
      // failed but its caller goes on.
      ASSERT_LT(frame, 1000) << "It never ends.";
      world.RunFrame(1.0 / 60);
    }
  }
  // In pixels. The finger is lifted in the frame after these seconds.
  void Tap(Engine::Vector2 point, float seconds = 1.0f / 60) {
    Engine::InputSystem::Get().FingerDown(1, point);
    Wait(seconds);
    Engine::InputSystem::Get().FingerUp(1, point);
    world.RunFrame(1.0 / 60);
  }
};
