/*
 * Checks the triangles of ellipses, capsules, rectangles and their borders by looking at single
 * points. LookAt searches the drawn mesh for the triangle that covers a point, and the tests
 * compare its colour with what geometry demands. Borders are components beside the shape, so the
 * tests also add, disable and destroy them and watch the width of the mesh. The last test counts
 * the vertices of arcs without any canvas item.
 */
#include "tests/ui/CanvasFixture.h"
#include "ui/CapsuleOutline.h"
#include "ui/EllipseOutline.h"
#include "ui/RectangleOutline.h"

using namespace Engine;
using namespace KippoUI;

namespace {

constexpr Color Fill{1, 0, 0}, Border{0, 0, 1};

struct ShapeGraphicTest : CanvasFixture {
  // What the last triangle at the point shows: 'f' for the fill, 'b' for the border, '.' for nothing.
  static char LookAt(const Graphic& graphic, Vector2 point) {
    const Mesh* mesh = graphic.GetDrawnMesh();
    char seen = '.';
    for (size_t i = 0; mesh && i < mesh->GetIndices().size(); i += 3) {
      int turns = 0;
      for (size_t corner = 0; corner < 3; ++corner) {
        Vector3 from = mesh->GetPositions()[mesh->GetIndices()[i + corner]];
        Vector3 to = mesh->GetPositions()[mesh->GetIndices()[i + (corner + 1) % 3]];
        // The sign tells on which side of the edge the point lies. Inside the triangle all three
        // agree, giving 3 or -3 depending on its winding; outside they mix to 1 or -1.
        turns += Vector3::Cross(to - from, Vector3(point) - from).Z > 0 ? 1 : -1;
      }
      // No break here: a later triangle is drawn over an earlier one, so the last hit counts.
      if (std::abs(turns) == 3) seen = mesh->GetColors()[mesh->GetIndices()[i]] == Color32(Fill) ? 'f' : 'b';
    }
    return seen;
  }

