/*
 * Volume and playback are checked against what drives them: pieces that attach, objects that are
 * switched on, the place of a music source, the speed of a moving thing, and the pause and the
 * gate that hold sound back. Scenes come from BuildSpot or Build, and the tests let time pass with
 * Wait or RunFrames before they read a source, since fades and controlled loops change from frame
 * to frame.
 */
#include "playset/core/audio/AudioGate.h"
#include "playset/core/audio/ControlledAudio.h"
#include "playset/core/audio/MusicManager.h"
#include "playset/core/audio/MusicOnEnable.h"
#include "playset/scene/PlaysetSceneController.h"
#include "tests/playset/spots/SpotFixture.h"

using namespace Engine;

namespace KippoPlayset::Testing {

namespace {

using AudioTest = SpotFixture;

const std::string BareSound =
    "{Name: Sound, Components: {Engine.AudioSource: {Clip: sounds/demo/spots/roll-loop.sound, Volume: 0.8}}}";

TEST_F(AudioTest, EachPlayIsScaledFromTheAuthoredVolume) {
  BuildSpot(
      "Position: [7, 0], Template: templates/playset/socket.yaml, Components: "
      "{KippoPlayset.Audio.SocketAudio: {AttachAudio: Sound}}, Children: [" +
      BareSound + "]");
  auto& source = Part<AudioSource>("Sound");
  for (int i = 0; i < 3; ++i) {
    Manager().StashPiece(&Put(SocketAt("It")));
    // Every round must give 0.16. Scaling the volume left by the last play would give 0.032 in the
    // second round.
    EXPECT_FLOAT_EQ(source.GetVolume(), 0.8f / 5);
  }
  source.Stop();
  Get<Scene::PlaysetSceneController>().SetPaused(true);
  RunFrames();
  Put(SocketAt("It"));
  EXPECT_FALSE(source.IsPlaying());
}

TEST_F(AudioTest, AudioOnEnableIsSilentTheFirstTime) {
  BuildSpot(
      "Components: {KippoPlayset.Audio.AudioOnEnable: {Audio: Sound, StopOnDisable: true}}, Children: [" +
      BareSound + "]");
  auto& source = Part<AudioSource>("Sound");
  EXPECT_FALSE(source.IsPlaying());
  // The object is enabled from the start, so it is switched off first to make the true that
  // follows its second time.
  for (bool isOn : {false, true, false}) {
    Part().SetActive(isOn);
    EXPECT_EQ(source.IsPlaying(), isOn);
  }
}

TEST_F(AudioTest, MusicFollowsItsSourceUnderTheMasterVolume) {
  BuildSpot("Template: templates/demo/spots/music-box.yaml, With: {Reach: 12}");
  auto& manager = Get<Audio::MusicManager>();
  manager.FadeIn();
  Wait(0.75f);
  // Half the volume after 0.75 seconds puts the whole fade at about 1.5, so the second more that
  // follows completes it.
  EXPECT_NEAR(VolumeOf("Sounds/Tune"), 0.5, 0.03);
  Wait(1);
  // With a reach of 12, a distance of 6 leaves 1 - 6 / 12 = 0.5, and 13 is beyond hearing. The
  // return to 0 shows that the music comes back.
  for (auto [x, volume] : {std::pair{0.0f, 1.0f}, {-6.0f, 0.5f}, {13.0f, 0.0f}, {0.0f, 1.0f}}) {
    Part<Core::Moveable>().SetPosition({x, 0});
    Wait(0.3f);
    EXPECT_NEAR(VolumeOf("Sounds/Tune"), volume, 0.01) << x;
  }

  // The fade that is replaced would outlast the other, which begins from there.
  manager.FadeIn();
  Wait(0.2f);
  const float volume = VolumeOf("Sounds/Tune");
  manager.FadeOut();
  RunFrames();
  // A fade-out that began at full volume would show here as a jump upwards.
  EXPECT_LT(VolumeOf("Sounds/Tune"), volume + 0.05f);
  Wait(2);
  EXPECT_EQ(VolumeOf("Sounds/Tune"), 0);
}

TEST_F(AudioTest, AFadeOfNoTimeArrivesAndNoLoopOutlivesItsScene) {
  Build(R"(
    Components: [KippoPlayset.Audio.MusicManager, KippoPlayset.Core.Moveable]
    Children:
      - {Name: Music, Components: {KippoPlayset.Audio.MusicOnEnable: {Audio: Sound}}, Children: [)" +
        BareSound + R"(]}
      - {Name: Motor, Components: {KippoPlayset.Audio.MotionControlledAudio: {Audio: Sound, Moveable: ..}}, Children: [)" +
        BareSound + "]}");
  // These references turn false once their object is destroyed, which the end of the test asks
  // about; plain ones would dangle.
  Ref<AudioSource> music = &Get<AudioSource>("Music/Sound"), motor = &Get<AudioSource>("Motor/Sound");
  Get<Audio::MusicManager>().FadeIn();
  RunFrames(2);
  // The fade-in has been asked for, but the music does not start until the gate opens.
  EXPECT_FALSE(music->IsPlaying());
  Audio::AudioGate::SetOpen(true);
  Wait(0.3f);
  EXPECT_NEAR(music->GetVolume(), 1, 0.01);
  Destroy(&At());
  RunFrames(3);
  EXPECT_FALSE(music);
  EXPECT_FALSE(motor);
}

TEST_F(AudioTest, AControlledLoopFollowsTheSpeedAndComesBackAsALoop) {
  Build(R"(
    Components:
      KippoAudio.AudioSet:
      KippoPlayset.Core.Moveable:
      KippoPlayset.Audio.MotionControlledAudio: {Audio: Hum, Moveable: ., MaxSpeed: 0.2, MaxPitch: 2}
    Children: [{Name: Hum, Components: {KippoAudio.AudioSetElement: {AudioClip: sounds/app/spots/knock.sound, Volume: 0.8}}}])");
  Get<Core::Moveable>().SetVelocity({0.1f, 0});
  for (int round = 0; round < 2; ++round) {
    Wait(1);
    auto& source = Get<AudioSource>("Hum/Hum");
    EXPECT_TRUE(source.IsPlaying());
    // A speed of 0.1 is half of MaxSpeed: half of the authored 0.8 is 0.4, and the pitch is
    // halfway from 1 to 2.
    EXPECT_NEAR(source.GetVolume(), 0.4, 0.01);
    EXPECT_NEAR(source.GetPitch(), 1.5, 0.01);
    // The second round finds a new source in its place, which must play with the same volume and
    // pitch.
    Destroy(&source.GetSceneObject());
  }
}

}  // namespace

}  // namespace KippoPlayset::Testing
