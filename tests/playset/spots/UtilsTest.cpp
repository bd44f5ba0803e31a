#include "playset/utils/CubicBezierCurveUtil.h"
#include "playset/utils/UtilityExtensions.h"
#include "playset/utils/VisibilityObserver.h"
#include "tests/playset/FingerFixture.h"

using namespace Engine;

namespace KippoPlayset::Testing {

namespace {

using UtilsTest = FingerFixture;
namespace Geometry = Utils::UtilityExtensions;

TEST_F(UtilsTest, ClipsASegmentToABox) {
  Bounds box = Bounds::FromMinMax({0, 0}, {1, 1});
  Vector2 a(-1, 0), b(2, 1.5f), c(-1, 0.5f), d(0.5f, 2);
  EXPECT_TRUE(Geometry::ClipSegment(box, a, b));
  EXPECT_THAT(a, IsAt(0, 0.5));
  EXPECT_THAT(b, IsAt(1, 1));
  EXPECT_FALSE(Geometry::ClipSegment(box, c, d));
}

TEST_F(UtilsTest, FindsTheNearestPointOfACurveWithAnyThreshold) {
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
  EXPECT_NEAR(Geometry::Area(mesh, At("B").GetTransform().GetMatrix()) / Geometry::Area(mesh), 6, 0.01);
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
  for (auto [x, isOn] : {std::pair{0.0f, true}, {-15.0f, false}, {-30.0f, true}}) {
    At("Thing").GetTransform().SetPosition({x, 0});
    RunFrames(2);
    EXPECT_EQ(Get<Core::Moveable>("Thing").IsEnabled(), isOn) << x;
  }
}

}  // namespace

}  // namespace KippoPlayset::Testing
