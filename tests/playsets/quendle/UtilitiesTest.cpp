/*
 * Tries out small helpers of the town one at a time, each in a scene written as text for that
 * test. The tests that use a finger or the pointer start from a shared scene template, with the
 * helper on an object called It; the others write out their whole scene. A test fetches its
 * component by type, drives it by touch or by direct calls, and reads positions, flags or opacity
 * back from the scene.
 */
#include <set>

#include "depth/DepthGroupElement.h"
#include "playsets/quendle/blocks/BlockView.h"
#include "playsets/quendle/menu/MenuBarItemShadow.h"
#include "playsets/quendle/utilities/DepthManager.h"
#include "playsets/quendle/utilities/DragModel.h"
#include "playsets/quendle/utilities/GrabbedPanner.h"
#include "tests/playsets/quendle/TownFixture.h"

using namespace Engine;

// The components that the town itself has no place for.
struct TownUtilitiesTest : Quendle::Testing::TownFixture {
  // The members of "It", in a scene with a camera and a pan.
  void BuildIt(const std::string& members) {
    // The members land inside the braces of It, so they have to be plain "Key: value" text without
    // braces around the whole.
    Build("{Template: templates/playset/scene.yaml, With: {Left: -9, Right: 9}, Children: [{Name: It, " +
          members + "}]}");
    RunFrames();
  }
  // Ends in a comma and opens no map of its own, so it has to stand inside a Components map with
  // another component after it. Within this struct the name hides the Grip function of the
  // fixture.
  static constexpr const char* Grip = R"(
    KippoPlayset.Core.Moveable: {}, KippoPlayset.Core.Grabbable: {}, KippoPlayset.Core.TouchAreaGrabber: {},
    KippoTouch.TouchArea: {Camera: /Camera, UseRendererBounds: false, Extents: [1, 1]}, )";
};

TEST_F(TownUtilitiesTest, AFingerThatHoldsSomethingPansOnlyWhileItIsLentToThePanner) {
  BuildIt(std::string("Components: {") + Grip +
          "Quendle.GrabbedPanner: {PanDragger: /Pan, Grabbable: /Pan, Camera: /Camera}}");
  auto& panner = Get<Quendle::GrabbedPanner>("It");
  // Moves the finger 0.1 a step for 20 steps, so by 2 in all, and then holds it still for 40 more.
  // The touch is lent anew before each step. Returns where the pan stands afterwards.
  const auto drag = [&](float from, bool isLent) {
    for (int step = 1; step <= 60; ++step) {
      if (isLent) panner.UpdateGrabbedPanner(Get<Quendle::Grabbable>("It").GetTouch());
      Move(0, {from + std::min(step, 20) * 0.1f, 0});
    }
    return Get<Quendle::Moveable>("Pan/World").GetPosition().X;
  };
  Down(0, {0, 0});
  EXPECT_EQ(drag(0, false), 0);
  EXPECT_NEAR(drag(2, true), 2, 0.1);
  // The touch is dereferenced, so the finger has to be down still. The last drag, from 4 to 6,
  // then leaves the pan at the 2 it had reached.
  panner.Release(*Get<Quendle::Grabbable>("It").GetTouch());
  EXPECT_NEAR(drag(4, false), 2, 0.1);
}

TEST_F(TownUtilitiesTest, ADragModelTellsOfAGrabAMoveAndARelease) {
  BuildIt(std::string("Components: {") + Grip + "Quendle.DragModel: {}}");
  auto& model = Get<Quendle::DragModel>("It");
  std::string told;
  model.OnGrabbed.Add([&](Quendle::DragModel&) { told += "grabbed "; });
  model.OnMoved.Add([&](Quendle::DragModel&) { told += "moved "; });
  model.OnReleased.Add([&](Quendle::DragModel&) { told += "released"; });
  Down(0, {0, 0});
  // The finger stays where it is; moving the Moveable is enough for a move to be told.
  model.GetMoveable()->SetPosition({0.5f, 0});
  Up(0, {0, 0});
  EXPECT_EQ(told, "grabbed moved released");
}

