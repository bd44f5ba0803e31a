/*
 * Builds small curves from YAML and checks the meshes and colliders that are made along them. The
 * curve gives points and normals, and road, ground, line and collider are each laid along the
 * curve of their own object or its parent. Numbers are chosen so that results can be worked out by
 * hand, such as the slope from {0, 0} to {40, 30}, which is 50 long.
 */
#include "engine/drawing/MeshRenderer.h"
#include "engine/physics/Collider.h"
#include "playsets/kestrow/road/meshes/Ground.h"
#include "playsets/kestrow/road/meshes/Line.h"
#include "playsets/kestrow/road/meshes/Road.h"
#include "playsets/kestrow/road/meshes/TileCollider.h"
#include "playsets/kestrow/road/tiles/Tile.h"
#include "tests/support/SceneFixture.h"

namespace Kestrow::Terrain {
namespace {

using namespace Engine;
using testing::ElementsAre;
using CurveMeshTest = Engine::Testing::SceneFixture;

TEST_F(CurveMeshTest, HillsKeepTheirShapeAndRiseWithTheRoad) {
  Build(R"(
    Components: [Kestrow.Terrain.Tile]
    Children:
      - Name: BackGround
        Components:
          Kestrow.Terrain.TileCurve:
            {AnchorA: [-25, 2], AnchorB: [25, 12], Curve: [[3, 0], [4, 1], [5, 0.4]], MasterTileCurve: ../Foreground}
      - {Name: Foreground, Components: {Kestrow.Terrain.TileCurve: {AnchorA: [-25, 1], AnchorB: [25, 7]}}})");
  // The road climbs from 1 to 7, so it is at 4 halfway. The hills take this height on top of their
  // own.
  EXPECT_EQ(Get<Tile>().PointAt(0.5f), Vector2(0, 4));
  const TileCurve& hills = *Get<Tile>().GetSecondaryCurve();
  EXPECT_NEAR(hills.PointAt(0).Y, 2 + 1, 1e-4);
  // The values fit a curve less the straight line between its ends. Halfway that leaves 1 - 0.2 =
  // 0.8 of the height 10, and 2 + 8 + 4 = 14. At the end 0.4 - 0.4 leaves nothing, so it is 2 + 7
  // = 9.
  EXPECT_NEAR(hills.PointAt(0.5f).Y, 12 - 2 + 4, 1e-4);
  EXPECT_NEAR(hills.PointAt(1).Y, 2 + 7, 1e-4);
  EXPECT_NEAR(hills.NormalAt(0).X, hills.NormalAt(0.2f).X, 1e-3) << "one-sided at the end";

  // The range is given backwards and goes beyond the end, and is read as 0.5 to 1. That half is 25
  // wide, and two points per unit make 25 * 2 + 1 = 51.
  auto points = hills.GetPointsEnumerator(2, {1.5f, 0.5f});
  EXPECT_EQ(points.GetCount(), 51);
  ASSERT_TRUE(points.MoveNext());
  EXPECT_EQ(points.GetCurrent().X, 0);
  // Even at a density that asks for far less than one point, the start of the range is still
  // given.
  auto single = hills.GetPointsEnumerator(0.001f, {0.5f, 1});
  ASSERT_TRUE(single.MoveNext());
  EXPECT_EQ(single.GetCurrent().X, 0);
  EXPECT_FALSE(single.MoveNext());
}

TEST_F(CurveMeshTest, ARoadIsSplitWithoutGapsAndEndsUpright) {
  Build(
      R"(Components: {Kestrow.Terrain.TileCurve: {AnchorA: [0, 0], AnchorB: [40, 30], Curve: [[0, 0], [1, 1]]},
                        Engine.MeshRenderer: {Overrides: {Color: "#ff0000"}}, Kestrow.Terrain.Road: })");
  std::vector<GeneratedMesh> meshes = Get<Road>().GenerateMeshes(100);
  EXPECT_EQ(meshes.at(1).Name, "Top-0048-0096");
  size_t indices = 0;
  for (size_t i = 0; i < meshes.size(); ++i) {
    indices += meshes[i].Triangles.size();
    if (i == 0) continue;
    // Each piece begins with the pair of vertices that ended the one before. If they were not
    // repeated, a gap would show between the two meshes.
    EXPECT_EQ(meshes[i].Vertices[1], meshes[i - 1].Vertices.back());
  }
  // Splitting must not lose or double a quad: 499 quads of two triangles have six indices each.
  EXPECT_EQ(indices, 499u * 6);
  // The last lower vertex lies straight below the end of the curve, not along its normal, so that
  // the next tile can join it.
  EXPECT_EQ(meshes.back().Vertices.back(), Vector3(40, 30 - Road::Size / 2));
  // Further in, the pair follows the normal. On a rise of 30 in 50 its x is -0.6, so the upper
  // vertex lies 0.6 * Size to the left.
  EXPECT_NEAR((meshes[1].Vertices[0] - meshes[1].Vertices[1]).X, -0.6f * Road::Size, 1e-3);

