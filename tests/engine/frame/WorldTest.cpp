#include "engine/frame/World.h"

#include <gmock/gmock.h>

#include "tests/engine/Recorder.h"

using namespace Engine;
using namespace Engine::Testing;

TEST(WorldTest, WhatIsMadeWhileTheWorldEndsGoesWithIt) {
  static Ref<SceneObject> s_late;
  {
    World world;
    SceneObject& manager = SceneObject::Create("Manager");
    manager.KeepAcrossScenes();
    Recorder& recorder = manager.AddComponent<Recorder>();
    recorder.When = "destroy";
    recorder.Action = [](Recorder&) { s_late = &SceneObject::Create("Late"); };
  }
  EXPECT_NE(s_late, Ref<SceneObject>());
  EXPECT_FALSE(s_late);
}
