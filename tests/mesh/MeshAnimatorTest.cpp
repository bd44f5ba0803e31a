/*
 * Checks the animator itself: how time becomes frames, which notices it sends and in what order,
 * and how it builds, reuses and drops the child objects that show its layers. Tests set up an
 * animator through the fixture, step the world by chosen times and compare the index, the notices
 * and the meshes shown. A second group lets observers stop, hide or restart the animator from
 * inside a notice. The last group changes the animation, version or scene object, and often runs a
 * frame of no length before it looks at the children.
 */
#include "mesh/MeshAnimator.h"

#include "engine/core/Log.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/SceneReader.h"
#include "mesh/MeshAnimatorLayer.h"
#include "tests/mesh/AnimatorFixture.h"

using namespace Engine;
using namespace KippoMesh;
using namespace KippoMesh::Testing;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct MeshAnimatorTest : AnimatorFixture {};

TEST_F(MeshAnimatorTest, APictureOfSeveralLayersMovesAndStopsOnItsLastFrame) {
  MeshAnimator& frog = MakeAnimator("Frog", &MakeAnimation(4, 10, 3));
  EXPECT_EQ(GetShownFrame(frog), 0);
  frog.Play();
  std::vector<int> shown;
  for (int i = 0; i < 6; ++i) {
    // Slightly longer than the 0.1 seconds of a frame, so that rounding cannot leave a step just
    // short of the next one.
    world.RunFrame(0.1001);
    shown.push_back(GetShownFrame(frog));
    // The third step reaches the last frame, index 3, and the animator still plays. Only the
    // fourth, when that frame's time is over, stops it.
    EXPECT_EQ(frog.IsPlaying(), i < 3) << i;
    EXPECT_EQ(frog.IsComplete(), i >= 3) << "the last frame has its time as well: " << i;
  }
  EXPECT_THAT(shown, ElementsAre(1, 2, 3, 3, 3, 3));
  EXPECT_THAT(TakeNotices(),
              ElementsAre("Frog play", "Frog jump 1", "Frog jump 2", "Frog jump 3", "Frog stop"));
  frog.Play();
  EXPECT_FALSE(frog.IsComplete()) << "played again";
}

TEST_F(MeshAnimatorTest, EverySlowFrameShowsAllThatIsDue) {
  MeshAnimator& wheel = MakeAnimator("Wheel", &MakeAnimation(4, 12));
  wheel.SetLoop(true);
  wheel.Play();
  TakeNotices();
  // A quarter of a second at 12 frames a second is three frames. Each gets its own notice instead
  // of a single jump to the last.
  world.RunFrame(0.25);
  EXPECT_THAT(TakeNotices(), ElementsAre("Wheel jump 1", "Wheel jump 2", "Wheel jump 3"));
  wheel.Reverse();
  world.RunFrame(0.25);
  world.RunFrame(0.25);
  // Backwards from 3, three frames per step; after 0 the loop goes on at the last frame.
  EXPECT_THAT(TakeNotices(), ElementsAre("Wheel jump 2", "Wheel jump 1", "Wheel jump 0", "Wheel jump 3",
                                         "Wheel jump 2", "Wheel jump 1"));
}

TEST_F(MeshAnimatorTest, OnlyLoopsCountOnPastTheirEnds) {
  MeshAnimator& animator = MakeAnimator("Frog", &MakeAnimation(8, 10));
  struct Case {
    int Index, InLoop, Otherwise;
  };
  // With 8 frames a loop wraps the index: 17 becomes 1 and -1 becomes 7. Otherwise it is held
  // between 0 and 7.
  for (const Case& c : {Case{-1, 7, 0}, {17, 1, 7}, {3, 3, 3}, {-8, 0, 0}}) {
    for (bool isLoop : {true, false}) {
      animator.SetLoop(isLoop);
      animator.Jump(c.Index);
      EXPECT_EQ(GetShownFrame(animator), isLoop ? c.InLoop : c.Otherwise) << c.Index;
    }
  }
}

