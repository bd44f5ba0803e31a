/*
 * Loads the demo scene, touches it through the input system and looks at which sounds play and
 * whether a bubble exists. The constructor runs frames until the scene has loaded. Tap turns a
 * scene position into a screen point and puts the finger down and up before a single frame, so
 * both must be handled in that frame.
 */
#include <gtest/gtest.h>

#include "demo/choir/Bubble.h"
#include "demo/choir/Singer.h"
#include "engine/assets/AssetLibrary.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/World.h"
#include "engine/input/InputSystem.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioSource.h"

using namespace Engine;

namespace {

struct DemoSceneTest : testing::Test {
  World world;

  DemoSceneTest() {
    AssetLibrary::Get().AddDeveloperContent();
    auto load = Scenes::LoadAsync("scenes/demo");
    while (!load->IsDone()) world.RunFrame(1.0 / 60);
  }
  void Tap(Vector3 position) {
    Vector2 point = Camera::GetMain()->SceneToScreen(position).XY();
    InputSystem::Get().FingerDown(1, point);
    InputSystem::Get().FingerUp(1, point);
    world.RunFrame(1.0 / 60);
  }
};

TEST_F(DemoSceneTest, ASingerSingsWhenItIsTouched) {
  std::vector<Demo::Singer*> singers = FindComponents<Demo::Singer>();
  ASSERT_EQ(singers.size(), 5u);
  Tap(singers[1]->GetTransform().PointToScene({0, 1, 0}));
  EXPECT_TRUE(singers[1]->GetComponent<AudioSource>()->IsPlaying());
  EXPECT_FALSE(singers[0]->GetComponent<AudioSource>()->IsPlaying());
  // A touch that a singer takes must not also count as a touch of nothing.
  EXPECT_FALSE(FindComponent<Demo::Bubble>());
}

TEST_F(DemoSceneTest, ATouchOfNothingMakesABubbleThatBursts) {
  Tap({0, 4, 0});
  ASSERT_TRUE(FindComponent<Demo::Bubble>());
  EXPECT_TRUE(FindComponent<Demo::Bubble>()->GetComponent<AudioSource>()->IsPlaying());
  // 120 frames of 1/60 second are two seconds, by which time the bubble must have burst.
  for (int frame = 0; frame < 120; ++frame) world.RunFrame(1.0 / 60);
  EXPECT_FALSE(FindComponent<Demo::Bubble>());
}

}  // namespace
