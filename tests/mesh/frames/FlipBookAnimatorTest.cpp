/*
 * Drives a mesh animator by hand through a three-frame flip book, one second a frame, and compares
 * the notices its listener wrote down with the ones expected. Step passes time without running the
 * world, so most cases work with exact seconds. Take empties the listener's text, so each
 * expectation covers just what happened since the one before. The last cases turn to the sounds,
 * the crop and a book loaded from a picture.
 */
#include "engine/assets/AssetLibrary.h"
#include "engine/assets/Resources.h"
#include "engine/sound/AudioSource.h"
#include "mesh/frames/MeshAnimatorDelegate.h"
#include "tests/audio/AudioFixture.h"
#include "tests/engine/SetFields.h"
#include "tests/mesh/frames/FlipBookFixture.h"

using namespace Engine;
using namespace KippoEngine;
using namespace KippoEngine::Testing;
using testing::ElementsAre;

namespace {

struct FlipBookAnimatorTest : KippoAudio::Testing::AudioFixture {
  MeshAnimator& animator = MakeAnimator("Frog");
  Listener& listener = *animator.GetComponent<Listener>();

  // MakeAnimator leaves its object off so that settings can be made first; switching it on here
  // lets the tests play at once.
  FlipBookAnimatorTest() { animator.GetSceneObject().SetActive(true); }
  // Stopping first makes Play(0) a real start even if the animator was still playing. The notices
  // of both calls are thrown away, so a test hears only what its own step causes.
  void Restart() {
    animator.Stop();
    animator.Play(0);
    listener.Take();
  }
};

TEST_F(FlipBookAnimatorTest, ShowsItsDefaultFrameAndStartsByItself) {
  MeshAnimator& other = MakeAnimator("Duck");
  other.SetDefaultFrame(1);
  other.SetAutoPlay(true);
  // The default frame and auto play have to be set before this, because the very next line expects
  // frame 1 on show without a single world frame.
  other.GetSceneObject().SetActive(true);
  EXPECT_EQ(GetShown(other), "1");
  EXPECT_EQ(other.GetMeshRenderer().GetMaterial(), animator.GetMeshRenderer().GetMaterial());
  EXPECT_EQ(other.GetMeshRenderer().GetMaterial()->GetShader(), "Kippo Kippo/Core/Vertex Color Opaque");
  RunFrames(62);
  // It starts from its default frame, not from 0. Only one interval has passed, so frame 2 is
  // there but the stop is not yet due. The other animator, without auto play, stays silent.
  EXPECT_EQ(other.GetComponent<Listener>()->Take(), "play 1 2 ");
  EXPECT_EQ(listener.Take(), "");
}

TEST_F(FlipBookAnimatorTest, StopsOneIntervalAfterItsLastFrameAndThenStartsOver) {
  animator.Play();
  animator.Step(1.5f);
  // A second Play while playing neither starts over nor gives a notice: "play 0" is heard only
  // once below.
  animator.Play();
  // After 1.5 s frame 1 is on show with 0.5 s left over. The expected value is about 0.667, not
  // the 0.5 that 1.5 of 3 seconds would give.
  EXPECT_FLOAT_EQ(animator.GetProgress(), 0.5f + 0.5f / 3);
  // The 0.5 s left over and 1.25 s make 1.75 s: one interval goes into frame 2 and 0.75 s remain.
  // The next 0.25 s fill the last interval, and only then comes the stop.
  animator.Step(1.25f);
  EXPECT_EQ(listener.Take(), "play 0 1 2 ");
  animator.Step(0.25f);
  EXPECT_EQ(listener.Take(), "stop ");
  EXPECT_TRUE(animator.IsComplete());
  EXPECT_EQ(GetShown(animator), "2");
  EXPECT_EQ(animator.GetAccumulatedTime(), 0);
  animator.Play();
  EXPECT_EQ(listener.Take(), "play 0 ");
  EXPECT_FALSE(animator.IsComplete());
}

TEST_F(FlipBookAnimatorTest, RepeatsAsOftenAsItIsTold) {
  struct Case {
    int Loop;
    const char* Heard;
    int FrameAfterJumpTo7;
  };
  // Loop counts the extra rounds, and a negative one repeats without end. The current frame runs
  // on across rounds: with one extra round there are 2 * 3 = 6 frames, so a jump to 7 ends at 5.
  // Without an end it wraps, 7 % 3 = 1. INT_MAX must not overflow when the rounds are multiplied,
  // so 7 stays 7.
  for (Case one : {Case{0, "1 2 stop ", 2},
                   {1, "1 2 0 1 2 stop ", 5},
                   {-5, "1 2 0 1 2 0 1 ", 1},
                   {INT_MAX, "1 2 0 1 2 0 1 ", 7}}) {
    animator.SetLoop(one.Loop);
    Restart();
    animator.Step(7);
    EXPECT_EQ(listener.Take(), one.Heard);
    animator.Jump(7);
    EXPECT_EQ(animator.GetCurrentFrame(), one.FrameAfterJumpTo7);
    // Frames below zero are held at 0, and neither jumping nor setting a frame gives a notice.
    animator.Jump(-2);
    EXPECT_EQ(animator.GetCurrentFrame(), 0);
    animator.SetCurrentFrame(-1);
    EXPECT_EQ(animator.GetSharedMesh()->GetMesh()->GetName(), "0");
    EXPECT_EQ(listener.Take(), "");
  }
}

TEST_F(FlipBookAnimatorTest, WhatTheDelegateDoesEndsTheStep) {
  struct Case {
    const char* When;
    std::function<void()> Action;
    const char *Heard, *Shown;
  };
  // Each action runs inside a notice, in the middle of a step of 5.5 s that has time left to
  // spend. Whatever it changes must stand: the rest of the step is dropped, otherwise Jump(0) at
  // "2" would be followed by "stop". The listener forgets its action before running it, so the
  // restart cannot set it off again.
  for (const Case& one : {Case{"1", [&] { animator.Stop(); }, "1 stop ", "1"},
                          {"1", [&] { animator.Stop(), animator.Play(0); }, "1 stop play 0 ", "0"},
                          {"2", [&] { animator.Jump(0); }, "1 2 ", "0"},
                          {"stop", [&] { animator.Play(); }, "1 2 stop play 0 ", "0"}}) {
    Restart();
    listener.When = one.When;
    listener.Action = one.Action;
    animator.Step(5.5f);
    EXPECT_EQ(listener.Take(), one.Heard);
    EXPECT_EQ(GetShown(animator), one.Shown);
    EXPECT_EQ(animator.GetAccumulatedTime(), 0);
  }
}

TEST_F(FlipBookAnimatorTest, StandsStillWhenItIsHiddenOrHasNothingToPlay) {
  MeshAnimationAsset& timeless = MakeFlipBook(3);
  timeless.SetDuration(0);
  animator.SetLoop(-1);
  Restart();
  // Time that passes while the renderer is off is lost, not caught up with when it comes back on.
  animator.GetMeshRenderer().SetEnabled(false);
  animator.Step(2);
  animator.GetMeshRenderer().SetEnabled(true);
  // One mesh, no mesh, no duration and no book at all: none of them has an interval to wait for,
  // so progress stays 0 and dividing by a count or a duration has to be avoided.
  for (MeshAnimationAsset* book :
       std::vector<MeshAnimationAsset*>{&MakeFlipBook(1), &MakeFlipBook(0), &timeless, nullptr}) {
    animator.SetAnimation(book);
    animator.Step(2);
    EXPECT_EQ(animator.GetProgress(), 0);
  }
  EXPECT_EQ(listener.Take(), "");
  animator.Jump(1);
  EXPECT_EQ(GetShown(animator), "-");

  // With endless looping, one second holds some 3e20 of these intervals. A step that walked
  // through them one by one would not return.
  timeless.SetDuration(1e-20f);
  animator.SetAnimation(&timeless);
  animator.Step(1);
  EXPECT_NE(listener.Take(), "") << "and it came back";
}

TEST_F(FlipBookAnimatorTest, OnlyEngineObjectsAreDelegates) {
  // It implements the whole interface, so being no engine object is all that sets it apart from a
  // delegate that is accepted.
  struct Plain final : IMeshAnimatorDelegate {
    void OnMeshAnimatorFrame(MeshAnimator&) override {}
    void OnMeshAnimatorPlay(MeshAnimator&) override {}
    void OnMeshAnimatorStop(MeshAnimator&) override {}
  } plain;
  animator.SetDelegate(&plain);
  EXPECT_EQ(animator.GetDelegate(), nullptr);
}

TEST_F(FlipBookAnimatorTest, FramesStartTheirSounds) {
  auto& audio = AssetStore::Get().Create<MeshAudioAsset>();
  // Frames are added out of order to show that GetFrames sorts them. The same clip twice on a
  // frame is refused, as is removing one that was not there, and a frame that loses its last clip
  // disappears from the list.
  for (int frame : {7, 1, 2}) EXPECT_TRUE(audio.AddAudioClip(frame, &longClip));
  EXPECT_TRUE(audio.AddAudioClip(1, &shortClip));
  EXPECT_FALSE(audio.AddAudioClip(1, &shortClip));
  EXPECT_FALSE(audio.RemoveAudioClip(2, &shortClip));
  EXPECT_TRUE(audio.RemoveAudioClip(2, &longClip));
  EXPECT_THAT(audio.GetFrames(), ElementsAre(1, 7));

  animator.GetAnimation()->SetAudio(&audio);
  animator.SetDelegate(&animator.GetSceneObject().AddComponent<MeshAnimatorDelegate>());
  animator.Play();
  // Two seconds pass frames 1 and 2. Frame 1 starts both its clips, each on a source of its own
  // and in the order they were added; frame 2 has none left.
  animator.Step(2);
  std::vector<AudioClip*> clips;
  for (AudioSource* source : animator.GetComponentsInChildren<AudioSource>())
    clips.push_back(source->GetClip());
  EXPECT_THAT(clips, ElementsAre(&longClip, &shortClip));
}

TEST_F(FlipBookAnimatorTest, TheCropFollowsPlaceAndAnimation) {
  auto expectCrop = [&](Vector3 min, Vector3 max) {
    Bounds crop = animator.GetCrop();
    for (Vector3 off : {crop.Min() - min, crop.Max() - max})
      EXPECT_NEAR(std::abs(off.X) + std::abs(off.Y) + std::abs(off.Z), 0, 1e-3);
  };
  MeshAnimationAsset& book = *animator.GetAnimation();
  book.GetMeshes()[1]->SetContentSize({200, 100});
  book.GetMeshes()[1]->SetAnchorPoint({0.5f, 0});
  // The crop is stored in the book, so the new mesh size has no effect until it is recalculated.
  expectCrop({}, {});
  book.RecalculateCrop();
  expectCrop({-100, 0, 0}, {100, 100, 0});
  animator.GetTransform().SetLocalPosition({1, 2, 3});
  animator.GetTransform().SetLocalAngles({0, 0, 90});
  // A quarter turn takes (x, y) to (-y, x), so x spans -100 to 0 and y -100 to 100; the position
  // then adds 1 and 2.
  expectCrop({-99, -98, 3}, {1, 102, 3});
  Engine::Testing::SetFields(book, Json::Parse(R"({"Crop": {"Center": [0, 0, 4], "Extents": [1, 2, 5]}})"));
  // The extents 1 and 2 change places in the turn, giving 1 ± 2 and 2 ± 1. The crop's own depth, 4
  // ± 5, is ignored: z is that of the transform.
  expectCrop({-1, 1, 3}, {3, 3, 3});
  animator.SetAnimation(nullptr);
  expectCrop({}, {});
}

TEST_F(FlipBookAnimatorTest, APictureBecomesAFlipBookWithItsSheetAndSounds) {
  AssetLibrary::Get().AddDeveloperContent();
  auto* book = Resources::Load<MeshAnimationAsset>("pictures/demo/egg-hatch");
  // The checks below follow this pointer, so the test has to end here if nothing was loaded.
  ASSERT_TRUE(book);
  EXPECT_FLOAT_EQ(book->GetInterval(), 1.0f / 24);
  EXPECT_THAT(book->GetAudio()->GetFrames(), ElementsAre(0, 10));
  EXPECT_NEAR(book->GetCrop().Min().Y, -0.2f, 1e-4);
  EXPECT_NEAR(book->GetCrop().Max().X, 1.5f, 1e-4);
  EXPECT_GT(book->GetBounds().Max().Y, book->GetMeshes()[0]->GetBounds().Max().Y + 1)
      << "the shell flies high";
}

}  // namespace
