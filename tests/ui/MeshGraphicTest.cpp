/*
 * Checks how MeshGraphic turns a mesh into the one it draws: position and size, colours, texture
 * coordinates and its behaviour in a layout row. The fixture sets up one small triangle, and each
 * test changes the graphic or the mesh and reads the drawn mesh back. Changes to the mesh itself
 * are followed by a setter of the graphic, which makes it build its vertices anew.
 */
#include "ui/MeshGraphic.h"

#include "engine/assets/AssetStore.h"
#include "engine/ui/LayoutGroup.h"
#include "tests/ui/CanvasFixture.h"

using namespace Engine;
using namespace KippoUI;
using Align = MeshGraphicAlignMode;
using Scale = MeshGraphicScaleMode;
using testing::Each;
using testing::ElementsAre;

namespace {

constexpr Color32 Red{255, 0, 0}, Green{0, 255, 0}, Blue{0, 0, 255};

// A mesh from (1, 2) to (5, 6) in a rectangle from (0, 0) to (200, 100).
struct MeshGraphicTest : CanvasFixture {
  Mesh& mesh = AssetStore::Get().Create<Mesh>();
  MeshGraphic& graphic = Add<MeshGraphic>({200, 100});

  MeshGraphicTest() {
    // The first corner has a depth of 7, yet the boxes expected below are flat at 0, so the depth
    // must be dropped.
    mesh.SetPositions({{1, 2, 7}, {5, 2}, {5, 6}});
    mesh.SetIndices({0, 1, 2});
    graphic.GetRectTransform().SetPivot({0, 0});
    graphic.SetMesh(&mesh);
    // The mesh is 4 x 4 units, so it measures 40 x 40 when it is not scaled.
    graphic.SetPixelsPerUnit(10);
  }
  // Needs a drawn mesh. Tests that expect none compare the pointer instead.
  Bounds GetBox() const { return graphic.GetDrawnMesh()->GetBounds(); }
};

TEST_F(MeshGraphicTest, ScalesAndAlignsItsMesh) {
  struct Case {
    Scale Scaled;
    Align Aligned;
    Vector3 Min, Max;
  };
  // With neither mode set, the mesh's origin lies in the middle of the rectangle: (100, 50) + 10 *
  // (1, 2) = (110, 70). AspectFit takes the smaller of 200 / 40 and 100 / 40, so 2.5 and a box of
  // 100 x 100. AspectFill takes the larger, 5, and the box of 200 x 200 sticks out by 50 above and
  // below. FillHorizontal and FillVertical stretch one axis and leave the other at 40.
  const Case cases[] = {
      {Scale::None, Align::None, {110, 70}, {150, 110}},
      {Scale::None, Align::UpperLeft, {0, 60}, {40, 100}},
      {Scale::None, Align::UpperCenter, {80, 60}, {120, 100}},
      {Scale::None, Align::UpperRight, {160, 60}, {200, 100}},
      {Scale::None, Align::MiddleRight, {160, 30}, {200, 70}},
      {Scale::None, Align::LowerCenter, {80, 0}, {120, 40}},
      {Scale::AspectFit, Align::MiddleLeft, {0, 0}, {100, 100}},
      {Scale::AspectFill, Align::MiddleCenter, {0, -50}, {200, 150}},
      {Scale::Fill, Align::LowerRight, {0, 0}, {200, 100}},
      {Scale::FillHorizontal, Align::LowerLeft, {0, 0}, {200, 40}},
      {Scale::FillVertical, Align::LowerRight, {160, 0}, {200, 100}},
  };
  for (const Case& c : cases) {
    graphic.SetScaleMode(c.Scaled);
    graphic.SetAlignMode(c.Aligned);
    EXPECT_THAT(GetBox().Min(), IsAbout(c.Min)) << &c - cases;
    EXPECT_THAT(GetBox().Max(), IsAbout(c.Max)) << &c - cases;
  }
}

TEST_F(MeshGraphicTest, TakesWhatTheMeshHasOfColoursAndTextureCoordinates) {
  // Two colours and one coordinate for three vertices: those left without get default values.
  mesh.SetColors({Red, Green});
  mesh.SetTextureCoordinates({{0.5f, 1}});
  graphic.SetColor(Blue);
  EXPECT_THAT(graphic.GetDrawnMesh()->GetColors(), Each(Blue));
  graphic.SetColorMode(MeshGraphicColorMode::VertexColor);
  EXPECT_THAT(graphic.GetDrawnMesh()->GetColors(), ElementsAre(Red, Green, Color32()));
  EXPECT_THAT(graphic.GetDrawnMesh()->GetTextureCoordinates(),
              ElementsAre(Vector2(0.5f, 1), Vector2(), Vector2()));
}

TEST_F(MeshGraphicTest, KeepsItsVerticesUntilItIsToldToRebuild) {
  graphic.SetScaleMode(Scale::Fill);
  EXPECT_EQ(GetBox().Size().X, 200);
  graphic.GetRectTransform().SetSize({300, 100});
  // Setting the mode it already has does not count as a change, so the width stays at 200 although
  // the rectangle is now 300 wide.
  graphic.SetScaleMode(Scale::Fill);
  EXPECT_EQ(GetBox().Size().X, 200);
  graphic.RebuildMesh();
  EXPECT_EQ(GetBox().Size().X, 300);
}

TEST_F(MeshGraphicTest, ShowsNothingOfAMeshThatCannotBeShown) {
  mesh.SetPositions({{1, 2}, {1, 3}, {1, 4}});
  graphic.SetScaleMode(Scale::Fill);
  EXPECT_EQ(graphic.GetDrawnMesh(), nullptr) << "no width to stretch";
  // Index 3 would be a fourth vertex, but there are three. Scale::None takes away the missing
  // width as a reason.
  mesh.SetIndices({0, 1, 3});
  graphic.SetScaleMode(Scale::None);
  EXPECT_EQ(graphic.GetDrawnMesh(), nullptr) << "a vertex is missing";
  graphic.SetMesh(nullptr);
  EXPECT_EQ(graphic.GetDrawnMesh(), nullptr);
  EXPECT_EQ(graphic.GetLayoutSize(LayoutAxis::Vertical), (LayoutSize{-1, -1, 1}));
}

TEST_F(MeshGraphicTest, GivesWayInARowOnlyIfItIsScaled) {
  auto& row = Add<LayoutGroup>({30, 500});
  graphic.GetSceneObject().SetParent(&row.GetSceneObject());
  Run();
  // The row is 30 wide, but an unscaled mesh keeps its own 40. Its height follows the row in both
  // cases.
  EXPECT_EQ(graphic.GetRectTransform().GetRect().Size(), Vector2(40, 500));
  graphic.SetScaleMode(Scale::AspectFit);
  Run();
  EXPECT_EQ(graphic.GetRectTransform().GetRect().Size(), Vector2(30, 500));
  // The smaller factor is 30 / 40 = 0.75, which makes 40 x 40 into 30 x 30. The drawn mesh thus
  // follows the width that the row gave it in this frame.
  EXPECT_THAT(GetBox().Size(), IsAbout(Vector3(30, 30)));
}

}  // namespace
