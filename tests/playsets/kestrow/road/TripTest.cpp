/*
 * Builds whole trips and checks that they repeat from their seeds, have no gaps, survive a pit
 * stop and cope with missing tile sets. BuildTrip makes a scene around a trip template, and after
 * its frame the trip has been generated. Describe turns the generated objects into text, so that
 * two roads can be compared as strings. Tests that build a second scene destroy the first one,
 * while seeds and places saved through TripBuilder outlast it.
 */
#include "engine/core/Format.h"
#include "engine/physics/Queries.h"
#include "playsets/kestrow/LayerMask.h"
#include "playsets/kestrow/road/sky/CloudManager.h"
#include "playsets/kestrow/road/tiles/Tile.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"
#include "tests/playsets/kestrow/KestrowFixture.h"

namespace Kestrow::Terrain {
namespace {

using namespace Engine;

struct TripTest : Testing::KestrowFixture {
  // The trip builder stands off the origin, which must not matter.
  TripBuilder& BuildTrip(const std::string& name = "country", const std::string& fields = "{}") {
    // The fields go into the trip builder's settings as a YAML map, and "{}" changes none of them.
    Build(R"(
      Template: templates/kestrow/scene.yaml
      Components: [Kestrow.Core.SceneController]
      Override:
        Camera: {Components: {Kestrow.Driving.CameraController: {Enabled: false}}}
        HomeButton: {Active: false}
      Children: [{Name: Trip, Position: [3, 4], Template: templates/kestrow/road/trips/)" +
          name + ".yaml, Components: {Kestrow.Terrain.TripBuilder: " + fields + "}}]");
    RunFrames();
    return Get<TripBuilder>("Trip");
  }
  // Object by object, but for what moves, and the pools that things make when they start.
  static std::string Describe(const SceneObject& object) {
    // An empty text leaves out the object and all that is below it, as the children are not
    // visited either.
    for (const char* name : {"Clouds", "Afloat", "Pool"})
      if (object.GetName().starts_with(name)) return {};
    const Transform& transform = object.GetTransform();
    // One line for each object, with a parent before its children. The parent is read without a
    // check, so the object must have one.
    std::string text = Format("{0} {1} {2} {3} {4}\n", object.GetName(), transform.GetPosition().X,
                              transform.GetPosition().Y, transform.GetRight().X, transform.GetScale().Y);
    // What a thing is made of may change once it runs.
    if (object.GetParent()->GetName() == "Features" || object.GetParent()->GetName() == "Spawned Objects")
      return text;
    for (size_t i = 0; i < object.GetChildCount(); ++i) text += Describe(object.GetChild(i));
    return text;
  }
  static std::string Describe(const TripBuilder& trip) { return Describe(*trip.GetGeneratedTripRoot()); }
};

TEST_F(TripTest, TheSameSeedsGiveTheSameRoadAndOthersAnother) {
  TripBuilder& trip = BuildTrip();
  trip.GenerateTrip(trip.MakeSeeds(1));
  std::string first = Describe(trip);
  trip.GenerateTrip({1, 2, 3});
  EXPECT_TRUE(Describe(trip) != first);
  // The same seeds are used again after a different trip, so anything left over from that trip
  // would show.
  trip.GenerateTrip(trip.MakeSeeds(1));
  EXPECT_TRUE(Describe(trip) == first);
  EXPECT_THAT(first, testing::HasSubstr("\nbunting - 0.5 "));
}

TEST_F(TripTest, EveryOrdinaryTripHasEverySurprise) {
  TripBuilder& trip = BuildTrip();
  for (int seed = 1; seed <= 12; ++seed) {
    trip.GenerateTrip(trip.MakeSeeds(seed));
    // Each name is searched for with a line break before it, so that it must begin a line and is
    // not found within another name.
    std::string road = Describe(trip);
    for (const char* name : {"Water", "Goat", "Burrowkin", "Dandelions", "AutumnTree", "Turtle", "Pigeons",
                             "OneBall", "Crates", "Cones", "Present", "Puddle", "Cupcake"})
      EXPECT_TRUE(road.find(std::string("\n") + name) != road.npos) << name << " is not on road " << seed;
    RunFrames();
  }
}

TEST_F(TripTest, AnotherDestinationChangesOnlyTheLastTile) {
  Story().SetLocation(LocationType::Egypt);
  TripBuilder& trip = BuildTrip();
  trip.RegenerateTrip();
  std::string before = Describe(trip);
  // The first place name in the text stands in the last tile. All that comes before it must stay
  // as it is when the destination changes.
  size_t last = before.find("_egypt");
  ASSERT_NE(last, std::string::npos);
  Story().SetLocation(LocationType::Jungle);
  // Nothing is regenerated by hand here, so setting the location must have rebuilt the trip
  // already.
  EXPECT_TRUE(Describe(trip).starts_with(before.substr(0, last) + "_jungle"));
}

TEST_F(TripTest, RoadsAndHillsHaveNoGapsNorWalls) {
  for (const char* name : {"country", "winter", "sweets"}) {
    TripBuilder& trip = BuildTrip(name);
    for (int seed = 1; seed <= 6; ++seed) {
      SCOPED_TRACE(Format("{0} {1}", name, seed));
      trip.GenerateTrip(trip.MakeSeeds(seed));
      ASSERT_NEAR(trip.GetRoadBounds().Min().X, -4.6, 0.01);
      ASSERT_GT(trip.GetRoadBounds().Max().X, 700);
      // The road must begin at a height of about 0. After that, each sample is compared with the
      // one half a unit before it, and 0.25 allows a slope of one half.
      float height = 0;
      for (float x = -3; x < trip.GetRoadBounds().Max().X; x += 0.5f) {
        // The ray comes from far above and sees just the road layer, so things that stand on the
        // road do not count as its surface.
        RayHit hit = Engine::Physics::Raycast({x, 100}, {0, -1}, Kestrow::LayerMask::GetMask({"Road"}));
        ASSERT_TRUE(hit) << x;
        ASSERT_NEAR(hit.Point.Y, height, 0.25) << x;
        height = hit.Point.Y;
      }
      std::optional<Vector3> end;
      for (const Tile* tile : trip.GetComponentsInChildren<Tile>()) {
        const TileCurve& hills = *tile->GetSecondaryCurve();
        Vector3 start = hills.GetTransform().PointToScene(hills.PointAt(0));
        // The first tile has no end before it and is compared with itself. For the others, the
        // hills must begin where those of the tile before ended.
        ASSERT_LT(Vector3::Distance(start, end.value_or(start)), 1e-3) << tile->GetName();
        end = hills.GetTransform().PointToScene(hills.PointAt(1));
      }
      RunFrames();
    }
    // The scene is removed before the next kind of trip is built, so that its road is not hit by
    // the rays.
    Destroy(&At());
  }
}

TEST_F(TripTest, RoadAndHillsAreMeasuredWhole) {
  TripBuilder& trip = BuildTrip();
  float startX, endX;
  const int last = static_cast<int>(trip.GetGeneratedTripRoot()->GetChildCount()) - 1;
  // This call also fills startX and endX, so it must come before they are compared.
  EXPECT_GT(trip.GetLength(), trip.GetDistances(last, startX, endX));
  EXPECT_GT(startX, endX) << "what stands at a share of the trip would appear at its end as well";
  // Length and bounds are worked out separately, and the two must agree to within half a unit.
  EXPECT_NEAR(trip.GetTripCurveBounds().Size().X, trip.GetLength(), 0.5f);
  EXPECT_NEAR(trip.GetTripCurveBoundsSecondary().Size().X, trip.GetLengthSecondary(), 0.5f);
  trip.DeleteGeneratedTrip();
  EXPECT_EQ(trip.GetLength(), 0);
}

TEST_F(TripTest, ASavedTripComesBackOnceAlsoWhereItsSeedsWereDrawn) {
  // No trip exists yet, so there is nothing to save.
  EXPECT_FALSE(TripBuilder::SaveTrip({}));
  TripBuilder& before = BuildTrip();
  // Zeros are seeds like any others. If they were taken for missing ones and drawn anew, the road
  // could not be built again.
  TripBuilder::Seeds zeros(before.GetTripRandomSeeds().size());
  before.GenerateTrip(zeros);
  EXPECT_EQ(before.GetTripRandomSeeds(), zeros);
  std::string road = Describe(before);
  ASSERT_TRUE(TripBuilder::SaveTrip({40, 2}));
  EXPECT_EQ(TripBuilder::GetRestoreVehiclePosition(), Vector2(40, 2));

  // The first new scene uses up the saved trip and gets the same road. The second finds nothing
  // saved and gets another one.
  for (bool isSame : {true, false}) {
    Destroy(&At());
    RunFrames();
    EXPECT_EQ(Describe(BuildTrip()) == road, isSame);
    EXPECT_FALSE(TripBuilder::HasSavedTrip());
  }
}

TEST_F(TripTest, AMissingSetIsLeftOutAndARoadWithoutMarkersHasNoSize) {
  TripBuilder& trip =
      BuildTrip("country", R"({TripOutline: [templates/kestrow/road/tile-sets/climbs.yaml, null,
                                                             templates/kestrow/road/tile-sets/level.yaml]})");
  // Positions are counted from 0, so the null entry is number 1. It costs one message, and the two
  // sets around it still give their tiles.
  EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("Trip Outline (position 1)")));
  EXPECT_EQ(trip.GetGeneratedTripRoot()->GetChildCount(), 2u);
  EXPECT_EQ(trip.GetRoadBounds(), Bounds());
}