TEST_F(MeshAnimatorTest, PlayingBeginsAnewFromTheEnd) {
  struct Case {
    MeshAnimatorDirection Direction;
    int From;
    std::vector<std::string> Notices;
  };
  // From the last frame in its direction the animator first jumps to the opposite end and then
  // plays. From the middle it plays on without a jump.
  for (const Case& c : {Case{MeshAnimatorDirection::Forward, 2, {"Frog jump 0", "Frog play"}},
                        {MeshAnimatorDirection::Reverse, 0, {"Frog jump 2", "Frog play"}},
                        {MeshAnimatorDirection::Forward, 1, {"Frog play"}}}) {
    MeshAnimator& animator = MakeAnimator("Frog", &MakeAnimation(3, 10));
    animator.SetDirection(c.Direction);
    animator.Jump(c.From);
    TakeNotices();
    animator.Play();
    // An animator that already plays sends no second notice.
    animator.Play();
    EXPECT_EQ(TakeNotices(), c.Notices) << c.From;
  }
}

TEST_F(MeshAnimatorTest, StoppingTellsOnlyOfWhatPlayed) {
  MeshAnimator& animator = MakeAnimator("Frog", &MakeAnimation(6, 10));
  // Nothing plays yet, so this sends no notice, and the next call only its jump.
  animator.Stop();
  animator.Stop(4);
  animator.Play();
  // The stop is told before the jump to the frame that it should rest on.
  animator.Stop(2);
  EXPECT_THAT(TakeNotices(), ElementsAre("Frog jump 4", "Frog play", "Frog stop", "Frog jump 2"));
  world.RunFrame(1);
  EXPECT_THAT(TakeNotices(), IsEmpty());
  // Being stopped early does not count as having reached the end.
  EXPECT_FALSE(animator.IsComplete());
}

TEST_F(MeshAnimatorTest, AFixedRateCountsFrames) {
  struct Case {
    int Target, FrameCount;
  };
  // Half a second of animation, in frames that really take much longer or no time at all.
  for (double realStep : {0.3, 0.0})
    for (const Case& c : {Case{-1, 30}, {60, 30}, {30, 15}, {0, 100}}) {
      Time::SetTargetFrameRate(c.Target);
      MeshAnimator& animator = MakeAnimator("Frog", &MakeAnimation(30, 60));
      animator.SetFramerate(MeshAnimatorFramerate::Fixed);
      animator.Play();
      int count = 0;
      // The limit of 100 ends the loop for the target that does not get the animator to its end.
      for (; animator.IsPlaying() && count < 100; ++count) world.RunFrame(realStep);
      EXPECT_EQ(count, c.FrameCount) << c.Target;
    }
}

TEST_F(MeshAnimatorTest, WithoutARateItStandsStill) {
  // A negative rate does not play backwards; it stands still just as 0 does.
  for (int rate : {0, -12}) {
    MeshAnimator& animator = MakeAnimator("Frog", &MakeAnimation(3, rate));
    animator.Play();
    TakeNotices();
    world.RunFrame(0.3);
    world.RunFrame(0.3);
    EXPECT_THAT(TakeNotices(), IsEmpty());
    EXPECT_EQ(animator.GetElapsedTime(), 0);
    EXPECT_EQ(animator.GetProgress(), 0);
  }
}