  // Compares it with a rectangle with round corners, which all three shapes are in some of their sizes.
  template <class Shape, class Outline>
  void ExpectRoundRectangle(Vector2 size, float radius, float setRadius = 0) {
    Shape& shape = Add<Shape>(size);
    shape.SetColor(Fill);
    // Moves the rectangle away from the origin, so a shape that ignored its pivot would miss the
    // points, which are taken around the centre of the rectangle.
    shape.GetRectTransform().SetPivot({0, 1});
    if constexpr (std::is_same_v<Shape, RectangleGraphic>) shape.SetRadius(setRadius);
    auto& outline = shape.GetSceneObject().template AddComponent<Outline>();
    outline.SetColor(Border);
    outline.SetSize(6);
    struct Case {
      OutlineType Type;
      float From, To;
    };
    for (const Case& c :
         {Case{OutlineType::None, 0, 0}, Case{OutlineType::Outer, 0, 6}, Case{OutlineType::Inner, -6, 0}}) {
      outline.SetType(c.Type);
      // The grid reaches past the largest shape with its outer border, 50 + 6 = 56, so points
      // outside are tested too. The odd starts keep the points off the axes and diagonals of the
      // shape, where triangles may meet.
      for (float x = -60.13f; x < 60; x += 2.3f)
        for (float y = -60.29f; y < 60; y += 2.3f) {
          // Distance to the edge, negative inside. For 100 x 40 with radius 20, the point (45, 0)
          // gives beyond = (15, 0) and 15 - 20 = -5, which is fill without a border and border
          // with the inner one. Deep inside, the value stops at -radius. That is enough as long as
          // the radius is larger than the border of 6.
          Vector2 beyond = Vector2(std::abs(x), std::abs(y)) - size / 2 + Vector2(radius, radius);
          float distance = Vector2(std::max(beyond.X, 0.0f), std::max(beyond.Y, 0.0f)).Length() - radius;
          // Arcs are made of straight pieces.
          if (std::abs(distance - c.From) < 0.1f || std::abs(distance - c.To) < 0.1f) continue;
          char expected = distance < c.From ? 'f' : distance < c.To ? 'b' : '.';
          ASSERT_EQ(LookAt(shape, shape.GetRectTransform().GetRect().Center() + Vector2(x, y)), expected)
              << size.X << " x " << size.Y << ", border " << static_cast<int>(c.Type) << ", at " << x << ", "
              << y;
        }
    }
  }
};

TEST_F(ShapeGraphicTest, ShapesAndTheirBordersCoverWhatTheyShouldAndNoMore) {
  ExpectRoundRectangle<EllipseGraphic, EllipseOutline>({80, 80}, 40);
  ExpectRoundRectangle<CapsuleGraphic, CapsuleOutline>({100, 40}, 20);
  ExpectRoundRectangle<CapsuleGraphic, CapsuleOutline>({40, 100}, 20);
  ExpectRoundRectangle<CapsuleGraphic, CapsuleOutline>({60, 60}, 30);
  ExpectRoundRectangle<RectangleGraphic, RectangleOutline>({100, 70}, 15, 15);
  // A radius of 500 does not fit, so it is expected to be cut to half the shorter side, 20.
  ExpectRoundRectangle<RectangleGraphic, RectangleOutline>({100, 40}, 20, 500);
}

TEST_F(ShapeGraphicTest, AnEllipseHasABorderOfTheSameWidthOnBothAxes) {
  auto& ellipse = Add<EllipseGraphic>({100, 50});
  ellipse.SetType(FillType::None);
  EXPECT_EQ(ellipse.GetDrawnMesh(), nullptr);
  auto& outline = ellipse.GetSceneObject().AddComponent<EllipseOutline>();
  outline.SetSize(4);
  outline.SetType(OutlineType::Inner);
  std::string seen;
  // The half axes are 50 and 25, so a border of 4 covers 46 to 50 and 21 to 25. A merely shrunken
  // ellipse would fail: 46 / 50 of 25 is 23, and 21.5 would be empty. The 0.1 keeps the points off
  // the axes.
  for (Vector2 point : {Vector2(45.5f, 0.1f),
                        {46.5f, 0.1f},
                        {49.5f, 0.1f},
                        {50.5f, 0.1f},
                        {0.1f, 20.5f},
                        {0.1f, 21.5f},
                        {0.1f, 24.5f},
                        {0.1f, 25.5f}})
    seen += LookAt(ellipse, point);
  EXPECT_EQ(seen, ".bb..bb.");
}

TEST_F(ShapeGraphicTest, ABorderGoesWithItsComponentAndNeedsItsShape) {
  auto& shape = Add<RectangleGraphic>();
  auto getWidth = [&] { return shape.GetDrawnMesh()->GetBounds().Size().X; };
  // Borders made for other shapes must leave the rectangle at its 100.
  shape.GetSceneObject().AddComponent<EllipseOutline>().SetSize(30);
  shape.GetSceneObject().AddComponent<CapsuleOutline>().SetSize(30);
  EXPECT_EQ(getWidth(), 100);
  auto& outline = shape.GetSceneObject().AddComponent<RectangleOutline>();
  // A new border is 1 wide and lies outside, so it adds 1 on both sides.
  EXPECT_EQ(getWidth(), 102);
  outline.SetSize(5);
  EXPECT_EQ(getWidth(), 110);
  outline.SetEnabled(false);
  EXPECT_EQ(getWidth(), 100);
  outline.SetEnabled(true);
  shape.GetRectTransform().SetSize({0.7f, 0.7f});
  // Too small a shape draws nothing, not even its border of 5, which is enabled again.
  EXPECT_EQ(shape.GetDrawnMesh(), nullptr);
  shape.GetRectTransform().SetSize({50, 50});
  EXPECT_EQ(getWidth(), 60);
  Destroy(&outline);
  // The width is read after a frame has run, when the destroyed border is gone.
  Run();
  EXPECT_EQ(getWidth(), 50);
}

TEST_F(ShapeGraphicTest, ArcsAreMadeOfWholeSteps) {
  // A step is 6 degrees, and what is left over is dropped: 100 / 6 gives 16 steps, 5 / 6 none.
  // Each step adds one triangle to the fill and two to the ring, hence 3 and 6 vertices.
  for (auto [length, triangles] : {std::pair(0, 0u), {5, 0u}, {100, 16u}, {360, 60u}}) {
    TriangleStream fill, ring;
    GraphicUtil::AddEllipseFill(fill, {0, 0, 10, 10}, Fill, FillType::Fill, 0, length);
    GraphicUtil::AddEllipseOutline(ring, {0, 0, 10, 10}, Fill, 1, OutlineType::Outer, 0, length);
    EXPECT_EQ(fill.size(), 3 * triangles) << length;
    EXPECT_EQ(ring.size(), 6 * triangles) << length;
  }
}

}  // namespace
