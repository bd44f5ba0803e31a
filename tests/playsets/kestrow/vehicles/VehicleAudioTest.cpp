/*
 * Listens to one vehicle, the tractor, by reading the volume, pitch and play time of the audio
 * sources under its channels. Tests honk, work the motor, drop the vehicle or start its music,
 * then let time pass and compare loudness. The fixture leaves the motor off, so silence is where
 * they start.
 */
#include "playsets/kestrow/driving/audio/VehicleAudio.h"

#include "playsets/kestrow/driving/audio/VehicleMusic.h"
#include "tests/playsets/kestrow/vehicles/VehicleFixture.h"

using namespace Engine;

namespace Kestrow::Driving {

struct VehicleAudioTest : Testing::VehicleFixture {
  VehicleAudioTest() { Show("Tractor"); }

  std::vector<AudioSource*> Voices(const std::string& channel) const {
    return At("Fleet/Tractor/Audio/" + channel).GetComponentsInChildren<AudioSource>();
  }
  // A voice that has stopped keeps its volume, so only those that play are added up.
  float Loudness(const std::string& channel) const {
    float sum = 0;
    for (const AudioSource* voice : Voices(channel)) sum += voice->IsPlaying() ? voice->GetVolume() : 0;
    return sum;
  }
};

TEST_F(VehicleAudioTest, HornIsDebouncedAndTheNewestOfThreeVoicesDrownsTheOthers) {
  VehicleAudio& audio = *Vehicle().GetAudio();
  audio.HonkHorn();
  Wait(0.1f);
  audio.HonkHorn();
  EXPECT_EQ(Voices("Horn").size(), 1u);

  // Four more honks, spaced widely enough to count, make five in all for three voices.
  for (int i = 0; i < 4; ++i) {
    Wait(0.25f);
    audio.HonkHorn();
  }
  const auto voices = Voices("Horn");
  ASSERT_EQ(voices.size(), 3u);
  // The fourth took the first one's voice, and the fifth the second one's.
  EXPECT_LT(voices[1]->GetTime(), voices[0]->GetTime());
  // A shorter play time means a later start, so from newest to oldest the voices are 1, 0 and 2.
  EXPECT_LT(voices[0]->GetTime(), voices[2]->GetTime());
  Wait(0.6f);
  EXPECT_EQ(voices[1]->GetVolume(), 1);
  // Once the older two have faded, the sum is that of the newest voice alone.
  EXPECT_NEAR(Loudness("Horn"), 1, 0.05f);
}

TEST_F(VehicleAudioTest, EngineFollowsTheMotor) {
  // On the road its controller keeps it from doing a wheelie.
  Vehicle().GetRigidbody().SetRotationFrozen(true);
  EXPECT_EQ(Loudness("EngineIdle") + Loudness("EngineRunning"), 0);
  Motor().Neutral();
  EXPECT_GT(Loudness("EngineStart"), 0);
  Wait(0.1f);
  Motor().Gas(1);
  EXPECT_GT(Loudness("EngineRev"), 0);
  Wait(0.2f);
  EXPECT_EQ(Loudness("EngineRunning"), 0) << "ducked by the start";
  Wait(2.5f);
  EXPECT_NEAR(Loudness("EngineRunning"), 0.8f, 0.01f);
  EXPECT_NEAR(Voices("EngineRunning")[0]->GetPitch(), 1.2f, 0.01f);
  EXPECT_NEAR(Loudness("EngineIdle"), 0, 0.01f);

  Motor().Brake(-1);
  RunUntil([&] { return Loudness("Brake") > 0; });
  Wait(3);
  EXPECT_EQ(Loudness("Brake"), 0);
  EXPECT_NEAR(Loudness("EngineRunning"), 0, 0.01f);
  EXPECT_NEAR(Loudness("EngineIdle"), 0.8f, 0.01f);

  Vehicle().GetAudio()->SetEnabled(false);
  EXPECT_EQ(Loudness("EngineIdle"), 0);
}

TEST_F(VehicleAudioTest, AHigherFallLandsLouderAndItsClipsTakeTurns) {
  const auto fall = [&](float height) {
    // The last landing has to die away first, or the loop below would stop at once and measure the
    // old sound.
    Wait(2);
    Vehicle().SetPosition({0, height});
    RunUntil([&] { return Loudness("Land") > 0; });
    return Loudness("Land");
  };
  const float low = fall(0.5f);
  EXPECT_GT(fall(3), 2 * low);

  auto& clips = Get<VehicleAudioClipSet>("Fleet/Tractor/Audio/Land");
  // Two draws in a row must differ, whichever of the two arguments is evaluated first.
  for (int i = 0; i < 20; ++i) EXPECT_NE(clips.GetRandomClip().Get(), clips.GetRandomClip().Get());
}

TEST_F(VehicleAudioTest, MusicComesBackAfterItHasFadedOut) {
  VehicleMusic& music = *Vehicle().GetMusic();
  music.OnStartDriving();
  // Still within the delay before the music starts, so the stop has to cancel a start that is
  // pending.
  Wait(0.5f);
  music.OnPitstop();
  Wait(2);
  EXPECT_FALSE(music.IsPlaying()) << "called off during its delay";

  // The fade lasts one second at a pit stop and three on arrival. Each is checked 0.2 seconds
  // before and after its end, at 0.8 and 1.2 or at 2.8 and 3.2. The second round also shows that
  // the volume is back at 1 after a fade.
  for (const auto& [stop, seconds] :
       {std::pair(&VehicleMusic::OnPitstop, 1.0f), {&VehicleMusic::OnArrive, 3.0f}}) {
    music.OnStartDriving();
    Wait(2.7f);
    ASSERT_TRUE(music.IsPlaying());
    EXPECT_EQ(music.GetComponentInChildren<AudioSource>()->GetVolume(), 1);
    (music.*stop)();
    Wait(seconds - 0.2f);
    EXPECT_TRUE(music.IsPlaying());
    Wait(0.4f);
    EXPECT_FALSE(music.IsPlaying());
  }
}

}  // namespace Kestrow::Driving