TEST_F(MeshAnimatorTest, ProgressIsAlwaysAShare) {
  MeshAnimator& film = MakeAnimator("Film", &MakeAnimation(5, 10));
  film.Jump(2);
  // Of the indices 0 to 4, 2 is halfway. The 0.05 seconds below are a tenth of the 0.5 that the
  // film lasts, which makes 0.6.
  EXPECT_FLOAT_EQ(film.GetProgress(), 0.5f);
  film.Play();
  world.RunFrame(0.05);
  EXPECT_FLOAT_EQ(film.GetProgress(), 0.6f);
  film.Stop(4);
  EXPECT_FLOAT_EQ(film.GetProgress(), 1);

  MeshAnimator& lamp = MakeAnimator("Lamp", &MakeAnimation(1, 2));
  lamp.SetLoop(true);
  lamp.Play();
  // One frame at 2 a second lasts half a second, so this is half of its round.
  world.RunFrame(0.25);
  EXPECT_FLOAT_EQ(lamp.GetProgress(), 0.5f) << "a single frame goes round too";
  // Neither an animation without frames and rate nor a missing one may lead to a division by zero.
  for (MeshAnimation* nothing : {&MakeAnimation(0, 0), static_cast<MeshAnimation*>(nullptr)})
    EXPECT_EQ(MakeAnimator("Nothing", nothing).GetProgress(), 0);
}

TEST_F(MeshAnimatorTest, IndexAndRatioBelongTogether) {
  MeshAnimator& animator = MakeAnimator("Frog", &MakeAnimation(4, 10));
  // The ratio times the 4 frames, rounded down and held within the indices: 0.49 gives 1.96 and so
  // 1, while 1.0 gives 4 and is held at 3.
  for (auto [ratio, index] : {std::pair(-1.0f, 0), {0.0f, 0}, {0.49f, 1}, {0.5f, 2}, {1.0f, 3}})
    EXPECT_EQ(animator.RatioToIndex(ratio), index) << ratio;
  EXPECT_EQ(animator.IndexToRatio(2), 0.5f);
  // An index past the end is held at a ratio of 1.
  EXPECT_EQ(animator.IndexToRatio(9), 1);
}

// ---- What observers do ----

TEST_F(MeshAnimatorTest, AStopInAJumpNoticeHoldsThePictureAlsoInASlowFrame) {
  // At 12 frames a second the 0.3 seconds below make three frames due in one step. The stop in the
  // first notice must keep the other two from being shown.
  MeshAnimator& animator = MakeAnimator("Frog", &MakeAnimation(9, 12));
  When(animator, "jump 1", [&] { animator.Stop(); });
  animator.Play();
  world.RunFrame(0.3);
  EXPECT_EQ(GetShownFrame(animator), 1);
  // The stop brings a jump of its own, and the frames still due must not overwrite its picture.
  When(animator, "jump 2", [&] { animator.Stop(5); });
  animator.Play();
  world.RunFrame(0.3);
  EXPECT_EQ(GetShownFrame(animator), 5);
}

TEST_F(MeshAnimatorTest, ANoticeMayHideTheAnimatorAndShowItAgain) {
  for (const char* notice : {"jump 2", "stop"}) {
    MeshAnimator& animator = MakeAnimator("Frog", &MakeAnimation(3, 10));
    // Runs in the middle of the animator's own step, once during a jump and once at the end.
    // Hiding takes it out of stepping and showing puts it back, which must not leave it stepping
    // twice in each world frame.
    When(animator, notice, [&] {
      animator.GetSceneObject().SetActive(false);
      EXPECT_FALSE(animator.IsStepping());
      animator.GetSceneObject().SetActive(true);
      animator.Stop();
      animator.Play(0);
    });
    animator.Play();
    while (animator.GetComponent<AnimatorRecorder>()->Action) world.RunFrame(0.1001);
    // Drops what came before, including the restart at 0, so that only the next step is compared.
    TakeNotices();
    world.RunFrame(0.1001);
    EXPECT_THAT(TakeNotices(), ElementsAre("Frog jump 1")) << "no faster than before, after " << notice;
  }
}