TEST_F(TripTest, WithAMissingSetTheRoadStaysTheSameToo) {
  auto build = [&]() -> TripBuilder& {
    // The missing set stands in the middle of the list, so seeds that shifted by one place would
    // change the tiles after it.
    TripBuilder& trip = BuildTrip("country", R"({TripOutline: [templates/kestrow/road/tile-sets/climbs.yaml,
        null, templates/kestrow/road/tile-sets/level.yaml, templates/kestrow/road/tile-sets/destinations.yaml]})");
    // Takes away the message about the missing set, which is expected each time this scene is
    // built.
    log.Take();
    return trip;
  };
  TripBuilder& before = build();
  const std::string road = Describe(before);
  // The road must stay the same in both ways of making it again: here within the same scene, and
  // below from the saved trip in a new one.
  before.RegenerateTrip();
  EXPECT_EQ(Describe(before), road) << "when the destination changes";
  TripBuilder::SaveTrip({});
  Destroy(&At());
  RunFrames();
  EXPECT_EQ(Describe(build()), road) << "after a pit stop";
}

TEST_F(TripTest, CloudsDriftAndComeRoundAgain) {
  auto& sky = *BuildTrip().GetComponentInChildren<Driving::Interactive::CloudManager>();
  EXPECT_GT(sky.GetSpawnedObjectRoot()->GetChildCount(), 100u);
  Transform& cloud = sky.GetSpawnedObjectRoot()->GetChild(0).GetTransform();
  // The cloud is put just inside the left end. Drifting on, it must turn up at the right end
  // within half a second, at the same height and depth.
  cloud.SetPosition({sky.GetTripBounds().Min().X + 0.01f, 9, 20});
  Wait(0.5f);
  EXPECT_LT(Vector3::Distance(cloud.GetPosition(), {sky.GetTripBounds().Max().X, 9, 20}), 0.5f);
}

}  // namespace
}  // namespace Kestrow::Terrain