TEST_F(TownUtilitiesTest, ACameraControllerFollowsThePointerSidewaysOnly) {
  BuildIt("Position: [0, 2, 7], Components: {Quendle.CameraController: {Camera: /Camera}}");
  InputSystem::Get().MouseMove(ToScreen({-3, -4}));
  RunFrames();
  // It starts at (0, 2, 7) and the pointer goes to (-3, -4): X follows to -3, while the height 2
  // and the depth 7 stay.
  EXPECT_THAT(At("It").GetTransform().GetPosition(), KippoPlayset::Testing::IsAt(-3, 2));
  EXPECT_EQ(At("It").GetTransform().GetPosition().Z, 7);
}

TEST_F(TownUtilitiesTest, ADepthManagerKeepsWhatIsHeldApartFromWhatIsBuilt) {
  Build(R"(
    Components: {Quendle.Construction.DepthManager: {HeldGroup: Held}}
    Children:
      - {Name: Held, Position: [0, 0, -5], Components: [KippoUtils.DepthGroup]}
      - {Name: Site, Children: [{Name: Rows, Position: [0, 0, 3], Components: [KippoUtils.DepthGroup]}]}
      - {Name: Brick, Components: [KippoUtils.DepthGroupElement]})");
  auto& manager = Get<Quendle::Construction::DepthManager>();
  auto& brick = Get<KippoUtils::DepthGroupElement>("Brick");
  // Site has no group of its own. The brick still ends up at Z 3, the depth of the group on its
  // child Rows.
  manager.SetBuildingContainer(At("Site"));
  manager.AddToHeld(brick);
  EXPECT_EQ(brick.GetTransform().GetPosition().Z, -5);
  manager.RemoveFromHeld(brick);
  EXPECT_TRUE(Get<KippoUtils::DepthGroup>("Held").GetElements().empty());
  manager.AddToBuildingContainer(brick);
  EXPECT_EQ(brick.GetTransform().GetPosition().Z, 3);
  manager.RemoveFromBuildingContainer(brick);
  EXPECT_TRUE(Get<KippoUtils::DepthGroup>("Site/Rows").GetElements().empty());
}

TEST_F(TownUtilitiesTest, APartOfAViewShowsForTheTypesInItsMask) {
  Build(R"(
    Components: [Quendle.BlockViewController]
    Children: [{Name: Lamp, Active: false, Components: {Quendle.BlockView: {ActiveViews: Occupied, InactiveViews: Menu}}}])");
  using enum Quendle::BlockViewType;
  // Air is in neither mask and changes nothing; None is in both.
  for (auto [type, isShown] :
       {std::pair{Air, false}, {Open, true}, {Air, true}, {Menu, false}, {Occupied, true}, {None, false}}) {
    // The order of the cases matters, since Air keeps what the case before it left: hidden at
    // first, shown after Open. None ends hidden, so the inactive mask wins where both match.
    Get<Quendle::BlockViewController>().SetViewToType(type);
    EXPECT_EQ(At("Lamp").IsActive(), isShown) << static_cast<int>(type);
  }
}

TEST_F(TownUtilitiesTest, ChildrenAreShuffledIntoEveryOrder) {
  std::set<std::string> orders;
  for (int round = 0; round < 100; ++round) {
    Build("{Components: [Quendle.RandomizeChildren], Children: [{Name: A}, {Name: B}, {Name: C}]}");
    orders.insert(At().GetChild(0).GetName() + At().GetChild(1).GetName() + At().GetChild(2).GetName());
  }
  // Three children have 3 * 2 * 1 = 6 orders. With even odds, the chance that 100 rounds miss one
  // of them is about 7 in 100 million.
  EXPECT_EQ(orders.size(), 6u);
}

TEST_F(TownUtilitiesTest, AShadowIsFadedAndScaledThroughItsPicture) {
  Build(R"(
    Components: [Quendle.MenuBar.MenuBarItemShadow]
    Children: [{Name: Blob, Components: [Engine.MeshRenderer, Quendle.Components.Fadable, Quendle.Components.Scalable]}])");
  auto& shadow = Get<Quendle::MenuBar::MenuBarItemShadow>();
  // Blob carries the components, and the shadow hands them out. Both values are exact as floats,
  // so they can be compared without a tolerance.
  shadow.GetFadable()->SetOpacity(0.25f);
  shadow.GetScalable()->SetScale(2);
  EXPECT_EQ(Get<Renderer>("Blob").GetOverrides().FindColor("Color")->A, 0.25f);
  EXPECT_EQ(At("Blob").GetTransform().GetLocalScale().X, 2);
}