TEST_F(MeshAnimatorTest, AHiddenAnimatorGoesOnWhenItIsShownAgain) {
  MeshAnimator& animator = MakeAnimator("Frog", &MakeAnimation(9, 10));
  animator.Play();
  // One frame has passed, and 0.05 seconds of the next.
  world.RunFrame(0.15);
  animator.GetSceneObject().SetActive(false);
  world.RunFrame(0.3);
  EXPECT_EQ(animator.GetCurrentIndex(), 1);
  EXPECT_TRUE(animator.IsPlaying());
  animator.GetSceneObject().SetActive(true);
  // With the 0.05 seconds from before it was hidden this would be 0.14 and move on. That time is
  // dropped, so the step to 2 comes only with the 0.02 below.
  world.RunFrame(0.09);
  EXPECT_EQ(animator.GetCurrentIndex(), 1) << "the frame has its whole time again";
  world.RunFrame(0.02);
  EXPECT_EQ(animator.GetCurrentIndex(), 2);

  animator.Stop();
  animator.SetEnabled(false);
  animator.Play();
  world.RunFrame(0.11);
  EXPECT_EQ(animator.GetCurrentIndex(), 3) << "a disabled one steps when it is told to play";
  // Hiding, showing and enabling each touch the stepping again, yet the next 0.11 seconds move it
  // by one frame only.
  animator.GetSceneObject().SetActive(false);
  animator.GetSceneObject().SetActive(true);
  animator.SetEnabled(true);
  world.RunFrame(0.11);
  EXPECT_EQ(animator.GetCurrentIndex(), 4);
}

// Drops messages and counts exceptions, so a test can see that what an observer threw ended up in
// the log.
class SilentLog : public virtual ILogHandler {
 public:
  void OnLog(LogType, const Object*, std::string_view, std::span<const FormatArgument>) override {}
  void OnException(const std::exception&, const Object*) override { ++Exceptions; }
  int Exceptions = 0;
};

TEST_F(MeshAnimatorTest, ObserversAreFoundAtEveryNotice) {
  auto log = std::make_shared<SilentLog>();
  auto oldLog = Log::GetHandler();
  Log::SetHandler(log);
  MeshAnimator& animator = MakeAnimator("Frog", &MakeAnimation(9, 10));
  When(animator, "jump 1", [&] {
    // Adds an observer while the observers are being told. It is disabled, but it hears the next
    // notice all the same.
    animator.GetSceneObject().AddComponent<AnimatorRecorder>().SetEnabled(false);
    throw std::runtime_error("must not stop the picture");
  });
  animator.Jump(1);
  EXPECT_THAT(TakeNotices(), ElementsAre("Frog jump 1")) << "the new one hears the next notice";
  EXPECT_EQ(log->Exceptions, 1);
  // No world frame follows, so the destroyed recorder must fall silent at once.
  Destroy(animator.GetComponent<AnimatorRecorder>());
  animator.Jump(2);
  EXPECT_THAT(TakeNotices(), ElementsAre("Frog jump 2")) << "only the new one is left";
  // Puts back the handler that was there before, so that later tests do not log into this one.
  Log::SetHandler(oldLog);
}

// ---- Layers ----

std::vector<std::string> GetChildNames(const MeshAnimator& animator) {
  std::vector<std::string> names;
  for (size_t i = 0; i < animator.GetSceneObject().GetChildCount(); ++i)
    names.push_back(animator.GetSceneObject().GetChild(i).GetName());
  return names;
}

TEST_F(MeshAnimatorTest, LayersAreTakenOverMadeAndDestroyed) {
  SceneObject& object = SceneObject::Create("Frog");
  object.SetLayer(5);
  // Three layers are needed, L0000 to L0002. Hat has no layer component and is left alone. Of the
  // two called L0001 the later one is taken over, and the other layers with unneeded names go.
  for (const char* name : {"Hat", "L0001", "L0001", "L0007", "L03", "Layer"}) {
    SceneObject& child = SceneObject::Create(name, &object);
    if (child.GetName() != "Hat") child.AddComponent<MeshAnimatorLayer>();
  }
  SceneObject& laterOfTwo = object.GetChild(2);
  object.AddComponent<MeshAnimationSource>().SetAnimation(&MakeAnimation(2, 10, 3));
  MeshAnimator& animator = object.AddComponent<MeshAnimator>();
  // The children are counted after a frame, once the layers that are not needed have gone.
  world.RunFrame(0);
  EXPECT_THAT(GetChildNames(animator), ElementsAre("Hat", "L0000", "L0001", "L0002"))
      << "in the order in which they are drawn";
  EXPECT_EQ(&object.GetChild(2), &laterOfTwo);
  EXPECT_EQ(object.GetChild(3).GetLayer(), 5) << "for the camera that shows the animator";
  EXPECT_EQ(GetShownFrame(animator), 0);
}

