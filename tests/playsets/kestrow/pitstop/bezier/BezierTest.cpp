/*
 * Checks how curves are split into points and how curves are joined into a path. The enumerator
 * halves a curve more often the finer it is asked to be, and the path keeps its joints smooth when
 * a point is added or moved.
 */
#include <gmock/gmock.h>

#include "playsets/kestrow/pitstop/bezier/BezierEnumerator.h"
#include "playsets/kestrow/pitstop/bezier/BezierPath.h"

namespace Kestrow::PitStop::Wash {
namespace {

using Engine::Vector2;

TEST(BezierEnumeratorTest, SplitsOnlyWhatIsCurved) {
  QuadraticBezierCurve arch({0, 0}, {1, 2}, {2, 0});
  EXPECT_EQ(BezierEnumerator(QuadraticBezierCurve(), 1).GetCount(), 2u);
  EXPECT_EQ(BezierEnumerator(CubicBezierCurve(), 1).GetCount(), 2u);
  EXPECT_EQ(BezierEnumerator(arch, 0).GetCount(), 2u);
  // Each split leaves a quarter of the arch's height of 1.
  EXPECT_EQ(BezierEnumerator(arch, 1).GetCount(), 17u);
  // Even an absurd fineness must come to an end.
  EXPECT_LT(BezierEnumerator(arch, 1e12f).GetCount(), 5000u);

  // The range is brought into 0 to 1 and put in order, so 3 to 0.5 runs from 0.5 to 1.
  BezierEnumerator half(arch, 1, {3, 0.5f});
  EXPECT_EQ(*half.begin(), Vector2(1, 1));
  EXPECT_EQ(half.end()[-1], Vector2(2, 0));
  EXPECT_TRUE(std::ranges::is_sorted(half, {}, &Vector2::X));
}

TEST(BezierPathTest, JointsStaySmooth) {
  const struct {
    int Index;
    std::vector<float> Heights;
  } cases[] = {{0, {4, 4, 0, 0, 0, 0, 0}},  {2, {0, 0, 4, 0, -4, 0, 0}}, {3, {0, 0, 4, 4, 4, 0, 0}},
               {4, {0, 0, -4, 0, 4, 0, 0}}, {6, {0, 0, 0, 0, 0, 4, 4}},  {7, {0, 0, 0, 0, 0, 0, 0}},
               {-1, {0, 0, 0, 0, 0, 0, 0}}};
  for (const auto& [index, heights] : cases) {
    BezierPath path;
    EXPECT_EQ(path.AddCurve(CubicBezierCurve({0, 0}, {1, 0}, {2, 0}, {3, 0})), 0);
    // The curve is shifted by (-7, -5) to start at (3, 0). Its first handle is replaced by the
    // mirror image of (2, 0), which is (4, 0).
    EXPECT_EQ(path.AddCurve(CubicBezierCurve({10, 5}, {9, 9}, {12, 5}, {13, 5})), 3);
    // A handle beside the joint turns the opposite one, an end point takes its handles along, and
    // the indices -1 and 7 change nothing.
    path.MovePoint(index, {static_cast<float>(index), 4});
    std::vector<Vector2> expected;
    for (float height : heights) expected.emplace_back(static_cast<float>(expected.size()), height);
    EXPECT_EQ(path.GetPoints(), expected) << index;
    EXPECT_EQ(path.GetCurves()[0].PointAt(1), path.GetCurves()[1].PointAt(0));
  }
}

}  // namespace
}  // namespace Kestrow::PitStop::Wash