  Get<Road>().RegenerateMeshes(100);
  RunFrames();
  // There is one child fewer than there are meshes, and the colour set on the road must reach the
  // children too.
  EXPECT_EQ(At().GetChildCount(), meshes.size() - 1);
  EXPECT_EQ(*Get<MeshRenderer>("Generated-Top-0048-0096").GetOverrides().FindColor("Color"), Color(1, 0, 0));
}

TEST_F(CurveMeshTest, GroundReachesFarBelowHillsAndHollows) {
  Build(
      R"(Components: {Kestrow.Terrain.TileCurve: {Curve: [[0, 0], [1, -30], [2, 0]]}, Kestrow.Terrain.Ground: })");
  const Mesh& mesh = *Get<MeshRenderer>().GetMesh();
  EXPECT_EQ(mesh.GetPositions().at(1), Vector3(-25, -40));
  EXPECT_NEAR(mesh.GetBounds().Min().Y, -50, 0.3);
}

TEST_F(CurveMeshTest, AWholeNumberOfDashesFitsOnALine) {
  for (auto [length, dashes] : {std::pair("10.3", 20), {"0.4", 1}}) {
    Build(
        std::string(
            "Components: {Kestrow.Terrain.Line: , Kestrow.Terrain.TileCurve: {AnchorA: [0, 0], AnchorB: [") +
        length + ", 0]}}");
    std::vector<uint32_t> indices = Get<Line>().GenerateMeshes(10000).at(0).Triangles;
    int count = 1;
    // Within a dash, the next quad starts two vertices after the last one, because they share a
    // pair. Any other step means that a new dash has begun, so the count starts at 1 for the
    // first.
    for (size_t i = 6; i < indices.size(); i += 6) count += indices[i] != indices[i - 6] + 2;
    // A line of 0.4 still gets one dash instead of none.
    EXPECT_EQ(count, dashes);
  }
}

TEST_F(CurveMeshTest, CollidersAreBakedAtLoadUnlessTheyHavePoints) {
  Build(R"(
    Components: {Kestrow.Terrain.TileCurve: {AnchorB: [25, 0]}}
    Children:
      - {Name: Half, Components: {Kestrow.Terrain.TileCollider: {Range: [0.5, 1]}}}
      - {Name: Own, Components: {Kestrow.Terrain.TileCollider: , Engine.EdgeCollider: {Points: [[0, 0], [1, 1], [2, 0]]}}}
      - {Name: Late})");
  // The curve is 50 wide, from -25 to 25, so the second half has 25 points and begins in the
  // middle, at x = 0.
  EXPECT_EQ(Get<EdgeCollider>("Half").GetPoints().size(), 25u);
  EXPECT_EQ(Get<EdgeCollider>("Half").GetPoints().front(), Vector2(0, 0));
  At("Late").AddComponent<TileCollider>();
  RunFrames();
  EXPECT_EQ(Get<EdgeCollider>("Own").GetPoints().size(), 3u);
  // A collider added to a running scene is baked as well, with a point for each unit, but it
  // leaves a message in the log.
  EXPECT_EQ(Get<EdgeCollider>("Late").GetPoints().size(), 50u);
  EXPECT_THAT(log.Take(), ElementsAre("Run-time creation of colliders in Late [Late]"));
}

}  // namespace
}  // namespace Kestrow::Terrain