TEST_F(MeshAnimatorTest, AHiddenAnimatorHasItsLayersFromTheLoadOn) {
  // Made by hand because the document below finds its assets by identifier, which MakeAnimation
  // does not set.
  auto animation = Make<MeshAnimation>();
  animation->SetIdentifier("frog");
  animation->SetFrames(MakeAnimation(2, 10, 2).GetFrames());
  animation->SetLayers(std::vector<MeshAnimationLayer>(2));
  animation->SetVersion("1");
  AssetStore::Get().Add(std::move(animation));
  auto paint = Make<Material>();
  paint->SetIdentifier("paint");
  Asset& material = AssetStore::Get().Add(std::move(paint));
  Json document = Json::Parse(R"({"Root": {"Name": "Frog", "Active": false, "Components": [
    {"Type": "KippoMesh.MeshAnimator", "Fields": {"Material": "paint", "SortingOrder": 3, "Mask": "."}},
    {"Type": "Engine.MeshRenderer"},
    {"Type": "KippoMesh.MeshAnimationSource", "Fields": {"Animation": "frog"}}]}})");
  SceneReader reader(document);
  // Objects and components are made before any field is read, so a field can refer to one that
  // stands later in the document. The mask "." leads to the renderer on the frog's own object.
  reader.MakeObjects();
  std::unique_ptr<SceneObject> root = reader.TakeRoot();
  reader.ReadFields();
  ASSERT_THAT(reader.GetProblems(), IsEmpty());
  // Neither the loaded frog nor its copy is active at any time here, so their layers cannot come
  // from being shown.
  for (SceneObject* frog : {root.get(), &Clone(*root)}) {
    EXPECT_EQ(frog->GetComponent<MeshAnimator>()->GetBounds().Size(), Vector3(2, 2));
    std::vector<Renderer*> renderers = frog->GetComponentsInChildren<Renderer>();
    // The frog's own renderer comes first, followed by one for each of the two layers.
    ASSERT_EQ(renderers.size(), 3u);
    EXPECT_EQ(renderers[2]->GetMaterial(), &material);
    EXPECT_EQ(renderers[2]->GetSortingOrder(), 3);
    EXPECT_EQ(renderers[2]->GetMask(), renderers[0]) << "a copy is cut by its own mask";
  }

  // Its parent is an inactive copy, so this animator is hidden from the start and must still
  // change its picture.
  MeshAnimator& made = MakeAnimator("Made", &MakeAnimation(3, 10), &Clone(*root));
  made.Jump(1);
  EXPECT_EQ(GetShownFrame(made), 1);
}

TEST_F(MeshAnimatorTest, ASecondNewAnimationInAFrameTakesOverNoDyingLayers) {
  MeshAnimator& animator = MakeAnimator("Frog", &MakeAnimation(2, 10, 3));
  MeshAnimationSource& source = *animator.GetComponent<MeshAnimationSource>();
  source.SetAnimation(&MakeAnimation(2, 10, 1));
  // Three layers become one and then two within a single frame. The layers given up first may
  // still be among the children, but taking L0001 from them would lose it when they are destroyed.
  source.SetAnimation(&MakeAnimation(2, 10, 2));
  animator.Pull(true);
  animator.Pull(true);
  world.RunFrame(0);
  EXPECT_THAT(GetChildNames(animator), ElementsAre("L0000", "L0001"));
  EXPECT_EQ(GetShownFrame(animator), 0);
}

