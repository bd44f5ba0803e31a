/*
 * Tries out small shared components, each in a scene of a few lines: showing the right character,
 * ordering meshes, fading a sound and squashing an object. Most checks are made twice or after an
 * interruption, because these components keep state between calls. Where a test runs frames or
 * waits, the effect checked next needs that time to appear or to end.
 */
#include "engine/drawing/Renderer.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioSource.h"
#include "playsets/kestrow/common/audio/SceneAudio.h"
#include "playsets/kestrow/common/helpers/SquishScaleBehaviour.h"
#include "playsets/kestrow/common/multiplexers/CharacterMultiplexer.h"
#include "tests/playsets/kestrow/KestrowFixture.h"

namespace Kestrow::Testing {

using KestrowHelpersTest = KestrowFixture;

TEST_F(KestrowHelpersTest, AMultiplexerShowsAllWhoStandForItsValue) {
  // The value is set before the scene is built, because the multiplexer takes it up at once,
  // before any frame has run.
  Story().SetCharacter(CharacterType::Wimsy);
  Build(R"(
    Components: [Kestrow.CharacterMultiplexer]
    Children:
      - {Name: Bear, Components: {Kestrow.CharacterTypeSelector: {CharacterType: Bramble}}}
      - {Name: First, Active: false, Components: {Kestrow.CharacterTypeSelector: {CharacterType: Wimsy}}}
      - {Name: Second, Active: false, Components: {Kestrow.CharacterTypeSelector: {CharacterType: Wimsy}}})");
  auto& hosts = Get<CharacterMultiplexer>();
  EXPECT_TRUE(!At("Bear").IsActive() && At("First").IsActive() && At("Second").IsActive());
  // Two stand for Wimsy and both are shown, but the last counts as the active one, while Find
  // gives the first.
  EXPECT_EQ(hosts.GetActiveCharacter(), &Get<ICharacter>("Second"));
  EXPECT_EQ(hosts.Find(CharacterType::Wimsy), &Get<ICharacter>("First"));

  Engine::Destroy(&At("Second"));
  // After this frame the destroyed one is gone, and the other must take its place without a new
  // Activate.
  RunFrames();
  EXPECT_EQ(hosts.GetCharacterType(), CharacterType::Wimsy);
  EXPECT_EQ(hosts.GetActiveCharacter(), &Get<ICharacter>("First"));

  // No selector stands for Unknown, so all are hidden and there is no active character.
  hosts.Activate(CharacterType::Unknown);
  EXPECT_FALSE(At("First").IsActive() || hosts.GetActiveCharacter());
}

TEST_F(KestrowHelpersTest, ALayerOrderReachesTheActiveMeshesBelowIt) {
  Build(R"(
    Components: {Kestrow.MeshLayerOrder: {SortingLayerName: Foreground, SortingOrder: 3}}
    Children:
      - {Name: Shown, Picture: pictures/ui/arrow-button.svg}
      - {Name: Hidden, Active: false, Picture: pictures/ui/arrow-button.svg})");
  RunFrames();
  EXPECT_EQ(Get<Engine::Renderer>("Shown").GetSortingLayer(), Engine::SortingLayer::Foreground);
  EXPECT_EQ(Get<Engine::Renderer>("Shown").GetSortingOrder(), 3);
  // An inactive mesh is passed over and keeps its own order.
  EXPECT_EQ(Get<Engine::Renderer>("Hidden").GetSortingOrder(), 0);
}

TEST_F(KestrowHelpersTest, SceneAudioFadesInOnceAndOut) {
  Build(
      R"(Components: {Kestrow.Audio.SceneAudio: {AudioClip: sounds/app/title-music.abc, DelayIn: 0.5, Volume: 0.6}})");
  auto& audio = Get<Audio::SceneAudio>();
  auto sources = [&] { return At().GetComponentsInChildren<Engine::AudioSource>(); };
  Wait(0.2f);
  // The sound begins by itself, and 0.2 seconds is still within its delay of 0.5. Stopped there,
  // it must not even make a source later.
  audio.StopPlayback();
  Wait(1);
  EXPECT_TRUE(sources().empty());

  // The second start finds the sound already playing and must not add another source. Each wait
  // covers the delay and the fade.
  for (int time = 0; time < 2; ++time) {
    audio.StartPlayback();
    Wait(1.7f);
  }
  ASSERT_EQ(sources().size(), 1u);
  EXPECT_NEAR(sources()[0]->GetVolume(), 0.6f, 0.001f);
  audio.StopPlayback();
  // The sound fades out rather than stopping dead: it still plays after 0.5 seconds and is off by
  // 1.2.
  Wait(0.5f);
  EXPECT_TRUE(sources()[0]->IsPlaying());
  Wait(0.7f);
  EXPECT_FALSE(sources()[0]->IsPlaying());
}

TEST_F(KestrowHelpersTest, ASquashKeepsAreaAndBottomAndDoesNotCreep) {
  Build(
      R"({Position: [0, 3], Scale: 2, Components: {Kestrow.SquishScaleBehaviour: {Enabled: false, LocalBottom: [0, -1]}}})");
  auto& squish = Get<SquishScaleBehaviour>();
  const Engine::Transform& transform = At().GetTransform();
  // Nothing is squashed yet, so this must leave the scale of 2 alone.
  squish.Stop();
  for (int time = 0; time < 10; ++time) {
    squish.Trigger();
    // The squash starts at 0.7 of the resting height, 2 * 0.7 = 1.4. If it took the present scale
    // instead, it would creep with each trigger.
    EXPECT_NEAR(transform.GetLocalScale().Y, 1.4f, 1e-4f);
    // By turns the squash is cut short after 4 frames and left to finish in 31.
    RunFrames(time % 2 ? 31 : 4);
    EXPECT_NEAR(transform.GetLocalScale().X * transform.GetLocalScale().Y, 4, 1e-4f);
    // The bottom is at 3 - 2 * 1 = 1 at rest, so the object has to move down as it gets flatter.
    EXPECT_NEAR(transform.PointToScene({0, -1}).Y, 1, 1e-4f);
  }
  EXPECT_FALSE(squish.IsEnabled());
  EXPECT_EQ(transform.GetLocalScale().Y, 2);
}

}  // namespace Kestrow::Testing
