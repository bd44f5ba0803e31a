/*
 * Checks how a rectangle gets its size and position from its parent through anchors, pivot, size
 * delta and anchor offset, and how moving its transform works back on the offset. The tests change
 * the parent or the tree and read the result without running a frame, in places after a call of
 * Arrange. Positions are counted from the parent's pivot, which lies in its middle.
 */
#include "engine/ui/RectTransform.h"

#include <gmock/gmock.h>

#include "engine/frame/World.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace {

void ExpectNear(Vector2 actual, Vector2 expected, const char* what) {
  EXPECT_NEAR(actual.X, expected.X, 0.001f) << what;
  EXPECT_NEAR(actual.Y, expected.Y, 0.001f) << what;
}

struct RectTransformTest : testing::Test {
  World world;
  RectTransform& above = Add(nullptr, {400, 200});

  static RectTransform& Add(SceneObject* parent, Vector2 size) {
    RectTransform& rect = SceneObject::Create("Rect", parent).AddComponent<RectTransform>();
    rect.SetSizeDelta(size);
    return rect;
  }
};

TEST_F(RectTransformTest, HangsOnItsAnchors) {
  struct Case {
    const char* Name;
    Vector2 AnchorMin, AnchorMax, Pivot, SizeDelta, AnchorOffset;
    // Below a rectangle of 400 x 200, and after that has grown to 600 x 300.
    Vector2 Size, Position, GrownSize, GrownPosition;
  };
  const Vector2 center(0.5f, 0.5f);
  // For "upper right" the anchor is at (200, 100), and the offset (-10, -5) gives (190, 95), after
  // growing (290, 145). For "band below" the anchors span the width, so the size delta of -20
  // makes it 400 - 20 = 380 wide, and its left end lies at -200 + 10 = -190.
  const Case cases[] = {
      {"centre", center, center, center, {50, 20}, {10, 5}, {50, 20}, {10, 5}, {50, 20}, {10, 5}},
      {"upper right", {1, 1}, {1, 1}, {1, 1}, {50, 20}, {-10, -5}, {50, 20}, {190, 95}, {50, 20}, {290, 145}},
      {"whole", {0, 0}, {1, 1}, center, {0, 0}, {0, 0}, {400, 200}, {0, 0}, {600, 300}, {0, 0}},
      {"band below",
       {0, 0},
       {1, 0},
       {0, 0},
       {-20, 30},
       {10, 0},
       {380, 30},
       {-190, -100},
       {580, 30},
       {-290, -150}},
      {"right half", {0.5f, 0}, {1, 1}, center, {0, 0}, {0, 0}, {200, 200}, {100, 0}, {300, 300}, {150, 0}},
  };
  for (const Case& c : cases) {
    // The case before has left the parent at its grown size.
    above.SetSizeDelta({400, 200});
    RectTransform& rect = Add(&above.GetSceneObject(), c.SizeDelta);
    rect.SetPivot(c.Pivot);
    rect.SetAnchors(c.AnchorMin, c.AnchorMax);
    rect.SetAnchorOffset(c.AnchorOffset);
    ExpectNear(rect.GetRect().Size(), c.Size, c.Name);
    // The rectangle is measured from its own pivot: with a pivot of (1, 1) and a size of 50 x 20
    // it begins at (-50, -20).
    ExpectNear(Vector2(rect.GetRect().X, rect.GetRect().Y), -(c.Pivot * c.Size), c.Name);
    ExpectNear(rect.GetTransform().GetLocalPosition().XY(), c.Position, c.Name);
    above.SetSizeDelta({600, 300});
    ExpectNear(rect.GetRect().Size(), c.GrownSize, c.Name);
    ExpectNear(rect.GetTransform().GetLocalPosition().XY(), c.GrownPosition, c.Name);
  }
}

TEST_F(RectTransformTest, StaysWhereItsTransformWasMoved) {
  RectTransform& rect = Add(&above.GetSceneObject(), {50, 20});
  rect.SetAnchors({1, 1}, {1, 1});
  rect.GetTransform().SetLocalPosition({150, 60, 3});
  // The anchor lies at (200, 100), so the move to (150, 60) is stored as an offset of (-50, -40).
  ExpectNear(rect.GetAnchorOffset(), {-50, -40}, "moved");
  above.SetSizeDelta({600, 300});
  // The offset is kept and the anchor is now at (300, 150), which gives (250, 110). The depth has
  // no part in the layout and stays 3.
  EXPECT_EQ(rect.GetTransform().GetLocalPosition(), Vector3(250, 110, 3));
  ExpectNear(rect.GetAnchorOffset(), {-50, -40}, "grown");

  // Moved in the tree: it keeps its place in the scene, or its place at the anchors.
  RectTransform& other = Add(nullptr, {100, 100});
  other.GetTransform().SetPosition({1000, 0});
  // Without a second argument the place in the scene is kept, so the offset must change: the new
  // anchor is at (1050, 50), and (250, 110) is (-800, 60) from there.
  rect.GetSceneObject().SetParent(&other.GetSceneObject());
  other.Arrange();
  ExpectNear(rect.GetTransform().GetPosition().XY(), {250, 110}, "world kept");
  ExpectNear(rect.GetAnchorOffset(), {-800, 60}, "world kept");
  // Here the offset is kept and the place changes: (300, 150) plus (-800, 60) is (-500, 210).
  rect.GetSceneObject().SetParent(&above.GetSceneObject(), SceneObject::Keep::Local);
  above.Arrange();
  ExpectNear(rect.GetAnchorOffset(), {-800, 60}, "local kept");
  ExpectNear(rect.GetTransform().GetPosition().XY(), {-500, 210}, "local kept");
}

TEST_F(RectTransformTest, ACopyLiesLikeItsOriginal) {
  RectTransform& rect = Add(&above.GetSceneObject(), {50, 20});
  rect.SetAnchors({1, 0}, {1, 0});
  rect.SetAnchorOffset({-30, 10});
  RectTransform& copy = Clone(rect, &above.GetSceneObject());
  ExpectNear(copy.GetAnchorOffset(), {-30, 10}, "copy");
  // Equal places in the scene show that the copy took over the anchors too, since the offset alone
  // would fit other anchors as well.
  EXPECT_EQ(copy.GetTransform().GetPosition(), rect.GetTransform().GetPosition());
}

}  // namespace
