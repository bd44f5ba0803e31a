/*
 * Checks the town's clocks, fountain, sound sources and distance reporter. Each test builds a
 * scene, changes a time, a position or a target, runs a few frames so that the components notice,
 * and reads the hands, the volume or the reports. The clock block is compared with the real local
 * time, so that result depends on when the test runs.
 */
#include "playsets/quendle/utilities/ProximityReporter.h"
#include "tests/playsets/quendle/TownFixture.h"
#include "utils/dates/DateTimeUtil.h"

using namespace Engine;

namespace {

struct TownSceneryTest : Quendle::Testing::TownFixture {
  // Clockwise from twelve.
  float DegreesOf(const char* hand) {
    // Angles grow anticlockwise, so they are subtracted. Starting from 720 keeps the result
    // positive before fmod: an angle of -105 gives 825 and then 105.
    return std::fmod(720 - FindSceneObject(hand)->GetTransform().GetLocalAngle(), 360.0f);
  }
  // Negative when it is not playing.
  static float FountainVolume() {
    for (AudioSource* source : FindComponents<AudioSource>())
      if (source->IsPlaying() && source->GetClip()->GetName().find("fountain-loop") != std::string::npos)
        return source->GetVolume();
    return -1;
  }
};

}  // namespace

TEST_F(TownSceneryTest, AClockShowsTheTimeThatItIsGiven) {
  // The hour hand turns 30 degrees an hour, so 3:30 is 3.5 * 30 = 105. 15:30 with 10 hours added
  // is 1:30, or 45. 01:10:30 less two hours is 23:10:30, or 11.175 * 30 = 335.25, with the minute
  // hand at 10.5 * 6 = 63. Text that is not a time leaves both hands at twelve.
  struct {
    const char* Time;
    int Offset;
    float Hour, Minute;
  } const cases[] = {{"3:30", 0, 105, 180},
                     {"15:30", 10, 45, 180},
                     {"2020-01-31 01:10:30", -2, 335.25f, 63},
                     {"teatime", 0, 0, 0}};
  for (const auto& clock : cases) {
    Build(
        Format("{{Components: {{Quendle.ClockHands: {{HourHandObject: Hour, MinuteHandObject: Minute, "
               "SpecificTime: '{0}', TimeOffset: {1} }} }}, Children: [{{Name: Hour}}, {{Name: Minute}}] }}",
               clock.Time, clock.Offset));
    RunFrames(2);
    EXPECT_NEAR(DegreesOf("Hour"), clock.Hour, 0.01) << clock.Time;
    EXPECT_NEAR(DegreesOf("Minute"), clock.Minute, 0.01) << clock.Time;
    // The old hands have to be gone before the next round, which looks for them by the same names.
    Destroy(&At());
    RunFrames();
  }
}

TEST_F(TownSceneryTest, TheClockBlockTellsTheLocalTime) {
  BuildTown(BlockAt("Clock", 0, 0, "clock"));
  const auto now = KippoUtils::DateTimeUtil::Now().time_since_epoch() % std::chrono::hours(12);
  const float degrees = std::chrono::duration<float, std::ratio<3600>>(now).count() * 30;
  // The remainder folds the difference into -180 to 180, so 359.9 against 0.1 counts as 0.2
  // degrees apart.
  EXPECT_NEAR(std::remainder(DegreesOf("Hour") - degrees, 360), 0, 1);
}

TEST_F(TownSceneryTest, AFountainFadesWithDistanceAlsoAfterItWasCarried) {
  BuildTown(BlockAt("Fountain", 0, 0, "fountain"));
  auto volumeWithTownAt = [&](float x) {
    Spot().GetTransform().SetLocalPosition({x, -2, Spot().GetTransform().GetLocalPosition().Z});
    RunFrames(2);
    return FountainVolume();
  };
  for (int round = 0; round < 2; ++round) {
    // Exactly 0 means that the loop still plays, unheard; a stopped one would give -1, as it does
    // below while the fountain is carried.
    EXPECT_EQ(volumeWithTownAt(-12), 0);
    EXPECT_NEAR(volumeWithTownAt(4), 0.5, 0.4);
    EXPECT_EQ(volumeWithTownAt(0), 1);
    Lift(0, Grip(0, 0), Grip(0, 6));
    EXPECT_LT(FountainVolume(), 0);
    Up(0, Grip(0, 6));
    Wait(1.5f);
  }
  Destroy(&At());
  RunFrames(2);
  EXPECT_LT(FountainVolume(), 0);
}

TEST_F(TownSceneryTest, ASoundSourcePlaysAnotherSoundWhenAsked) {
  Build(R"(
    Components: [Quendle.Audio.AudioOnEnable]
    Children: [{Name: Horn, Components: {Engine.AudioSource: {Clip: sounds/quendle/welcome.abc, PlayOnEnable: false}}}])");
  auto& source = Get<Quendle::Audio::AudioOnEnable>();
  EXPECT_FALSE(source.GetAudioPlayer());
  // The horn does not play by itself, so the one sound counted comes from this call.
  source.PlayAudio(&At("Horn"));
  EXPECT_TRUE(source.GetAudioPlayer());
  EXPECT_EQ(CountSounds("welcome"), 1);
}

TEST_F(TownSceneryTest, AReporterTellsCloseAndFarByTurns) {
  Build(R"(
    Components: {Quendle.ProximityReporter: {Target: Other, CloseDistance: 8, FarDistance: 9}}
    Children: [{Name: Target, Position: [2, 0]}, {Name: Other, Position: [8.5, 0]}])");
  auto& reporter = Get<Quendle::ProximityReporter>();
  reporter.SetTarget(&At("Target").GetTransform());
  reporter.SetCloseDistance(1);
  reporter.SetFarDistance(3);
  std::string reports;
  reporter.OnBecomeClose.Add([&](Quendle::ProximityReporter&) { reports += "close "; });
  reporter.OnBecomeFar.Add([&](Quendle::ProximityReporter&) { reports += "far "; });
  // With limits 1 and 3, x = 2 lies between them and changes nothing. 1 reports close, 0 is still
  // close, 3 reports far, 9 is still far, and -0.5 reports close again. The z of 50 must not
  // count, or the target would never be close.
  for (float x : {2.0f, 1.0f, 2.0f, 0.0f, 3.0f, 2.0f, 9.0f, -0.5f}) {
    At("Target").GetTransform().SetLocalPosition({x, 0, 50});
    RunFrames(2);
  }
  EXPECT_EQ(reports, "close far close ");
}
