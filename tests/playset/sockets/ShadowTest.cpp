/*
 * Pieces that stand on the floor, fall towards it or are carried above it each cast one shadow on
 * it, and the test follows the place and width of those shadows. Shadows are read from the scene
 * after frames have run, sorted from left to right, so an index means the same piece throughout.
 */
#include "tests/playset/PieceFixture.h"

using namespace Engine;
using namespace KippoPlayset;

namespace {

struct ShadowTest : KippoPlayset::Testing::PieceFixture {
  // Those that show, in the order of their places.
  std::vector<const Transform*> GetShadows() const {
    std::vector<const Transform*> shadows;
    const SceneObject& all = At("Pan/World/Floor/Shadows");
    for (size_t i = 0; i < all.GetChildCount(); ++i)
      if (all.GetChild(i).IsActive()) shadows.push_back(&all.GetChild(i).GetTransform());
    std::ranges::sort(shadows, {}, [](const Transform* shadow) { return shadow->GetPosition().X; });
    return shadows;
  }
};

}  // namespace

TEST_F(ShadowTest, LiesUnderWhatStandsFallsOrIsCarried) {
  BuildScene(Shelf("Shelf", {4, 0}));
  Pieces::IPiece& lower = Put(SocketAt("Floor"), {-3, -4});
  Put(*lower.GetSocket());
  Put(SocketAt("Shelf"));
  RunFrames();
  // Three pieces are out but only one shadow shows: neither the rider nor the piece on the shelf
  // casts one.
  ASSERT_EQ(GetShadows().size(), 1);
  EXPECT_EQ(GetShadows()[0]->GetPosition().XY(), Vector2(-3, -4));
  const float width = GetShadows()[0]->GetLocalScale().X;

  Pieces::IPiece& falling = Put(SocketAt("Air"), {2, -1});
  RunFrames();
  ASSERT_EQ(GetShadows().size(), 2);
  EXPECT_EQ(GetShadows()[1]->GetPosition().XY(), Vector2(2, -4));
  // At 3 above the floor the shadow is under 0.7 of its full width, which it regains on landing.
  EXPECT_LT(GetShadows()[1]->GetLocalScale().X, 0.7f * width);
  Wait(1);
  EXPECT_EQ(HolderOf(falling), &SocketAt("Floor"));
  EXPECT_EQ(GetShadows()[1]->GetLocalScale().X, width);

  Down(0, {-3, -3.5f});
  Move(0, {-3, -1});
  EXPECT_EQ(HolderOf(lower), &SocketAt("Hand"));
  // The rider is lifted along with the lower piece and still adds no shadow.
  ASSERT_EQ(GetShadows().size(), 2);
  EXPECT_EQ(GetShadows()[0]->GetPosition().XY(), Vector2(-3, -4));
  EXPECT_LT(GetShadows()[0]->GetLocalScale().X, width);
  Up(0, {-3, -1});
}
