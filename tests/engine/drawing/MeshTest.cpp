/*
 * Checks that meshes survive being written to bytes and read back, that damaged bytes are refused,
 * and that drawability and ray hits follow from positions and indices. The first tests share one
 * tilted square, whose height over the plane grows with Y, so expected distances can be worked out
 * by hand. The last test builds meshes from placed copies of a stored shape and expects them to
 * answer like ordinary ones.
 */
#include <gmock/gmock.h>

#include <cmath>

#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshFormat.h"
#include "engine/drawing/MeshSet.h"
#include "engine/frame/World.h"

using namespace Engine;

namespace {

// A tilted square of two triangles, with all that a mesh can have.
const std::vector<Vector3> Positions{{-1, -1, 0}, {1, -1, 0}, {1, 1, 2}, {-1, 1, 2}};
const std::vector<Color32> Colors{{255, 0, 0}, {0, 255, 0}, {0, 0, 255}, {1, 2, 3, 4}};
const std::vector<Vector2> TextureCoordinates{{0, 0}, {1, 0}, {1, 1}, {0, 1}};
const std::vector<uint32_t> Indices{0, 1, 2, 0, 2, 3};

TEST(MeshTest, ComesBackFromItsBytes) {
  auto mesh = Make<Mesh>();
  ASSERT_TRUE(mesh->ReadData(MeshFormat::Write(Positions, Colors, TextureCoordinates, Indices)));
  EXPECT_EQ(mesh->GetPositions(), Positions);
  EXPECT_EQ(mesh->GetColors(), Colors);
  EXPECT_EQ(mesh->GetTextureCoordinates(), TextureCoordinates);
  EXPECT_EQ(mesh->GetIndices(), Indices);
  EXPECT_EQ(mesh->GetBounds(), Bounds::FromMinMax({-1, -1, 0}, {1, 1, 2}));

  // A flat one with so many vertices that their indices take four bytes.
  std::vector<Vector3> many(70000, {3, 4});
  // Two bytes reach only to 65535, so index 69999 would be lost in them. All vertices lie on one
  // point, which makes the bounds empty in size yet still valid.
  ASSERT_TRUE(mesh->ReadData(MeshFormat::Write(many, {}, {}, std::vector<uint32_t>{0, 1, 69999})));
  EXPECT_EQ(mesh->GetPositions(), many);
  EXPECT_THAT(mesh->GetColors(), testing::IsEmpty());
  EXPECT_THAT(mesh->GetIndices(), testing::ElementsAre(0, 1, 69999));
}

TEST(MeshTest, RefusesBrokenBytesAndStaysAsItWas) {
  auto mesh = Make<Mesh>();
  const std::vector<uint8_t> good = MeshFormat::Write(Positions, Colors, TextureCoordinates, Indices);
  ASSERT_TRUE(mesh->ReadData(good));
  for (size_t size = 0; size < good.size(); ++size)
    EXPECT_FALSE(mesh->ReadData(std::vector<uint8_t>(good.begin(), good.begin() + static_cast<long>(size))))
        << "cut off after " << size;
  // Each byte of the header, and of the vertices' numbers at the end.
  for (size_t i = 0; i < MeshFormat::HeaderSize + 12; ++i) {
    std::vector<uint8_t> bytes = good;
    // The first rounds hit header byte i, the last 12 the end of the data, where six indices of
    // two bytes lie. A 255 in either half makes an index of at least 255, far beyond the four
    // vertices.
    bytes[i < MeshFormat::HeaderSize ? i : good.size() - 12 + i - MeshFormat::HeaderSize] = 255;
    EXPECT_FALSE(mesh->ReadData(bytes)) << "changed at " << i;
  }
  std::vector<Vector3> nowhere = Positions;
  nowhere[2].Y = std::nanf("");
  EXPECT_FALSE(mesh->ReadData(MeshFormat::Write(nowhere, {}, {}, Indices)));
  // After all the refused reads the mesh still has what the one good read gave it.
  EXPECT_EQ(mesh->GetIndices(), Indices);
}

TEST(MeshTest, IsDrawableOnlyWithAllVertices) {
  auto mesh = Make<Mesh>();
  EXPECT_FALSE(mesh->IsDrawable());
  mesh->SetIndices(Indices);
  EXPECT_FALSE(mesh->IsDrawable());
  mesh->SetPositions(Positions);
  EXPECT_TRUE(mesh->IsDrawable());
  // The indices still name vertex 3, but only 0 to 2 are left.
  mesh->SetPositions({{0, 0}, {1, 0}, {1, 1}});
  EXPECT_FALSE(mesh->IsDrawable());
}

TEST(MeshTest, ARayMeetsTheNearestTriangleFromBothSides) {
  auto mesh = Make<Mesh>();
  mesh->SetPositions(Positions);
  mesh->SetIndices(Indices);
  const Matrix4 far = Matrix4::Placement({10, 0, 5}, {}, {1, 1, 1});
  // A scale of 0 along Z has no inverse, so the ray cannot simply be carried into the mesh's own
  // space here.
  const Matrix4 flat = Matrix4::Placement({0, 0, 5}, {}, {2, 1, 0});
  struct Case {
    const char* What;
    Matrix4 Placement;
    Ray Line;
    float Distance;
  };
  // The square lies where Z is Y + 1, so a ray from -10 at Y 0 travels 11, and at Y 0.5 it travels
  // 11.5. Distances are in world units whatever the direction's length, and -1 means a miss. The
  // rays through the middle fall exactly on the edge that both triangles share.
  for (const Case& c : {Case{"the middle", {}, {{0, 0, -10}, {0, 0, 1}}, 11},
                        Case{"from behind", {}, {{0, 0, 10}, {0, 0, -1}}, 9},
                        Case{"higher up it is farther", {}, {{0, 0.5f, -10}, {0, 0, 1}}, 11.5f},
                        Case{"a long direction", {}, {{0, 0, -10}, {0, 0, 4}}, 11},
                        Case{"past it", {}, {{1.1f, 0, -10}, {0, 0, 1}}, -1},
                        Case{"away from it", {}, {{0, 0, -10}, {0, 0, -1}}, -1},
                        Case{"where it was moved to", far, {{10, 0, -10}, {0, 0, 1}}, 16},
                        Case{"where it is no more", far, {{0, 0, -10}, {0, 0, 1}}, -1},
                        Case{"scaled flat", flat, {{1.9f, 0, -10}, {0, 0, 1}}, 15}})
    EXPECT_FLOAT_EQ(mesh->Raycast(c.Placement, c.Line), c.Distance) << c.What;
}

TEST(MeshPiecesTest, AMeshOfPiecesReadsLikeAnyOther) {
  World world;
  const std::vector<Vector3> vertices = {{0, 0}, {1, 0}, {0, 1}};
  const std::vector<uint8_t> shapes[] = {MeshFormat::Write(vertices, {}, {}, std::vector<uint32_t>{0, 1, 2})};
  // Each piece names a shape, six numbers that place it, and an opacity. The second one turns (1,
  // 0) into (0, 2) and (0, 1) into (-2, 0), then moves by (5, 0), so its corners are (5, 0), (5,
  // 2) and (3, 0). The second mesh has no pieces.
  std::vector<MeshSet::StoredPiece> meshes[] = {{{0, {1, 0, 0, 1, 0, 0}, 1}, {0, {0, 2, -2, 0, 5, 0}, 0.2f}},
                                                {}};
  const std::vector<uint8_t> data = MeshSet::Write(shapes, meshes);
  auto set = Make<MeshSet>();
  ASSERT_TRUE(set->ReadData(data));
  EXPECT_FALSE(Cast<Mesh>(set->GetPart(1))->IsDrawable());
  Mesh& mesh = *Cast<Mesh>(set->GetPart(0));
  EXPECT_EQ(mesh.GetBounds(), Bounds::FromMinMax({0, 0}, {5, 2}));
  EXPECT_EQ(mesh.Raycast({}, {{4.5f, 0.5f, -3}, {0, 0, 1}}), 3);
  // This ray passes between the two triangles: within the bounds, but through neither piece.
  EXPECT_LT(mesh.Raycast({}, {{2, 0.5f, -3}, {0, 0, 1}}), 0);

  auto copy = Make<Mesh>();
  copy->CopyFrom(mesh);
  // Changing the copy turns its pieces into plain vertices, while the mesh it came from must stay
  // whole.
  copy->SetColors({});
  EXPECT_TRUE(copy->IsDrawable() && copy->GetPieces().empty());
  EXPECT_EQ(copy->GetPositions().at(4), Vector3(5, 2));
  EXPECT_THAT(mesh.GetIndices(), testing::ElementsAre(0, 1, 2, 3, 4, 5));
  // An opacity of 0.2 times 255 gives 51, from vertex 3 on, where the second piece begins.
  EXPECT_EQ(mesh.GetColors().at(3).A, 51);

  EXPECT_FALSE(set->ReadData({data.data(), data.size() - 5}));
  // There is only shape 0, so a piece that asks for shape 1 makes the whole set unreadable.
  meshes[0][1].Shape = 1;
  EXPECT_FALSE(set->ReadData(MeshSet::Write(shapes, meshes)));
}

}  // namespace