TEST_F(MeshAnimatorTest, OnlyANewVersionRebuildsAndOnlyWhenNotLocked) {
  MeshAnimator& animator = MakeAnimator("Frog", &MakeAnimation(2, 10, 1));
  animator.Jump(1);
  MeshAnimation& next = MakeAnimation(1, 10, 2);
  // With equal versions the animator takes the new animation for the one it has already built, so
  // it is not dirty and keeps its index.
  next.SetVersion(animator.GetVersion());
  MeshAnimationSource& source = *animator.GetComponent<MeshAnimationSource>();
  source.SetAnimation(&next);
  EXPECT_EQ(animator.GetCurrentIndex(), 1);
  EXPECT_FALSE(animator.GetDirty());
  animator.SetLocked(true);
  next.SetVersion("new");
  EXPECT_TRUE(animator.GetDirty());
  // Locked, it keeps its single layer although the new animation has two. The index still falls to
  // 0, as the new animation has only one frame.
  animator.Pull(false);
  EXPECT_EQ(animator.GetLayers().size(), 1u);
  EXPECT_EQ(animator.GetCurrentIndex(), 0);
}

TEST_F(MeshAnimatorTest, WithoutAnAnimationThereIsNothingToPlayOrSee) {
  MeshAnimator& animator = MakeAnimator("Frog", &MakeAnimation(3, 10, 2));
  animator.Play();
  TakeNotices();
  // Taking the animation away while it plays ends in a stop notice, and its layers go too. The
  // duration is then -1 rather than 0.
  animator.GetComponent<MeshAnimationSource>()->SetAnimation(nullptr);
  world.RunFrame(0.1);
  EXPECT_THAT(TakeNotices(), ElementsAre("Frog stop"));
  EXPECT_EQ(animator.GetSceneObject().GetChildCount(), 0u);
  EXPECT_EQ(animator.GetDuration(), -1);
}

TEST_F(MeshAnimatorTest, ItsBoundsAreFlatAroundAllLayers) {
  MeshAnimator& animator = MakeAnimator("Frog", &MakeAnimation(1, 10, 2));
  animator.GetTransform().SetPosition({10, 20, 5});
  // The squares of side 1 and 2 both start at the animator's position, so the larger one sets the
  // size.
  EXPECT_EQ(animator.GetBounds(), Bounds::FromMinMax({10, 20, 5}, {12, 22, 5}));
  animator.GetLayers()[1]->ApplyMesh(nullptr);
  // Without a mesh the layer counts as a single point, at 10 - 3 = 7 across. Its depth of 6 is
  // ignored, because the bounds stay flat at the animator's 5.
  animator.GetLayers()[1]->GetTransform().SetLocalPosition({-3, 0, 1});
  EXPECT_EQ(animator.GetBounds(), Bounds::FromMinMax({7, 20, 5}, {11, 21, 5})) << "a layer without a mesh";
  animator.SetLayers({});
  // Without layers only a box of no size at the animator's position is left.
  EXPECT_EQ(animator.GetBounds(), (Bounds{{10, 20, 5}, {}}));
}

TEST_F(MeshAnimatorTest, ACopyHasLayersOfItsOwnAndPlaysByItself) {
  MeshAnimator& animator = MakeAnimator("Frog", &MakeAnimation(3, 10, 2));
  // The original is already set up when the flag is set, so it stands still. The copy starts with
  // the flag and plays, and as its layers are its own, the original's picture does not change.
  animator.SetAutoPlay(true);
  MeshAnimator& copy = Clone(animator);
  world.RunFrame(0.11);
  EXPECT_EQ(GetShownFrame(copy), 1);
  EXPECT_EQ(GetShownFrame(animator), 0);
}

}  // namespace
