/*
 * Checks where a layout group puts its children and how large it makes them. The tests add items,
 * set up the group and call GetRects, which runs a frame and returns the rectangles in the
 * parent's space, whatever pivots and anchors the items have. Expected numbers are for a group of
 * 400 x 100 unless a test resizes it.
 */
#include "engine/ui/LayoutGroup.h"

#include <gmock/gmock.h>

#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/RectTransform.h"

using namespace Engine;
using testing::ElementsAre;

namespace Engine {
// The test library finds this by the namespace of its argument, so it has to stand in Engine for
// failures to show readable numbers.
inline void PrintTo(const Rect& r, std::ostream* out) {
  *out << "[" << r.X << ", " << r.Y << ", " << r.Width << ", " << r.Height << "]";
}
}  // namespace Engine

namespace {

// A group of 400 x 100 whose own space begins at its lower left corner.
struct LayoutGroupTest : testing::Test {
  World world;
  Canvas& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
  RectTransform& area = AddItem(canvas, {400, 100});
  LayoutGroup& group = area.GetSceneObject().AddComponent<LayoutGroup>();

  LayoutGroupTest() { area.SetPivot({0, 0}); }
  static RectTransform& AddItem(const Component& parent, Vector2 size) {
    RectTransform& item = RectTransform::Of(SceneObject::Create("Item", &parent.GetSceneObject()));
    item.SetSize(size);
    return item;
  }
  // Those of its items that are switched on, after a frame.
  std::vector<Rect> GetRects(const Component& parent) {
    // The frame has to come first, as it lets the group arrange its items after the changes of the
    // test.
    world.RunFrame(1.0 / 60);
    std::vector<Rect> rects;
    for (size_t i = 0; i < parent.GetSceneObject().GetChildCount(); ++i) {
      SceneObject& item = parent.GetSceneObject().GetChild(i);
      // This rectangle is relative to the item's pivot. Adding the local position gives its lower
      // left corner in the parent's space.
      Rect rect = RectTransform::Of(item).GetRect();
      Vector3 position = item.GetTransform().GetLocalPosition();
      if (item.IsActive())
        rects.push_back({position.X + rect.X, position.Y + rect.Y, rect.Width, rect.Height});
    }
    return rects;
  }
};

TEST_F(LayoutGroupTest, LinesUpItemsOfTheirOwnSize) {
  AddItem(group, {100, 40}).SetPivot({0, 1});
  AddItem(group, {70, 70}).GetSceneObject().SetActive(false);
  AddItem(group, {60, 20}).SetAnchors({1, 1}, {1, 1});
  group.SetSpacing(20);
  // The two active items and one gap take 100 + 20 + 60 = 180, so the line begins at (400 - 180) /
  // 2 = 110 and the second item at 110 + 100 + 20 = 230. The inactive item costs neither room nor
  // a gap.
  EXPECT_THAT(GetRects(group), ElementsAre(Rect{110, 30, 100, 40}, Rect{230, 40, 60, 20}));
  group.SetPadding({10, 5});
  group.SetAlignment({0, 1});
  // At the upper left the padding leaves 10 on the left and 5 above: 100 - 5 - 40 = 55 and 100 - 5
  // - 20 = 75.
  EXPECT_THAT(GetRects(group), ElementsAre(Rect{10, 55, 100, 40}, Rect{130, 75, 60, 20}));
  group.SetAxis(LayoutAxis::Vertical);
  // A column runs downwards, so the second item lies at 55 - 20 - 20 = 15.
  EXPECT_THAT(GetRects(group), ElementsAre(Rect{10, 55, 100, 40}, Rect{10, 15, 60, 20}));
  group.SetAlignment({1, 0});
  EXPECT_THAT(GetRects(group), ElementsAre(Rect{290, 45, 100, 40}, Rect{330, 5, 60, 20}));
}

TEST_F(LayoutGroupTest, ItemsThatAskForRoomShareIt) {
  auto& first = AddItem(group, {1, 1}).GetSceneObject().AddComponent<LayoutElement>();
  // The least size, the preferred size and the share of what is left over.
  first.SetLayoutSize(LayoutAxis::Horizontal, {50, 150, 1});
  first.SetLayoutSize(LayoutAxis::Vertical, {.Flexible = 1});
  auto& second = AddItem(group, {1, 30}).GetSceneObject().AddComponent<LayoutElement>();
  second.SetLayoutSize(LayoutAxis::Horizontal, {50, 50, 3});
  struct Case {
    float Room, Start, First, Second;
  };
  // At 400 the preferred 150 + 50 leave 200, shared 1 to 3 as 50 and 150. At 150 the first gives
  // way and gets 100. At 60 both keep their least 50 and stick out evenly, from -20. Across the
  // line the first fills the height, while the second stays 30 high at (100 - 30) / 2 = 35.
  for (const Case& c :
       {Case{400, 0, 200, 200}, Case{200, 0, 150, 50}, Case{150, 0, 100, 50}, Case{60, -20, 50, 50}}) {
    area.SetSize({c.Room, 100});
    EXPECT_THAT(GetRects(group),
                ElementsAre(Rect{c.Start, 0, c.First, 100}, Rect{c.Start + c.First, 35, c.Second, 30}))
        << c.Room;
  }
}

TEST_F(LayoutGroupTest, ARowInAColumnIsAsLargeAsItsItemsUnlessItIsToldOtherwise) {
  group.SetAxis(LayoutAxis::Vertical);
  auto& row = AddItem(group, {1, 1}).GetSceneObject().AddComponent<LayoutGroup>();
  row.SetSpacing(10);
  AddItem(row, {30, 40});
  AddItem(row, {60, 20});
  // The row measures 30 + 10 + 60 = 100 by 40, and its items are counted from its pivot in the
  // middle, hence the negative numbers.
  EXPECT_THAT(GetRects(row), ElementsAre(Rect{-50, -20, 30, 40}, Rect{-10, -10, 60, 20}));
  EXPECT_THAT(GetRects(group), ElementsAre(Rect{150, 30, 100, 40}));
  // Overrides the width alone: 80 instead of 100, so the row begins at (400 - 80) / 2 = 160 and
  // its height still comes from its items.
  row.GetSceneObject().AddComponent<LayoutElement>().SetLayoutSize(LayoutAxis::Horizontal, {0, 80});
  EXPECT_THAT(GetRects(group), ElementsAre(Rect{160, 30, 80, 40}));
}

}  // namespace
