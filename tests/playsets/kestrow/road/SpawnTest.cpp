/*
 * Checks the parts that scatter things along a road: the seeded random numbers, the weighted draw,
 * the free ranges and the spawner that places things on a curve. The first three are tested by
 * themselves with fixed seeds, so their results repeat exactly. The last test runs the spawner in
 * a scene and measures what it has placed.
 */
#include <map>

#include "playsets/kestrow/road/sets/RandomSpawnSet.h"
#include "playsets/kestrow/road/sets/WeightedDraw.h"
#include "playsets/kestrow/road/tiles/FreeRanges.h"
#include "playsets/kestrow/road/tiles/TileCurveSpawner.h"
#include "tests/support/SceneFixture.h"

namespace Kestrow::Terrain {
namespace {

using namespace Engine;
using testing::ElementsAre;
using SpawnTest = Engine::Testing::SceneFixture;

// Seed lists that are stored with a scene rely on it.
TEST(SeededRandomTest, GivesTheSameNumbersEverywhere) {
  SeededRandom random(7);
  EXPECT_THAT((std::vector{random.Next(), random.Next(), random.Next(10, 1000)}),
              ElementsAre(97063326, 1966305870, 681));
  // The smallest int has no positive counterpart, so a seed whose sign is simply turned would
  // overflow.
  SeededRandom extreme(std::numeric_limits<int>::min());
  for (int i = 0; i < 200; ++i) ASSERT_GE(extreme.Next(), 0);
}

TEST_F(SpawnTest, DrawsFollowWeightsAndCaps) {
  std::vector<SpawnableConfig> configs(4);
  configs[1].RandomWeight = 0;
  configs[2].RandomWeight = 50;
  configs[3].MaximumSpawnsPerTrip = 3;
  configs[3].MaximumSpawnsPerTile = 2;
  RandomSpawnSet set;
  set.SetName("Trees");
  SeededRandom random(1);
  // In the first round the cap of 2 per tile holds. Then the tile's count is cleared as for a new
  // tile, and the cap of 3 per trip allows just one more.
  for (int most : {2, 3}) {
    for (int i = 0; i < 1500; ++i) WeightedDraw::Draw(configs, random, set)->OnSpawn();
    EXPECT_EQ(configs[3].SpawnCountTrip, most);
    configs[3].SpawnCountTile = 0;
  }
  // Of 3000 draws, 3 go to the capped entry. The rest is shared 2 to 1 with the entry of weight
  // 50, which gives about 1998.
  EXPECT_NEAR(configs[0].SpawnCountTrip, 2000, 100);
  EXPECT_EQ(configs[1].SpawnCountTrip, 0);

  // The copies keep their counts: one has no weight and the other is used up, so nothing can be
  // drawn.
  configs = {configs[1], configs[3]};
  EXPECT_FALSE(WeightedDraw::Draw(configs, random, set));
  EXPECT_THAT(log.Take(), ElementsAre("Tile Set 'Trees' has no more valid tiles to spawn [Trees]"));
}

TEST(FreeRangesTest, PlacesLieWhollyInWhatIsLeft) {
  FreeRanges free({0, 1});
  // The ends are given in reverse and still cut out 0.2 to 0.4. The later cuts overlap this gap on
  // both sides and reach past 1.
  free.ExcludeRange(0.4f, 0.2f);
  EXPECT_THAT(free.Get(), ElementsAre(Vector2(0, 0.2f), Vector2(0.4f, 1)));
  free.ExcludeRange(0.1f, 0.5f);
  free.ExcludeRange(0.8f, 3);
  EXPECT_THAT(free.Get(), ElementsAre(Vector2(0, 0.1f), Vector2(0.5f, 0.8f)));
  SeededRandom random(1);
  // A thing 0.2 wide fits just between 0.5 and 0.8, as the other range is 0.1 wide. Its centre
  // must keep 0.1 from either end, which leaves 0.6 to 0.7.
  for (int i = 0; i < 50; ++i) ASSERT_NEAR(free.GetRandomSpawnX(random, 0.2f).value(), 0.65, 0.0501);
  // The widest range left is 0.3, so a width of 0.31 finds no place.
  EXPECT_FALSE(free.GetRandomSpawnX(random, 0.31f));
}

TEST_F(SpawnTest, ThingsKeepApartAndLeanWithTheSlopeAlsoWhenFlipped) {
  Build(R"(
    Position: [100, 0, 1]
    Components:
      Kestrow.Terrain.TileCurve: {AnchorA: [0, 0], AnchorB: [80, 60], Curve: [[0, 0], [1, 1]]}
      Kestrow.Terrain.TileCurveSpawner:
        SpawnSet: templates/kestrow/road/spawn-sets/pasture.yaml
        SpawnCountMin: 200
        SpawnCountMax: 3
        PreventOverlapX: true)");
  RunFrames();
  // Counts the sheep by whether they are flipped. Both keys must turn up, or the lean would have
  // been checked for one side alone.
  std::map<bool, int> sheep;
  std::vector<float> positions;
  for (size_t i = 0; i < At("Spawned Objects").GetChildCount(); ++i) {
    const Transform& thing = At("Spawned Objects").GetChild(i).GetTransform();
    auto [x, y, z] = thing.GetPosition();
    positions.push_back(x);
    // The object stands at x = 100 on a slope of 60 / 80 = 0.75, so the first product is the
    // curve's height at x. A thing on the curve gets z = 1 - 0.01, and one that is 3 below it gets
    // 1 - 0.2.
    EXPECT_NEAR(z, 1 + Lerp(-0.01f, -0.2f, ((x - 100) * 0.75f - y) / 3), 1e-3) << "lower is nearer";
    if (!thing.GetName().starts_with("sheep")) continue;
    ++sheep[thing.GetRight().X < 0];
    // The normal of this slope is {-0.6, 0.8}. A flipped sheep has to lean the same way, not its
    // mirror image.
    EXPECT_NEAR(thing.GetUp().X, -0.6, 1e-2);
    EXPECT_NEAR(thing.GetUp().Y, 0.8, 1e-2);
  }
  EXPECT_EQ(sheep.size(), 2u);
  EXPECT_GT(positions.size(), 40u);
  // Things are not placed from left to right, so they are sorted before neighbours are compared.
  std::ranges::sort(positions);
  for (size_t i = 1; i < positions.size(); ++i) EXPECT_GT(positions[i] - positions[i - 1], 0.79f);
}

}  // namespace
}  // namespace Kestrow::Terrain
