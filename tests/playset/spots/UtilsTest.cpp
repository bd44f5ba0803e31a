/*
 * Checks the geometry and scene helpers on cases small enough to work out by hand: clipping,
 * curves, bounds, areas, placing, sorting and visibility. The numeric cases call the helpers
 * directly, the others build a few objects and compare world or local coordinates. Two of the
 * tests are mainly about loops that have to end, whatever rounding or the threshold does. Bounds
 * are compared by their corners, which shows at once which object or frame was left out.
 */
#include "engine/assets/AssetStore.h"
#include "engine/drawing/Quad.h"
#include "mesh/MeshAnimationSource.h"
#include "mesh/MeshAnimatorMultiplexer.h"
#include "mesh/animations/MeshAnimation.h"
#include "playset/utils/CubicBezierCurveUtil.h"
#include "playset/utils/MeshData.h"
#include "playset/utils/UtilityExtensions.h"
#include "playset/utils/VisibilityObserver.h"
#include "tests/playset/FingerFixture.h"

using namespace Engine;

namespace KippoPlayset::Testing {

namespace {

using UtilsTest = FingerFixture;
namespace Geometry = Utils::UtilityExtensions;

TEST_F(UtilsTest, ClipsASegmentToABox) {
  struct Case {
    Vector2 P0, P1;
    std::optional<std::pair<Vector2, Vector2>> Clipped;
  };
  // The second line rises by half its way, so it enters at (0, 0.5) and leaves at (1, 1). The last
  // one follows y = x + 1.5 and passes above the corner, though its own bounds overlap the box.
  const Case cases[] = {
      {{-1, 0.5f}, {2, 0.5f}, {{{0, 0.5f}, {1, 0.5f}}}},
      {{-1, 0}, {2, 1.5f}, {{{0, 0.5f}, {1, 1}}}},
      {{0.5f, 3}, {0.5f, 0.5f}, {{{0.5f, 1}, {0.5f, 0.5f}}}},
      {{-1, 2}, {2, 2}, {}},
      {{-1, 0.5f}, {0.5f, 2}, {}},
  };
  Bounds box = Bounds::FromMinMax({0, 0}, {1, 1});
  for (const Case& c : cases) {
    Vector3 a(c.P0, 7), b(c.P1, 8);
    ASSERT_EQ(Geometry::ClipLine2D(box, a, b), c.Clipped.has_value()) << c.P0.X << ", " << c.P0.Y;
    // On a miss the ends must be left as they were, so the original points are expected. The
    // depths of 7 and 8 take no part in clipping.
    auto [p0, p1] = c.Clipped.value_or(std::pair(c.P0, c.P1));
    EXPECT_THAT(a, IsAt(p0.X, p0.Y));
    EXPECT_THAT(b, IsAt(p1.X, p1.Y));
    EXPECT_EQ(a.Z + b.Z, 15);
  }
  // Through a corner, rounding must not cut for ever.
  for (float x = -1; x < 0; x += 0.001f) {
    // Every such line runs through the corner (0, 1); for x = -1 it goes from (-1, 1.7) to (3,
    // -1.1). Rounding may decide that it misses the box, which is accepted, but a hit must begin
    // at the corner.
    Vector2 a(x, 1 - x * 0.7f), b(-x * 3, 1 + x * 0.7f * 3);
    if (!Geometry::ClipSegment(box, a, b)) continue;
    EXPECT_THAT(a, IsAt(0, 1));
  }
}

TEST_F(UtilsTest, FindsTheNearestPointOfACurveWithAnyThreshold) {
  // The control points are evenly spaced, so the curve is x = 3t, and the point nearest to (1, 1)
  // is (1, 0) at t = 1/3. A threshold of 0 must give the same answer and not search without end.
  for (float threshold : {0.01f, 0.0f})
    EXPECT_NEAR(
        Utils::CubicBezierCurveUtil::GetClosestParam({1, 1}, {0, 0}, {1, 0}, {2, 0}, {3, 0}, threshold),
        1 / 3.0, 0.01);
}

TEST_F(UtilsTest, MatchesOnePictureToAnother) {
  Build(
      R"(Children: [{Name: A, Position: [3, 1], Angle: 90, Scale: [2, 3], Picture: pictures/demo/pieces/block.svg}, {Name: B, Picture: pictures/demo/pieces/block.svg}])");
  Geometry::MatchBounds(At("B").GetTransform(), At("A").GetTransform());
  EXPECT_THAT(At("B").GetTransform().GetPosition(), IsAt(3, 1));
  const Mesh& mesh = *Get<Renderer>("B").GetDrawnMesh();
  // Both objects show the same picture, so the areas differ by the scale alone: 2 * 3 = 6. The
  // turn does not change an area.
  EXPECT_NEAR(Geometry::Area(mesh, At("B").GetTransform().GetMatrix()) / Geometry::Area(mesh), 6, 0.01);
}

TEST_F(UtilsTest, MeasuresWhatAnObjectShows) {
  Build(R"(
    Children:
      - {Name: Camera, Position: [1, 0, -10], Components: {Engine.Camera: {Size: 5}}}
      - Name: Thing
        Position: [5, 0]
        Angle: 90
        Children:
          - {Name: A, Position: [2, 0], Scale: 2, Picture: pictures/demo/pieces/block.svg}
          - {Name: Point, Position: [-3, -1], Components: [Engine.MeshRenderer]}
          - {Name: Off, Active: false, Position: [0, 9], Picture: pictures/demo/pieces/block.svg}
      - {Name: Egg, Position: [0, 4], Picture: pictures/demo/egg-wobble.svg})");
  Bounds block = Get<Renderer>("Thing/A").GetDrawnMesh()->GetBounds();
  // Neither the place nor the turn of the thing itself counts here. The renderer without a mesh
  // still adds its position, and the inactive child at height 9 adds nothing.
  Bounds own = Geometry::CalculateLocalMeshBounds2D(At("Thing"));
  EXPECT_THAT(own.Min(), IsAt(-3, -1)) << "of the point, in the thing's own space";
  EXPECT_THAT(own.Max(), IsAt(2 + 2 * block.Max().X, 2 * block.Max().Y));
  Bounds turned = Geometry::CalculateLocalMeshBounds2D(At("Thing"), &At("Egg").GetTransform());
  // The quarter turn makes (x, y) into (5 - y, x). The least x thus comes from the greatest y, and
  // the least y is -3, less the 4 by which the egg stands higher.
  EXPECT_THAT(turned.Min(), IsAt(5 - own.Max().Y, -3 - 4));

  Bounds seen = Geometry::BoundsAtZ(Get<Camera>("Camera"), 3);
  // The view is 5 high and 8 wide to either side of the camera at x 1, so it reaches from -7 to 9.
  // The test point at 8.9 is just inside, and its depth of 100 is ignored.
  EXPECT_THAT(seen.Min(), IsAt(1 - 8, -5));
  EXPECT_EQ(seen.Center.Z, 3);
  EXPECT_TRUE(Geometry::Contains2D(seen, Vector3(8.9f, 4.9f, 100)));
  EXPECT_NEAR(Geometry::Area(Geometry::AddDefaultRenderer(At("Thing/Point"), GetQuad())), 1, 1e-5);
}

TEST_F(UtilsTest, AFullBoxHoldsAllFrames) {
  auto& animation = AssetStore::Get().Create<KippoMesh::MeshAnimation>();
  std::vector<KippoMesh::MeshAnimationFrame> frames(3);
  // Fills two of the three frames and moves the second by 4; the third stays without a mesh and
  // must do no harm.
  for (size_t i = 0; i < 2; ++i) {
    Utils::Mesh::MeshData data(GetQuad());
    for (Vector3& vertex : data.Vertices) vertex += Vector3(i * 4.0f, 0);
    frames[i].Meshes = {&data.CreateMesh("Frame")};
  }
  animation.SetFrames(frames);
  animation.SetVersion("1");
  SceneObject& figure =
      Build("{Name: Figure, Position: [10, 0], Children: [{Name: Wave, Position: [1, 0]}]}");
  SceneObject& wave = At("Wave");
  wave.AddComponent<KippoMesh::MeshAnimationSource>().SetAnimation(&animation);
  auto& animator = wave.AddComponent<KippoMesh::MeshAnimator>();
  Bounds box = Geometry::CalcFullBounds(animator);
  // The wave stands at 10 + 1 = 11. Its first frame spans 10.5 to 11.5 and its second 14.5 to
  // 15.5, and the box has to hold both.
  EXPECT_THAT(box.Min(), IsAt(10.5f, -0.5f));
  EXPECT_THAT(box.Max(), IsAt(15.5f, 0.5f));
  box = Geometry::CalcFullBounds(figure.AddComponent<KippoMesh::MeshAnimatorMultiplexer>());
  // For the multiplexer the position of the figure itself counts too, so the box now begins at 10.
  EXPECT_THAT(box.Min(), IsAt(10, -0.5f));
  EXPECT_THAT(box.Max(), IsAt(15.5f, 0.5f));
}

TEST_F(UtilsTest, PlacesAndSortsObjects) {
  Build(R"(
    Children:
      - {Name: Shelf, Position: [3, 1], Scale: 2, Children: [{Name: C}, {Name: A, Active: false}, {Name: B}]}
      - {Name: Cup, Position: [1, 1], Angle: 30})");
  Transform& cup = At("Cup").GetTransform();
  // The cup becomes a child of the shelf and takes over its place, angle and scale; its own 30
  // degrees are lost.
  Geometry::AffixTo(cup, &At("Shelf").GetTransform());
  EXPECT_THAT(cup.GetPosition(), IsAt(3, 1));
  EXPECT_EQ(cup.GetScale(), Vector3(2, 2, 1));
  EXPECT_EQ(cup.GetAngle(), 0);
  Geometry::SortChildren(At("Shelf").GetTransform());
  Geometry::SetLayer(At("Shelf"), 5, true);
  std::string names;
  for (size_t i = 0; i < 4; ++i) {
    names += At("Shelf").GetChild(i).GetName() + " ";
    EXPECT_EQ(At("Shelf").GetChild(i).GetLayer(), 5);
  }
  // Sorted by name, with the inactive A among them. The cup is the fourth child because it was
  // affixed above.
  EXPECT_EQ(names, "A B C Cup ");
}

TEST_F(UtilsTest, BehavioursRunWhileAnyRendererIsInView) {
  Build(R"(
    Children:
      - {Name: Camera, Position: [0, 0, -10], Components: [Engine.Camera]}
      - Name: Thing
        Components:
          KippoPlayset.Core.Moveable:
          KippoPlayset.Utils.Renderer.CompoundVisibilityObserver:
          KippoPlayset.Utils.Renderer.DisableInvisibleBehaviours: {Behaviours: [".:Moveable"]}
        Children: [{Name: A, Picture: pictures/demo/pieces/block.svg}, {Name: B, Position: [30, 0], Picture: pictures/demo/pieces/block.svg}])");
  // A stands at x and B at x + 30. At -15 they are 15 to either side, both out of view, so the
  // behaviour stops even though the middle of the pair is in view. At -30 B alone keeps it on.
  for (auto [x, isOn] : {std::pair{0.0f, true}, {-15.0f, false}, {-30.0f, true}}) {
    At("Thing").GetTransform().SetPosition({x, 0});
    RunFrames(2);
    EXPECT_EQ(Get<Core::Moveable>("Thing").IsEnabled(), isOn) << x;
  }
}

}  // namespace

}  // namespace KippoPlayset::Testing
