/*
 * Plays the park's sounds from one object called Ride and listens to the audio sources that are
 * playing. Make builds a camera, two sources to play from and the Ride with the component under
 * test. The tests then move it, push it or switch it, and compare the volumes or the pitch. Most
 * checks read the volumes of all playing sources at once, so a sound too many fails as well as one
 * too few.
 */
#include "audio/AudioManager.h"
#include "engine/assets/AssetStore.h"
#include "mesh/MeshAnimator.h"
#include "playset/core/audio/AudioGate.h"
#include "playsets/glimmet/audio/BouncyAudioOnForce.h"
#include "playsets/glimmet/audio/MeshAudioAnimator.h"
#include "playsets/glimmet/audio/MotionControlledAudio.h"
#include "playsets/glimmet/audio/OneShotAudio.h"
#include "playsets/glimmet/audio/RideAudio.h"
#include "playsets/glimmet/moles/BoopAMoleMusicDriver.h"
#include "tests/playset/FingerFixture.h"

using namespace Engine;
using namespace Glimmet::Audio;
using testing::ElementsAre;
using testing::FloatNear;

namespace {

struct ParkSoundsTest : KippoPlayset::Testing::FingerFixture {
  // The view reaches from -9.6 to 9.6. The sounds are bare sources, which leave the scene when they are
  // played.
  void Make(const std::string& component) {
    KippoAudio::AudioManager::InitializeOnLoad();
    KippoPlayset::Audio::AudioGate::SetOpen(true);
    Build(R"(
      Children:
        - {Name: Camera, Tag: MainCamera, Components: {Engine.Camera: {Size: 6}}}
        - {Name: Loop, Components: {Engine.AudioSource: {Clip: sounds/demo/spots/roll-loop.sound, Loop: true}}}
        - {Name: Knock, Components: {Engine.AudioSource: {Clip: sounds/app/spots/boing.sound}}}
        - {Name: Ride, Components: {KippoPlayset.Core.Moveable: {}, )" +
          component + "}}");
  }
  void MoveTo(float x) { Get<KippoPlayset::Core::Moveable>("Ride").SetPosition({x, 0}); }
  // An empty list means that nothing plays, while a single 0 means that a source is running but
  // cannot be heard. The tests tell the two apart.
  static std::vector<float> Volumes() {
    std::vector<float> volumes;
    for (const AudioSource* source : FindComponents<AudioSource>())
      if (source->IsPlaying()) volumes.push_back(source->GetVolume());
    return volumes;
  }
  // Asks for exactly one playing source, with a volume within 0.01.
  static auto Is(float volume) { return ElementsAre(FloatNear(volume, 0.01f)); }
};

TEST_F(ParkSoundsTest, ARideIsLouderTheFasterAndTheNearerAndEndsWithItsScene) {
  Make(
      "Glimmet.Spots.Carousel.CarouselAudio: {Audio: ../Loop, SpeedRange: [0, 2], VolumeSensitivity: 0.5, "
      "DistanceRolloffCurve: [[0, 1], [1, 0]]}");
  auto& ride = Get<Glimmet::Spots::Carousel::CarouselAudio>("Ride");
  // Speed 1 is half of the range and gives 0.5; speed 5 is past it and gives no more than 1. At
  // full speed, 5.3 from the middle gives half the volume, so the curve ends at 10.6, one unit
  // outside the view, and 11 is silent.
  for (auto [speed, x, volume] :
       {std::array{0.0f, 0.0f, 0.0f}, {1, 0, 0.5f}, {5, 0, 1}, {2, -5.3f, 0.5f}, {2, 11, 0}}) {
    ride.UpdateSpeed(speed);
    MoveTo(x);
    Wait(0.3f);
    EXPECT_THAT(Volumes(), Is(volume)) << speed << " at " << x;
  }
  // The playing source has left the scene, so it would go on by itself if the ride did not stop
  // it.
  Destroy(&ride);
  RunFrames();
  EXPECT_THAT(Volumes(), ElementsAre());
}

TEST_F(ParkSoundsTest, TheMolesMusicIsHigherWithEachWinUntilItIsReset) {
  Make(
      "Glimmet.Spots.BoopAMole.BoopAMoleMusicDriver: {Audio: ../Loop, PitchRange: [1.1, 1.4], "
      "PitchIncreaseOnWin: 0.2, DistanceRolloffCurve: [[0, 1], [1, 0]]}");
  Wait(1);
  auto& music = Get<Glimmet::Spots::BoopAMole::BoopAMoleMusicDriver>("Ride");
  // Gives the pitch of the first source that plays, or 0 if none does, which no expected pitch
  // equals.
  auto getPitch = [] {
    for (const AudioSource* source : FindComponents<AudioSource>())
      if (source->IsPlaying()) return source->GetPitch();
    return 0.0f;
  };
  EXPECT_FLOAT_EQ(getPitch(), 1.1f);
  // The first win adds 0.2 to 1.1. The second would give 1.5 and is cut to 1.4, the end of the
  // range.
  for (float pitch : {1.3f, 1.4f}) {
    music.Win();
    EXPECT_FLOAT_EQ(getPitch(), pitch);
  }
  music.Reset();
  EXPECT_FLOAT_EQ(getPitch(), 1.1f);
}

TEST_F(ParkSoundsTest, ACupFollowsItsSpeedAtOnceOrDiesAway) {
  Make("Glimmet.Spots.TeaCupRide.TeaCupAudio: {Audio: ../Loop, VolumeDecreaseSpeed: 0.5}");
  auto& cup = Get<Glimmet::Spots::TeaCupRide::TeaCupAudio>("Ride");
  Get<KippoPlayset::Core::Moveable>("Ride").SetLocalVelocity({-0.8f, 0});
  RunFrames();
  // The loop already runs, but the cup's speed of 0.8 is not heard until it is enabled. The sign
  // of the velocity does not matter.
  EXPECT_THAT(Volumes(), Is(0));
  cup.EnableVelocityBasedAudio();
  RunFrames();
  EXPECT_THAT(Volumes(), Is(0.8f));
  cup.DisableVelocityBasedAudio();
  // The volume is halved in each frame: 0.8, 0.4, 0.2.
  RunFrames(2);
  EXPECT_THAT(Volumes(), Is(0.2f));
}

TEST_F(ParkSoundsTest, AOneShotWaitsForItsSecondEnablingAndDoesNotWearOut) {
  Make("Glimmet.Audio.OneShotAudio: {Audio: ../Knock, Moveable: ., PlayOnEnable: true}");
  // PlayOnEnable is set, yet the enabling that comes with the build plays nothing.
  EXPECT_THAT(Volumes(), ElementsAre());
  MoveTo(7);
  // The distance must be applied to the source's first volume every time. Applied to the last
  // result, 0.2 would become 0.04 in the second round.
  for (int round = 0; round < 3; ++round) {
    At("Ride").SetActive(false);
    At("Ride").SetActive(true);
    EXPECT_THAT(Volumes(), Is(0.2f));
  }
}

TEST_F(ParkSoundsTest, ASinkMayListenToOneDirection) {
  Make("Glimmet.Audio.AudioOnForce: {Audio: ../Knock, IgnoreDirection: false}");
  // A force straight to the side is ignored, while one that points mostly up plays at full volume.
  Get<AudioOnForce>("Ride").ApplyForce({1, 0});
  EXPECT_THAT(Volumes(), ElementsAre());
  Get<AudioOnForce>("Ride").ApplyForce({0.1f, 0.5f});
  EXPECT_THAT(Volumes(), Is(1));
}

TEST_F(ParkSoundsTest, AnImpactIsMixedByItsWeight) {
  Make("Glimmet.Audio.BouncyAudioOnForce: {LightAudio: ../Knock, HeavyAudio: ../Loop, WeightRange: [0, 4]}");
  // A force of 1 is a quarter of the range up to 4, so the heavy sound gets 0.25 and the light one
  // the remaining 0.75.
  Get<BouncyAudioOnForce>("Ride").ApplyForce({0, -1});
  RunFrames();
  EXPECT_THAT(Volumes(), ElementsAre(0.75f, 0.25f));
}

TEST_F(ParkSoundsTest, AnAnimationPlaysItsTrackAndTakesItAlongWhenItStops) {
  Make(
      R"(KippoMesh.MeshAnimationSource: {Animation: pictures/glimmet/friends/frog-hit.svg}, KippoMesh.MeshAnimator: {AutoPlay: false},
          Glimmet.MeshAudio.MeshAudioAnimator: {StopAudioWithAnimation: true})");
  auto& animator = Get<KippoMesh::MeshAnimator>("Ride");
  animator.Play();
  RunFrames(2);
  EXPECT_THAT(Volumes(), ElementsAre()) << "it has no track";
  animator.Stop();

  auto& track = AssetStore::Get().Create<KippoAudio::AudioAnimation>("Track");
  track.SetFrameCount(12);
  // The sound starts at frame 6 of 12 with a volume of 0.4, so nothing is heard right after Play
  // and one source is once the index has passed 6.
  track.SetElements({{Get<AudioSource>("Loop").GetClip(), 6, "", true, 1, 0.4f}});
  Get<Glimmet::MeshAudio::MeshAudioAnimator>("Ride").SetAudioAnimations({&track});
  animator.Play();
  EXPECT_THAT(Volumes(), ElementsAre());
  RunUntil([&] { return animator.GetCurrentIndex() > 6; });
  EXPECT_THAT(Volumes(), Is(0.4f));
  // The clip is a loop and would not end by itself; StopAudioWithAnimation ends it together with
  // the animation.
  animator.Stop();
  EXPECT_THAT(Volumes(), ElementsAre());
}

TEST_F(ParkSoundsTest, MutingStartsNoLoop) {
  Make("Glimmet.Audio.MotionControlledAudio: {Audio: ../Loop, Moveable: .}");
  auto& hum = Get<MotionControlledAudio>("Ride");
  // Disabled before it has played anything, the hum must not start a source, not even a silent
  // one.
  hum.SetEnabled(false);
  EXPECT_THAT(Volumes(), ElementsAre());
  hum.SetEnabled(true);
  Get<KippoPlayset::Core::Moveable>("Ride").SetVelocity({1, 0});
  Wait(0.5f);
  EXPECT_THAT(Volumes(), Is(1));
  hum.SetEnabled(false);
  // Once the loop is running, disabling only turns it down to 0 and the source keeps playing.
  EXPECT_THAT(Volumes(), Is(0));
}

}  // namespace
