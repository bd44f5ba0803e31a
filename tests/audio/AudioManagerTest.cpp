/*
 * Checks how the manager lends out players, takes them back and fades volumes. Play hands out a
 * reference to a player, and when its sound ends the player calls its completion delegate and goes
 * back to an inactive pool, which empties the reference. The same player may then serve someone
 * else, so much here is about old references, delegates and fades not reaching the new use.
 * Sources that belong to a scene are played in place and never enter the pool. Time passes only
 * through RunFrames or the world, so each test decides when a sound ends.
 */
#include "audio/AudioManager.h"

#include "engine/frame/LoadHook.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioListener.h"
#include "tests/audio/AudioFixture.h"

using namespace Engine;
using namespace KippoAudio;

namespace {

using AudioManagerTest = KippoAudio::Testing::AudioFixture;
using AudioPlayerTest = KippoAudio::Testing::AudioFixture;
using VolumeFadeTest = KippoAudio::Testing::AudioFixture;

// Counts the calls of a delegate and remembers the last player.
struct Listener : Referable {
  int Count = 0;
  AudioPlayer* Last = nullptr;
  void OnCall(AudioPlayer* player) {
    ++Count;
    Last = player;
  }
  AudioPlayer::Delegate Get() { return AudioPlayer::Delegate::Method<&Listener::OnCall>(*this); }
};

TEST(AudioManagerStartTest, TheManagerIsThereAfterTheFirstSceneAndUntilTheAppQuits) {
  World world;
  Scene& first = Scenes::GetActive();
  LoadHook::Run(LoadHook::AfterFirstScene);
  SceneObject* object = FindSceneObject("AudioManager");
  ASSERT_TRUE(object);
  EXPECT_TRUE(object->GetComponent<AudioListener>());
  // The manager's object has to outlive the scene that was active when it was made.
  Scenes::Close(first);
  world.RunFrame(0);
  EXPECT_EQ(FindSceneObject("AudioManager"), object);
  EXPECT_EQ(&AudioManager::GetInstance()->GetSceneObject(), object);

  // One that comes with a scene goes at once.
  SceneObject& second = SceneObject::Create("Second");
  second.AddComponent<AudioManager>();
  EXPECT_TRUE(second.IsBeingDestroyed());
  EXPECT_EQ(&AudioManager::GetInstance()->GetSceneObject(), object);

  world.Quit();
  EXPECT_FALSE(AudioManager::GetInstance());
}

TEST_F(AudioManagerTest, PlayersComeBackAndTheLongestIdleOneIsTakenFirst) {
  AudioPlayer* first = manager.Play(&shortClip).Get();
  // One frame longer than the first clip, so that this player goes back later and has been idle
  // for less time.
  AudioPlayer* second = manager.Play(&MakeClip(3)).Get();
  EXPECT_NE(first, second);
  RunFrames(1);
  EXPECT_TRUE(first->IsPlaying());
  RunFrames(3);
  SceneObject& pool = manager.GetAudioPlayerPool();
  ASSERT_EQ(pool.GetChildCount(), 2u);
  EXPECT_FALSE(pool.IsActive());

  SceneObject& parent = SceneObject::Create("Parent");
  parent.GetTransform().SetLocalPosition({1, 2, 3});
  EXPECT_EQ(manager.Play(&longClip, &parent), first);
  EXPECT_EQ(first->GetSceneObject().GetParent(), &parent);
  EXPECT_EQ(first->GetTransform().GetPosition(), Vector3(1, 2, 3));
  EXPECT_EQ(manager.Play(&longClip), second);
  EXPECT_EQ(second->GetSceneObject().GetParent(), &manager.GetSceneObject());
  EXPECT_EQ(pool.GetChildCount(), 0u);
}

TEST_F(AudioPlayerTest, APausedPlayerStaysWithItsOwnerAndPlaysFromTheBeginning) {
  AudioPlayerRef player = manager.Play(&longClip);
  RunFrames(30);
  // A paused source is silent but has not ended, so the frames that follow must not send the
  // player back to the pool.
  player->GetSource().Pause();
  RunFrames(3);
  ASSERT_TRUE(player);
  // 30 frames are half a second; 0.4 leaves room for rounding.
  EXPECT_GT(player->GetSource().GetTime(), 0.4f);
  player->Play();
  EXPECT_TRUE(player->IsPlaying());
  EXPECT_EQ(player->GetSource().GetTime(), 0);
}

TEST_F(AudioManagerTest, WithoutAClipNothingPlays) {
  AudioSource& source = SceneObject::Create("Sound").AddComponent<AudioSource>();
  EXPECT_FALSE(manager.Play(nullptr));
  EXPECT_FALSE(manager.Play(&source, nullptr));
  EXPECT_FALSE(manager.Play(static_cast<AudioSource*>(nullptr), nullptr));
  manager.PoolAudioPlayer(nullptr);
  // A call that fails must not have moved the source under another object.
  EXPECT_EQ(source.GetSceneObject().GetParent(), nullptr);
}

TEST_F(AudioManagerTest, AReferenceToAPlayerThatWentBackReachesNobodyElsesSound) {
  Listener listener;
  AudioPlayerRef ended = manager.Play(&shortClip);
  ended->SetPlaybackCompleteDelegate(listener.Get());
  // Pitch and volume are changed here to show below that the next user gets them reset to 1.
  ended->GetSource().SetPitch(0.5f);
  ended->SetVolume(0.2f);
  AudioPlayer* player = ended.Get();
  RunFrames(5);
  EXPECT_EQ(listener.Count, 1);
  EXPECT_EQ(listener.Last, player);
  EXPECT_FALSE(ended);

  AudioPlayerRef next = manager.Play(&shortClip);
  ASSERT_EQ(next, player);
  EXPECT_FALSE(ended);
  // Both stand for the same player, but a reference is tied to one use of it, so the old one stays
  // empty.
  EXPECT_FALSE(ended == next);
  EXPECT_EQ(next->GetVolume(), 1);
  EXPECT_EQ(next->GetSource().GetPitch(), 1);
  // What most owners do when they have no more use for their sound.
  if (ended) ended->Stop();
  // The old reference is empty, so this gives back nothing and the new sound plays on.
  manager.PoolAudioPlayer(ended);
  EXPECT_TRUE(next->IsPlaying());
  RunFrames(3);
  EXPECT_FALSE(next);
  EXPECT_EQ(listener.Count, 1);
  EXPECT_THROW(next->Stop(), std::exception);
}

TEST_F(AudioManagerTest, AnOwnerMayGiveAPlayerBackEarlyAlsoInItsCompletion) {
  // Static because the lambda below captures nothing and could not reach a local variable.
  static AudioPlayerRef next;
  AudioPlayerRef player = manager.Play(&shortClip);
  player->SetPlaybackCompleteDelegate([](AudioPlayer* ended) {
    // The player is given back in the midst of its own completion, and Play may hand it out again
    // at once. Whatever follows the delegate must not pool it a second time.
    AudioManager::GetInstance()->PoolAudioPlayer(ended);
    next = AudioManager::GetInstance()->Play(&MakeClip(10));
  });
  RunFrames(3);
  EXPECT_FALSE(player);
  ASSERT_TRUE(next);
  EXPECT_TRUE(next->IsPlaying());

  Listener listener;
  next->SetPlaybackCompleteDelegate(listener.Get());
  next->FadeVolume(0, 1, 0.05f, listener.Get());
  manager.PoolAudioPlayer(next);
  EXPECT_FALSE(next);
  // May take the same player again; neither the old completion nor the old fade may then reach the
  // listener.
  manager.Play(&longClip);
  RunFrames(20);
  EXPECT_EQ(listener.Count, 0);
}

TEST_F(AudioManagerTest, ASourceOfASceneCanBePlayedAgainAfterItWasGivenBack) {
  SceneObject& object = SceneObject::Create("Place");
  AudioSource& source = SceneObject::Create("Sound").AddComponent<AudioSource>();
  source.SetClip(&shortClip);
  // The second round shows that giving the source back has left it fit for use.
  for (int i = 0; i < 2; ++i) {
    AudioPlayerRef player = manager.Play(&source, &object);
    ASSERT_TRUE(player);
    EXPECT_TRUE(source.IsPlaying());
    manager.PoolAudioPlayer(player);
    EXPECT_FALSE(source.IsPlaying());
    // Unlike a pooled player, one on a source of the scene keeps its reference valid, so its owner
    // can play it again.
    EXPECT_TRUE(player);
    player->Play();
    RunFrames(4);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_EQ(source.GetSceneObject().GetParent(), &object);
    EXPECT_EQ(source.GetClip(), &shortClip);
  }
  EXPECT_EQ(manager.GetAudioPlayerPool().GetChildCount(), 0u);
}

TEST_F(AudioManagerTest, ASourceThatLeftItsSceneDoesNotPlayOnForEver) {
  Scene& scene = Scenes::Create("Park");
  Scenes::SetActive(scene);
  SceneObject& ride = SceneObject::Create("Ride");
  auto play = [&](SceneObject* parent, AudioClip& clip, bool isLoop) {
    AudioSource& source = SceneObject::Create("Sound", parent).AddComponent<AudioSource>();
    source.SetClip(&clip);
    source.SetLoop(isLoop);
    return manager.Play(&source, nullptr);
  };
  // Only the loops would go on for ever. Once their home is gone they are ended, while a sound
  // that plays once may finish.
  AudioPlayerRef loop = play(&ride, longClip, true), last = play(&ride, longClip, false);
  AudioPlayerRef ofScene = play(nullptr, longClip, true), ended = play(&ride, shortClip, false);
  RunFrames(4);
  EXPECT_TRUE(ended);
  Destroy(&ride);
  RunFrames(2);
  EXPECT_FALSE(loop);
  EXPECT_FALSE(ended);
  ASSERT_TRUE(last);
  EXPECT_TRUE(last->IsPlaying());
  EXPECT_TRUE(ofScene);
  Scenes::Close(scene);
  RunFrames(2);
  EXPECT_FALSE(ofScene);
  // The long clip has 600 frames and has already played for some, so it ends in this time.
  RunFrames(600);
  EXPECT_FALSE(last);
}

TEST_F(AudioPlayerTest, OnlyASoundThatEndsByItselfIsComplete) {
  Listener listener;
  AudioPlayerRef player = manager.Play(&shortClip);
  // Keeps the player out of the pool, so that the reference still holds after the sound has ended.
  player->SetDontPool(true);
  player->SetPlaybackCompleteDelegate(listener.Get());
  player->Stop();
  RunFrames(5);
  EXPECT_EQ(listener.Count, 0);
  player->Play();
  RunFrames(1);
  world.SetPaused(true);
  // Far longer than the clip, but a paused app must not make the sound count as ended.
  world.PassTime(5);
  world.SetPaused(false);
  EXPECT_EQ(listener.Count, 0);
  RunFrames(5);
  EXPECT_EQ(listener.Count, 1);
  // It stayed, and can play again.
  EXPECT_EQ(player->GetSceneObject().GetParent(), &manager.GetSceneObject());
  player->Play();
  RunFrames(5);
  EXPECT_EQ(listener.Count, 2);
}

TEST_F(AudioPlayerTest, AfterTheAppHasQuitAPlayerThatCompletesGoes) {
  AudioPlayer& player = *manager.Play(&shortClip);
  world.Quit();
  // The manager is gone after quitting, so there is no pool to return to and the player destroys
  // itself.
  player.OnPlaybackComplete();
  EXPECT_TRUE(player.IsBeingDestroyed());
}

TEST_F(VolumeFadeTest, FadesCountFrames) {
  struct Case {
    float From, To, Duration;
    int TargetFrameRate, FrameCount;
    float Start, Quarter;
  };
  // A negative From starts at the present volume, 0.8. At frame 7 of 30 that gives 0.8 * (1 - 2 *
  // (7/30)²) = 0.7129. A target rate of 0 counts as 60, and a duration of 0 or less ends after one
  // frame.
  const Case cases[] = {
      {-1, 0, 0.5f, 60, 30, 0.8f, 0.7129f},   {0, 1, 1, 60, 61, 0, 0.125f}, {0, 1, 1, 0, 61, 0, 0.125f},
      {0.2f, 0.7f, 2, 30, 61, 0.2f, 0.2625f}, {1, 0.5f, 0, 60, 1, 1, 0.5f}, {1, 0.5f, -1, 60, 1, 1, 0.5f},
  };
  AudioPlayer& player = *manager.Play(&longClip);
  for (const Case& c : cases) {
    SCOPED_TRACE(c.Duration);
    Time::SetTargetFrameRate(c.TargetFrameRate);
    Listener ofManager, ofPlayer;
    manager.SetVolume(0.8f);
    player.SetVolume(0.8f);
    manager.FadeVolume(c.From, c.To, c.Duration, ofManager.Get());
    player.FadeVolume(c.From, c.To, c.Duration, ofPlayer.Get());
    EXPECT_FLOAT_EQ(manager.GetVolume(), c.Start);
    EXPECT_FLOAT_EQ(player.GetVolume(), c.Start);
    for (int frame = 1; frame < c.FrameCount; ++frame) {
      // Their length does not matter.
      world.RunFrame(frame % 2 ? 0.001 : 0.05);
      if (frame == c.FrameCount / 4) {
        EXPECT_NEAR(manager.GetVolume(), c.Quarter, 1e-3);
        EXPECT_NEAR(player.GetVolume(), c.Quarter, 1e-3);
      }
    }
    // One frame before the end neither fade may have reported yet.
    EXPECT_EQ(ofManager.Count + ofPlayer.Count, 0);
    RunFrames(1);
    EXPECT_FLOAT_EQ(manager.GetVolume(), c.To);
    EXPECT_FLOAT_EQ(player.GetVolume(), c.To);
    EXPECT_EQ(ofManager.Count, 1);
    // A fade of the manager concerns no single player, so its delegate gets null.
    EXPECT_EQ(ofManager.Last, nullptr);
    EXPECT_EQ(ofPlayer.Last, &player);
  }
}

TEST_F(VolumeFadeTest, AFadeThatIsCutOffDoesNotComplete) {
  AudioPlayer& player = *manager.Play(&longClip);
  player.SetDontPool(true);
  Listener cut, last;
  manager.FadeVolume(0, 1, 0.1f, cut.Get());
  // A new fade takes the place of the running one, whose delegate is then never called.
  manager.FadeVolume(1, 0, 0.1f, last.Get());
  player.FadeVolume(0, 1, 0.1f, cut.Get());
  player.FadeVolume(1, 0, 0.1f, cut.Get());
  RunFrames(2);
  // Playing again cuts the fade off too, and the volume stays where it was at that moment.
  player.Play();
  float volume = player.GetVolume();
  RunFrames(10);
  EXPECT_EQ(player.GetVolume(), volume);
  EXPECT_EQ(manager.GetVolume(), 0);
  EXPECT_EQ(cut.Count, 0);
  EXPECT_EQ(last.Count, 1);

  // Nobody hears an inactive player.
  player.GetSceneObject().SetActive(false);
  // Even a fade without duration, which would otherwise end after one frame, neither changes the
  // volume nor reports when started on an inactive player.
  player.FadeVolume(0, 1, 0, cut.Get());
  player.GetSceneObject().SetActive(true);
  RunFrames(2);
  EXPECT_EQ(player.GetVolume(), volume);
  EXPECT_EQ(cut.Count, 0);
}

}  // namespace
