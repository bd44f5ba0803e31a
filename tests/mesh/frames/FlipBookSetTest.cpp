/*
 * Puts three animators under one house and checks that a mesh set shows at most one of them.
 * Elements are named by their path below the house, and Describe sums up all animators in tree
 * order after each call. The cases cover the plain calls, callbacks given by the caller, and calls
 * that arrive in the middle of a switch.
 */
#include "mesh/frames/MeshSet.h"
#include "tests/mesh/frames/FlipBookFixture.h"

using namespace Engine;
using namespace KippoEngine;
using namespace KippoEngine::Testing;

namespace {

struct FlipBookSetTest : testing::Test {
  World world;
  SceneObject& house = SceneObject::Create("House");
  // The members are built in this order, which is also the order in the texts of Describe: Asleep,
  // Open, Left. Asleep is never switched on.
  MeshAnimator& asleep = MakeAnimator("Asleep", &house);
  MeshAnimator& open = Add("Open", house);
  MeshAnimator& left = Add("Left", SceneObject::Create("Door", &house));

  static MeshAnimator& Add(const std::string& name, SceneObject& parent) {
    MeshAnimator& animator = MakeAnimator(name, &parent);
    animator.GetSceneObject().SetActive(true);
    animator.Play();
    return animator;
  }
  // "+" marks those that play.
  std::string Describe() const {
    std::string text;
    for (MeshAnimator* animator : house.GetComponentsInChildren<MeshAnimator>(true))
      text += GetShown(*animator) + (animator->IsPlaying() ? "+ " : " ");
    return text;
  }
};

TEST_F(FlipBookSetTest, ShowsOneAtATime) {
  auto& set = house.AddComponent<KippoEngine::MeshSet>();
  // Two were playing. Adding the set keeps the first and stops and hides the other, yet makes none
  // of them the active element.
  EXPECT_EQ(Describe(), "- 0+ - ");
  EXPECT_EQ(set.GetActiveElement(), nullptr);
  set.Play("Door/Left", 1);
  EXPECT_EQ(Describe(), "- - 1+ ");
  set.Stop("Door/Left");
  EXPECT_EQ(Describe(), "- - 1 ");
  set.Jump("Open", 2);
  EXPECT_EQ(Describe(), "- 2 - ");
  // Frame 2 is the last one, so playing starts over at 0.
  set.Play("Open");
  EXPECT_EQ(Describe(), "- 0+ - ");
  // The key is the whole path, "Door/Left". An unknown one hides everything but leaves the active
  // element as it was.
  set.Play("Left");
  EXPECT_EQ(Describe(), "- - - ");
  EXPECT_EQ(set.GetActiveElement()->Key, "Open");
}

TEST_F(FlipBookSetTest, CallsOfYourOwnReplaceTheStop) {
  std::string calls;
  house.AddComponent<KippoEngine::MeshSet>().Activate(
      "Door/Left", [&](const MeshSetElement& element) { calls += "show " + element.Key; },
      [&](const MeshSetElement& element) { calls += "hide " + element.Key + ", "; });
  EXPECT_EQ(calls, "hide Asleep, hide Open, show Door/Left");
  // Open still plays though hidden, and Left is shown without playing, because the callbacks took
  // the place of stopping and starting.
  EXPECT_EQ(Describe(), "- -+ 0 ");
}

TEST_F(FlipBookSetTest, NeverShowsTwo) {
  // A second object with the same path: the first keeps the key, and this one stays hidden to the
  // end.
  Add("Open", house);
  auto& set = house.AddComponent<KippoEngine::MeshSet>();
  EXPECT_EQ(set.FindAnimator("Open"), &open);
  set.Play("Door/Left");
  // As one does who goes back to rest when an answer has ended.
  Listener& listener = *left.GetComponent<Listener>();
  listener.When = "stop";
  listener.Action = [&] { set.Jump("Open", 1); };
  // This stops Left, whose notice asks for Open in the middle of the switch. The outer call must
  // win, or both would be on show.
  set.Play("Asleep");
  EXPECT_FALSE(open.GetMeshRenderer().IsEnabled());
  EXPECT_TRUE(asleep.GetMeshRenderer().IsEnabled());

  Destroy(&asleep.GetSceneObject());
  // Lets the destruction take effect, so that the set now holds an element whose animator is gone.
  world.RunFrame(0);
  set.Play("Asleep");
  set.Play("Open");
  // The inner jump left Open at frame 1. As that is not the last, playing goes on from there.
  EXPECT_EQ(Describe(), "1+ - - ");
}

}  // namespace
