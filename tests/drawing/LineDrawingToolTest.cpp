/*
 * Checks the painted strokes pixel by pixel against the geometry they should have, then the parts
 * that make them: speed, curve and segment. A stroke follows a smoothed way through the midpoints
 * between the finger's positions, so the expected shape is computed from the same positions and
 * compared with what the surface holds. The sizes follow from the fixture's 100 pixels to a unit,
 * and a weight is half the width of the line.
 */
#include "tests/drawing/DrawingFixture.h"

using namespace Engine;
using namespace KippoDrawing;

namespace {

using Points = std::vector<Vector2>;

// The shortest distance to any piece of the way, which needs at least one point. For (5, 3) and a
// piece from (0, 0) to (10, 0), the projection is 50 / 100 = 0.5, so the nearest place is (5, 0)
// and the distance 3.
float GetDistance(Vector2 point, const Points& way) {
  float distance = Vector2::Distance(point, way[0]);
  for (size_t i = 1; i < way.size(); ++i) {
    Vector2 from = way[i - 1], step = way[i] - from;
    // A piece without length would divide by zero. Its start is used instead.
    float along = step == Vector2() ? 0 : Clamp01(Vector2::Dot(point - from, step) / step.LengthSquared());
    distance = std::min(distance, Vector2::Distance(point, from + step * along));
  }
  return distance;
}

Points MakeLoop(int steps, float radius) {
  Points points;
  // One point more than there are steps, so that the loop closes where it began.
  for (int i = 0; i <= steps; ++i) {
    float angle = 2 * Pi * static_cast<float>(i) / static_cast<float>(steps);
    points.push_back(Vector2(250, 200) + Vector2(std::cos(angle), std::sin(angle)) * radius);
  }
  return points;
}

struct LineDrawingToolTest : KippoDrawing::Testing::DrawingFixture {
  // All is black up to the half width from the finger's way, which cuts each corner from the middle of one
  // step to the next, and all is white beyond the fringe.
  void ExpectStroke(Points points, float halfWidth) {
    // Drops only repeated neighbours, the rests of the finger. A place that it comes back to later
    // stays.
    points.erase(std::unique(points.begin(), points.end()), points.end());
    Points way{points.front()};
    // Positions (0, 0), (100, 0), (100, 100) give the way (0, 0), (50, 0), (100, 50), (100, 100).
    for (size_t i = 1; i < points.size(); ++i) way.push_back((points[i - 1] + points[i]) / 2);
    way.push_back(points.back());
    const std::vector<Color32>& pixels = Read();
    int missing = 0, beside = 0;
    for (size_t i = 0; i < pixels.size(); ++i) {
      float distance =
          GetDistance({static_cast<float>(i % Width) + 0.5f, static_cast<float>(i / Width) + 0.5f}, way);
      // Between the two limits nothing is checked, as the soft edge lies there. For a half width
      // of 20, all is black below 18.6 and white beyond 21.1. Counting gives one message for a bad
      // stroke instead of thousands.
      missing += distance < halfWidth * 0.93f && pixels[i] != Black;
      beside += distance > halfWidth + 1.1f && pixels[i] != White;
    }
    EXPECT_EQ(missing, 0) << "pixels of the stroke are not painted";
    EXPECT_EQ(beside, 0) << "pixels beside the stroke are painted";
  }
};

TEST_F(LineDrawingToolTest, AStrokeHasNoNotchesAndNothingSticksOutHoweverOftenItIsRendered) {
  const std::pair<const char*, Points> cases[] = {
      {"a tap", {{100, 300}, {100, 300}}},
      {"a dash", {{100, 100}, {300, 200}}},
      {"a slow loop", MakeLoop(40, 150)},
      {"a quick loop", MakeLoop(7, 150)},
      {"a loop narrower than the brush", MakeLoop(12, 12)},
      {"a rest on the way and at the end",
       {{50, 50}, {150, 60}, {150, 60}, {200, 160}, {330, 170}, {330, 170}}},
      {"a corner right after the start", {{50, 50}, {200, 50}, {200, 200}, {200, 300}}},
      {"back the way it came", {{100, 200}, {200, 200}, {300, 200}, {200, 200}, {100, 200}}},
      {"a zigzag", {{50, 50}, {80, 200}, {110, 350}, {140, 200}, {170, 50}, {290, 100}, {200, 250}}},
      {"a trembling finger",
       {{200, 200}, {202, 200}, {202, 202}, {204, 201}, {203, 204}, {207, 204}, {206, 206}}}};
  // Equal limits take the speed out of the width: 0.2 units are 20 pixels to each side.
  Set(Tool, R"({"Options": {"WeightMin": 0.2, "WeightMax": 0.2}})");
  for (const char* mode : {R"({"RenderMode": "AfterSceneRender"})", R"({"RenderMode": "Manual"})"}) {
    Set(Controller, mode);
    for (const auto& [name, points] : cases) {
      SCOPED_TRACE(std::string(name) + mode);
      Surface.Clear();
      Stroke(points);
      // Here the whole stroke is painted at once after the finger has left, while the other mode
      // paints it piece by piece. Both must look the same.
      if (Controller.GetRenderMode() == DrawingControllerRenderMode::Manual) Controller.Render();
      ExpectStroke(points, 20);
    }
  }
}

TEST_F(LineDrawingToolTest, ATapIsADotOfTheLeastWidthWithASoftEdge) {
  Stroke({{100, 300}, {100.5f, 300}});
  ExpectStroke({{100, 300}}, 10);
  EXPECT_GT(std::ranges::count_if(Read(), [](Color32 pixel) { return pixel.R > 50 && pixel.R < 200; }), 20);
}

TEST_F(LineDrawingToolTest, NothingIsDrawnTwice) {
  Tool.SetColor({0, 0, 0, 0.5f});
  Stroke({{50, 200}, {100, 200}, {150, 200}, {200, 200}, {250, 200}, {300, 200}, {300, 200}});
  Frame();
  const std::vector<Color32>& pixels = Read();
  // Half transparent black on white gives 127. Where two pieces overlapped, it would be about 64.
  // The round ends are left out.
  for (size_t x = 65; x < 285; ++x) ASSERT_NEAR(pixels[200 * Width + x].R, 127, 1) << x;
}

TEST_F(LineDrawingToolTest, StrokesWaitForARenderTexture) {
  // This mode leaves the surface without a render texture, so the points have to be kept until one
  // is created below.
  Surface.SetStartupMode(DrawingSurface::StartMode::InitializeSurface);
  Stroke({{50, 50}, {100, 50}, {150, 50}});
  // The same finger again.
  Stroke({{400, 300}, {400, 300}});
  Surface.CreateRenderTexture();
  Frame();
  EXPECT_EQ(Read(100, 50), Black);
  EXPECT_EQ(Read(400, 300), Black);
  // Halfway between the end of the first stroke and the start of the second: paint here would mean
  // that they were joined.
  EXPECT_EQ(Read(275, 175), White);
}

TEST_F(LineDrawingToolTest, EachFingerHasItsOwnStroke) {
  Input.FingerDown(0, {50, 100});
  Input.FingerDown(1, {50, 300});
  for (float x = 100; x <= 300; x += 50) {
    Frame();
    Input.FingerMove(0, {x, 100});
    Input.FingerMove(1, {x, 300});
  }
  Frame();
  // The last positions are 250 and 300, so paint reaches their midpoint 275. From the middle of
  // the surface that is (275 - 250) / 100 = 0.25 units, free of the root's own position.
  EXPECT_LT(Vector2::Distance(Tool.GetLastRenderedPoint(*Controller.GetTouches().at(1)), {0.25f, 1}), 0.001f);
  EXPECT_EQ(Read(290, 300), White) << "it trails by half a step";
  // The end of the touch paints the missing half step.
  Input.FingerCancel(1);
  Frame();
  EXPECT_EQ(Read(305, 300), Black);
  EXPECT_EQ(Read(200, 100), Black);
  EXPECT_EQ(Read(200, 200), White);
}

TEST_F(LineDrawingToolTest, AFasterFingerDrawsWider) {
  // Half a unit in a frame is 32 a second.
  const std::pair<const char*, int> cases[] = {{R"("VelocityMin": 40, "VelocityMax": 50)", 20},
                                               {R"("VelocityMin": 22, "VelocityMax": 42)", 30},
                                               {R"("VelocityMin": 1, "VelocityMax": 20)", 40},
                                               {R"("VelocityMin": 0, "VelocityMax": 0)", 40}};
  for (const auto& [options, width] : cases) {
    Set(Tool, std::string(R"({"Options": {"VelocitySmoothing": 1, )") + options + "}}");
    Surface.Clear();
    Stroke({{50, 200}, {100, 200}, {150, 200}, {200, 200}, {250, 200}, {300, 200}});
    const std::vector<Color32>& pixels = Read();
    int black = 0;
    // Column 225 is far from both ends, so the count of black pixels is the width.
    for (size_t y = 0; y < Height; ++y) black += pixels[y * Width + 225] == Black;
    EXPECT_EQ(black, width) << options;
  }
}

TEST_F(LineDrawingToolTest, TheAverageSpeedLagsOnePointAndSurvivesAFrameWithoutDuration) {
  LineVelocity velocity;
  velocity.Reset({}, 0, 100, 0.25f);
  Frame(0.125);
  // 10 units in 0.125 seconds are 80 a second, but the factor still tells the state before this
  // point.
  velocity.Update({10, 0});
  EXPECT_EQ(velocity.GetFactor(), 0);
  Frame(0);
  velocity.Update({20, 0});
  // A quarter of 80 has entered the average: 20 of 100 is 0.2. The frame without duration has no
  // speed of its own, so the last one stays.
  EXPECT_FLOAT_EQ(velocity.GetFactor(), 0.2f);
  EXPECT_EQ(velocity.Current, 80);
}

TEST_F(LineDrawingToolTest, ALongCurveHasAStepForEachUnitUpToEight) {
  // The curve runs between the midpoints of its two sides. For side 6 these are 4.24 apart, which
  // makes 4 steps and 5 points. There is at least one step.
  for (auto [side, count] : {std::pair(0.5f, 2u), {3.0f, 3u}, {6.0f, 5u}, {100.0f, 9u}}) {
    Line line;
    line.AddPoint({{1, 0, 0}, {-side, 0}, 1});
    line.AddPoint({{0, 1, 0}, {0, 0}, 3});
    line.AddPoint({{0, 0, 1}, {0, side}, 1});
    const std::vector<LinePoint>& points = line.GenerateSmoothPoints();
    ASSERT_EQ(points.size(), count);
    EXPECT_EQ(points.front().Position, Vector2(-side / 2, 0));
    EXPECT_EQ(points.back().Position, Vector2(0, side / 2));
    if (count == 2) continue;
    EXPECT_EQ(points[count / 2].Position, Vector2(-side / 8, side / 8));
    // The ends weigh 2 and the middle point 3: 2 / 4 + 3 / 2 + 2 / 4 = 2.5. The colour is the mean
    // of the first and last points and holds nothing of the middle one.
    EXPECT_EQ(points[count / 2].Weight, 2.5f);
    EXPECT_EQ(points[count / 2].Color, Color(0.5f, 0, 0.5f));
  }
}

TEST_F(LineDrawingToolTest, APieceBetweenEqualPointsKeepsTheNormal) {
  const LinePoint origin, right{{}, {1, 0}}, above{{}, {1, 1}};
  LineSegment segment;
  segment.Update(origin, right);
  // Equal points have no direction. The normal (0, 1) of the piece before has to last, because the
  // next piece starts with it as NormalA to join without a gap.
  segment.Update(right, right);
  segment.Update(right, above);
  EXPECT_EQ(segment.NormalA, Vector2(0, 1));
  EXPECT_EQ(segment.NormalB, Vector2(-1, 0));
}

}  // namespace
