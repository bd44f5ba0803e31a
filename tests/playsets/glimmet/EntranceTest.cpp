/*
 * Plays the park as a child would and looks at what is shown and heard. Where a touch is tested,
 * places in the scene are turned into pixels through the main camera, a finger taps or drags
 * there, and the answer is read from the animator that a multiplexer shows, from the sound
 * sources, or from the sprouts and balloons that have appeared. Frames matter here: a tap runs two
 * of them, and GetNewSounds looks no further back than that.
 */
#include <set>

#include "app/buttons/HomeButton.h"
#include "app/toys/Balloon.h"
#include "app/toys/Friend.h"
#include "app/toys/Sprout.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/Clock.h"
#include "engine/physics/PhysicsRules.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioSource.h"
#include "playsets/glimmet/LayerMask.h"
#include "tests/playsets/ParkFixture.h"
#include "touch/TouchArea.h"

using namespace Engine;
using namespace KippoApp::Toys;
using KippoMesh::MeshAnimator;

namespace {

struct EntranceTest : ParkFixture {
  static Vector2 ToScreen(Vector3 place) { return Camera::GetMain()->SceneToScreen(place).XY(); }
  static Vector2 GetMiddle(const Component& thing) {
    return ToScreen(thing.GetComponent<KippoTouch::TouchArea>()->GetBounds().Center);
  }
  static MeshAnimator& GetShown(const Component& thing) {
    return *thing.GetComponent<KippoMesh::MeshAnimatorMultiplexer>()->GetAnimator();
  }
  // The sounds that the last tap has started.
  static std::vector<std::string> GetNewSounds() {
    std::vector<std::string> names;
    // A sound that the tap started is at most two frames old; the extra half frame absorbs
    // rounding. Loops are left out, since one that has just come round would look new.
    for (const AudioSource* source : FindComponents<AudioSource>())
      if (source->IsPlaying() && !source->IsLoop() && source->GetTime() < 2.5f / 60)
        names.push_back(source->GetClip()->GetName());
    return names;
  }
};

TEST_F(EntranceTest, ItsSettingsAreInForceWhileTheChildIsThere) {
  const FlatPhysicsRules before = Physics::GetFlatRules();
  // Set to another value first, so that All below shows that entering the park has changed it.
  Physics::GetDeepRules().Layers = LayerCollisions::None();
  EnterPark();
  EXPECT_FLOAT_EQ(Time::GetFixedStep(), 1.0f / 60);
  EXPECT_EQ(Physics::GetFlatRules().Gravity.Y, -20);
  EXPECT_EQ(Physics::GetFlatRules().Layers, LayerCollisions::All());
  EXPECT_EQ(Physics::GetDeepRules().Layers, LayerCollisions::All());
  Project().NavigateToProject();
  Arrive();
  EXPECT_FLOAT_EQ(Time::GetFixedStep(), 0.02f);
  EXPECT_EQ(Physics::GetFlatRules(), before);
}

TEST_F(EntranceTest, TheParkHasItsOwnNamesForLayers) {
  EXPECT_EQ(Glimmet::LayerMask::NameToLayer("UI"), 5);
  EXPECT_EQ(Glimmet::LayerMask::LayerToName(5), "UI");
  // A name without a layer adds no bit: the mask holds layer 5 alone.
  EXPECT_EQ(Glimmet::LayerMask::GetMask({"UI", "Nothing"}), Engine::LayerMask::Of(5));
}

TEST_F(EntranceTest, TapsWhileItIsUncoveredDoNotSpoilTheHomeButton) {
  OpenTitle();
  SetOffToPark();
  RunUntil([] { return FindComponent<KippoApp::HomeButton>(); });
  // A child who taps there all the time goes home as soon as that can be done.
  for (int taps = 0;
       taps < 8 && Project().GetState() != KippoApp::Project::ProjectNavigatorState::NavigateToProject;
       ++taps) {
    // With the wait, a round is 2 + 12 = 14 frames, so eight rounds go on for nearly two seconds.
    Tap({110, 1090});
    Wait(0.2f);
  }
  Arrive();
  EXPECT_EQ(Project().GetState(), KippoApp::Project::ProjectNavigatorState::Project);
}

TEST_F(EntranceTest, EverybodyAnswersInTheirOwnWayAndComesToRest) {
  EnterPark();
  std::set<std::string> sounds;
  std::set<const KippoMesh::MeshAnimation*> tricks;
  for (const Friend* somebody : FindComponents<Friend>()) {
    SCOPED_TRACE(somebody->GetName());
    // Only those whom the narrowest screen shows.
    if (std::abs(somebody->GetTransform().GetPosition().X) > 8) continue;
    const Vector3 size = somebody->GetTransform().GetLocalScale();
    Tap(GetMiddle(*somebody));
    ASSERT_EQ(GetShown(*somebody).GetName(), "Hit");
    // The insertion fails if an earlier friend has shown the same animation, so no two may share a
    // trick, nor a sound below.
    EXPECT_TRUE(tricks.insert(GetShown(*somebody).GetAnimation()).second);
    ASSERT_EQ(GetNewSounds().size(), 1u);
    EXPECT_TRUE(sounds.insert(GetNewSounds()[0]).second);
    Wait(1.3f);
    EXPECT_EQ(GetShown(*somebody).GetName(), "Idle");
    EXPECT_TRUE(GetShown(*somebody).IsPlaying());
    EXPECT_EQ(somebody->GetTransform().GetLocalScale(), size);
  }
  // Keeps the test from passing when the loop has skipped nearly everybody.
  EXPECT_GE(tricks.size(), 10u);
}

TEST_F(EntranceTest, AChildWhoTapsAndTapsSeesTheWholeTrick) {
  EnterPark();
  const Friend& frog = *FindSceneObject("Frog")->GetComponent<Friend>();
  float farthest = 0;
  // Fifty taps are 100 frames. Were each tap to start the trick afresh, its progress would stay
  // near the beginning and not come to 0.9.
  for (int tap = 0; tap < 50; ++tap) {
    Tap(GetMiddle(frog));
    ASSERT_EQ(GetShown(frog).GetName(), "Hit");
    farthest = std::max(farthest, GetShown(frog).GetProgress());
  }
  EXPECT_GT(farthest, 0.9f);
}

TEST_F(EntranceTest, ATapAnywhereOnAWideScreenIsHeard) {
  DeviceProfile wide;
  wide.Width = 2800;
  Device::SetProfile(wide);
  EnterPark();
  Wait(1);
  for (float y = 10; y < 1200; y += 130)
    for (float x = 10; x < 2800; x += 260) {
      Tap({x, y});
      EXPECT_EQ(GetNewSounds().size(), 1u) << "at " << x << ", " << y;
      // Three frames more make this sound too old to be counted with the next tap.
      Wait(0.05f);
    }
}

TEST_F(EntranceTest, AFingerSowsARowOfFlowersBetweenTheFriends) {
  EnterPark();
  InputSystem::Get().FingerDown(1, ToScreen({-9, -3.8f, 0}));
  // The finger stays down for 36 steps of half a unit; twelve flowers are one for every three
  // steps.
  for (float x = -9; x < 9; x += 0.5f) {
    InputSystem::Get().FingerMove(1, ToScreen({x, -3.8f, 0}));
    world.RunFrame(1.0 / 60);
  }
  const std::vector<Sprout*> flowers = FindComponents<Sprout>();
  ASSERT_EQ(flowers.size(), 12u);
  EXPECT_FALSE(FindComponent<Balloon>());
  auto depthOf = [](const char* name) { return FindSceneObject(name)->GetTransform().GetPosition().Z; };
  EXPECT_LT(flowers[0]->GetTransform().GetPosition().Z, depthOf("Cat"));
  EXPECT_GT(flowers[0]->GetTransform().GetPosition().Z, depthOf("Frog"));
  Wait(21);
  EXPECT_FALSE(FindComponent<Sprout>());
}

TEST_F(EntranceTest, ABalloonBurstsOnceAndIsWholeTheNextTime) {
  EnterPark();
  // More of them than there are in the pool.
  for (int round = 0; round < 30; ++round) {
    const Vector2 sky = ToScreen({-9, 1, 0});
    Tap(sky);
    // The last one found is taken for the one that this tap brought out; the second tap has to hit
    // it at the same spot.
    const Balloon& balloon = *FindComponents<Balloon>().back();
    ASSERT_EQ(GetShown(balloon).GetName(), "Whole");
    Tap(sky);
    ASSERT_EQ(GetShown(balloon).GetName(), "Burst");
  }
}

}  // namespace
