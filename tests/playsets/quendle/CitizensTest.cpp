/*
 * Builds small towns from text, moves simulated fingers over them and checks who holds a citizen
 * afterwards: the path, the air, the blocks, a carried pile or a house door. Settle lays out the
 * blocks and citizens, Lift, Slide and Up act on them, Wait lets time pass, and HoldersOf sums up
 * the result as a string. Settle has to come before the helpers for the path, which look for
 * objects that it adds. Citizens are looked up by name on each call, so names in a town must not
 * clash.
 */
#include "playsets/quendle/citizens/CitizenManager.h"
#include "playsets/quendle/citizens/StackedCitizenController.h"
#include "tests/playsets/quendle/TownFixture.h"

using namespace Engine;
using namespace Quendle;
using namespace Quendle::Citizens;

namespace {

struct CitizensTest : Quendle::Testing::TownFixture {
  // On a cell, or behind the door of a block.
  static std::string CitizenAt(std::string_view name, int x, int y, const std::string& house = "") {
    // Format turns a doubled brace into one literal brace, so only {0} to {3} are filled in. A
    // cell is 0.36 wide: x = 3 becomes 1.08. With a house, the Acceptor is a path through a
    // sibling object, so the name must be that of a block in the same town. The closing comma lets
    // entries be joined with +.
    return Format(
        "{{Name: {0}, Position: [{1}, {2}], Template: templates/quendle/citizen.yaml, "
        "With: {{Kind: person, Type: KippoPerson}}, Components: {{Quendle.Citizens.Citizen: {{Acceptor: "
        "{3}}}}}}},",
        name, x * 0.36f, y * 0.36f, house.empty() ? "null" : "../" + house + "/View/Body/Parts/Doorway");
  }
  void Settle(const std::string& town) {
    BuildTown(town, "",
              ", Override: {World/Town: {Children: [{Name: Citizens, Template: "
              "templates/quendle/citizens.yaml}]}}");
    // The first stroller would walk under the test's fingers.
    At("World/Town/Citizens/Path").GetComponentInChildren<Citizen>()->Place({-15, -2.15f});
  }

  // For all who stroll.
  void SetEndsOfPath(float left, float right) {
    At("World/Town/Citizens/LeftEnd").GetTransform().SetPosition({left, 0});
    At("World/Town/Citizens/RightEnd").GetTransform().SetPosition({right, 0});
  }

  static Citizen& Who(std::string_view name) { return *FindSceneObject(name)->GetComponent<Citizen>(); }
  static Vector2 Chest(std::string_view name) { return Who(name).GetPosition() + Vector2(0.36f, 0.4f); }
  static CitizenAcceptor& DoorOf(std::string_view name) { return *Find(name)->GetCitizenAcceptor(); }
  static bool IsOpen(std::string_view name) {
    return !DoorOf(name).GetSceneObject().FindChild("NobodyHome/Leaf")->IsActive();
  }
  // The volume of a call; 0 while nobody calls.
  static float LoudestVoice() {
    // Voices are told from other sounds by "person" in the clip's name. If the clips were renamed,
    // this would return 0 and the checks for silence would pass without testing anything.
    float volume = 0;
    for (AudioSource* source : FindComponents<AudioSource>())
      if (source->IsPlaying() && source->GetClip()->GetName().find("person") != std::string::npos)
        volume = std::max(volume, source->GetVolume());
    return volume;
  }
  // All holders that count it as theirs.
  std::string HoldersOf(std::string_view name) {
    // There is no stop at the first match, so a citizen claimed twice shows as "pathair" and one
    // whom nobody holds as "". Comparing with a single name thus also proves that no second holder
    // kept him.
    Citizen& citizen = Who(name);
    std::string holders;
    if (FindComponent<PathCitizenController>()->Contains(citizen)) holders += "path";
    if (FindComponent<AirCitizenController>()->Contains(citizen)) holders += "air";
    if (FindComponent<BuildingSpotCitizenController>()->Contains(citizen) ||
        citizen.GetGriddable().GetGridController() == &TownGrid())
      holders += "blocks";
    if (citizen.GetGriddable().IsGridded() && citizen.GetGriddable().GetGridController() != &TownGrid())
      holders += "pile";
    // A door counts only if both sides agree: he has it as his acceptor and it has him as its
    // resident.
    if (CitizenAcceptor* door = citizen.GetAcceptor(); door && door->GetResident() == &citizen)
      holders += door->GetComponentInParents<Block>()->GetSceneObject().GetName();
    return holders;
  }
};

}  // namespace

TEST_F(CitizensTest, TheStartingTownHasResidentsAndAStrollerWhoStaysOnHisRoof) {
  // Left and Right form a roof over columns 0 to 5, and Tower bars the way from column 6. He is
  // two columns wide, so his origin can go from 0 to 4; at 4 he fills columns 4 and 5.
  Settle(BlockAt("Home", -9, 0, "door") + CitizenAt("Tenant", -9, 0, "Home") + BlockAt("Left", 0, 0) +
         BlockAt("Right", 3, 0) + BlockAt("Wall", 6, 0) + BlockAt("Tower", 6, 3) + CitizenAt("Walker", 2, 3));
  EXPECT_EQ(HoldersOf("Tenant"), "Home");
  EXPECT_NEAR(Chest("Tenant").X, DoorOf("Home").GetPosition().X, 0.01f);
  EXPECT_GT(Who("Tenant").GetPosition().Y, DoorOf("Home").GetPosition().Y) << "not on the step";
  int leftmost = 2, rightmost = 2;
  for (int step = 0; step < 600; step++) {
    Wait(0.3f);
    ASSERT_EQ(HoldersOf("Walker"), "blocks");
    leftmost = std::min(leftmost, TownGrid().GetOrigin(Who("Walker")).X);
    rightmost = std::max(rightmost, TownGrid().GetOrigin(Who("Walker")).X);
  }
  EXPECT_EQ(leftmost, 0) << "the edge";
  EXPECT_EQ(rightmost, 4) << "the tower";
}

TEST_F(CitizensTest, AStrollerTurnsBackAtBothEndsOfThePath) {
  Settle(CitizenAt("Stroller", 0, 0));
  SetEndsOfPath(-0.4f, 0.4f);
  // Both start at 0, where he is put, so one who stands still fails. He has to come within 0.02 of
  // each end and may not pass it by more.
  float leftmost = 0, rightmost = 0;
  for (int step = 0; step < 2400; ++step) {
    Wait(0.1f);
    leftmost = std::min(leftmost, Who("Stroller").GetPosition().X);
    rightmost = std::max(rightmost, Who("Stroller").GetPosition().X);
  }
  EXPECT_NEAR(leftmost, -0.4f, 0.02f);
  EXPECT_NEAR(rightmost, 0.4f, 0.02f);
}

TEST_F(CitizensTest, StrollersStaySpreadOverThePathAndNeighboursWhereTheyArePut) {
  std::string crowd;
  for (int i = 0; i < 20; ++i) crowd += CitizenAt("Stroller" + std::to_string(i), 2 * i - 20, 0);
  Settle(crowd +
         "{Name: Neighbour, Position: [5, -0.2], Template: templates/quendle/neighbour.yaml, "
         "With: {Kind: person, Type: KippoPerson}},");
  SetEndsOfPath(-8, 8);
  const float home = Who("Neighbour").GetPosition().X;
  // Of all strollers, over the second half of the time.
  float sum = 0;
  for (int minute = 0; minute < 20; ++minute) {
    Wait(60);
    // The first ten minutes let the crowd mix. The other ten give 10 * 20 = 200 samples, the
    // divisor below.
    if (minute >= 10)
      for (int i = 0; i < 20; ++i) sum += Who("Stroller" + std::to_string(i)).GetPosition().X;
  }
  EXPECT_NEAR(sum / 200, 0, 2.5f) << "they gather at one end";
  EXPECT_EQ(Who("Neighbour").GetPosition().X, home);
}

TEST_F(CitizensTest, HoweverManyLiveInTownTheyCallSeldomAndSoftlyAndOnlyInView) {
  std::string crowd;
  for (int i = 0; i < 8; ++i) crowd += CitizenAt("Stroller" + std::to_string(i), 2 * i - 8, 0);
  Settle(crowd);
  SetEndsOfPath(-4, 4);
  auto countCallsInTwoMinutes = [&] {
    int count = 0;
    bool wasCalling = false;
    for (int step = 0; step < 1200; ++step) {
      Wait(0.1f);
      EXPECT_LT(LoudestVoice(), 0.3f);
      const bool isCalling = LoudestVoice() > 0.2f;
      // Only the step at which a call begins is counted, so a long call counts once and calls that
      // overlap count as one.
      count += isCalling && !wasCalling;
      wasCalling = isCalling;
    }
    return count;
  };
  const int count = countCallsInTwoMinutes();
  EXPECT_GE(count, 4);
  EXPECT_LE(count, 12);
  while (Who("Stroller0").GetViewController().IsReacting()) RunFrames();
  // He has to be idle by now, since a tap during a reaction leaves its soft voice as it is. A
  // tapped answer is louder than 0.9, an unasked call stays below 0.3.
  Tap(Chest("Stroller0"));
  EXPECT_GT(LoudestVoice(), 0.9f);
  At("World/Town").GetTransform().SetLocalPosition({30, 0});
  Wait(1);
  for (int step = 0; step < 1200; ++step) {
    Wait(0.1f);
    ASSERT_EQ(LoudestVoice(), 0);
  }
}

TEST_F(CitizensTest, EachReactionIsHeardAndATapChangesNoneThatIsGoingOn) {
  Settle(BlockAt("Home", 0, 0, "door") + CitizenAt("Tenant", 0, 0, "Home"));
  const auto& view = Who("Tenant").GetViewController();
  for (int round = 0; round < 5; ++round) {
    while (!view.IsReacting()) RunFrames();
    RunFrames();
    EXPECT_GT(LoudestVoice(), 0);
    Wait(0.5f);
    const auto* reaction = view.GetComponentInChildren<KippoMesh::MeshAnimator>();
    // Half a second into the reaction, a restart by the tap would show as an index lower than this
    // one.
    const int frame = reaction->GetCurrentIndex();
    Tap(Chest("Tenant"));
    EXPECT_LT(LoudestVoice(), 0.3f);
    EXPECT_GE(reaction->GetCurrentIndex(), frame) << "it began anew";
    while (view.IsReacting()) RunFrames();
    RunFrames(30);
  }
  while (view.IsReacting()) RunFrames();
  Tap(Chest("Tenant"));
  EXPECT_TRUE(view.IsReacting());
  EXPECT_GT(LoudestVoice(), 0.9f);
}

TEST_F(CitizensTest, TheStartingTownTakesItsPlacesInSilence) {
  const std::string town =
      BlockAt("Home", 0, 0, "door") + CitizenAt("Tenant", 0, 0, "Home") + CitizenAt("Watchman", 0, 3);
  Settle(town);
  EXPECT_EQ(CountSounds("bar-take") + CountSounds("land"), 0);
  const Vector2 chest = Chest("Watchman");
  Down(0, chest);
  for (float way = 0.1f; HoldersOf("Watchman") != "air" && way < 1; way += 0.1f)
    Move(0, chest + Vector2(0, way));
  EXPECT_EQ(CountSounds("bar-take"), 1) << "a later move is heard";
}

TEST_F(CitizensTest, AResidentPulledOutOfACarriedHouseIsSeenWhole) {
  Settle(BlockAt("Base", 0, 0) + BlockAt("Home", 0, 3, "door") + CitizenAt("Tenant", 0, 3, "Home"));
  auto isMasked = [] {
    // WithInactive includes hidden renderers, so a mask left on a picture that is not shown just
    // now is found too.
    return std::ranges::any_of(Who("Tenant").GetComponentsInChildren<Renderer>(WithInactive),
                               [](Renderer* renderer) { return renderer->GetMask() != nullptr; });
  };
  Lift(0, Grip(0, 0), Grip(-6, 3));
  EXPECT_TRUE(isMasked());
  // Read after the lift, because the tenant has moved along with the house and the second finger
  // must find him at his new place.
  const Vector2 chest = Chest("Tenant");
  Lift(1, chest, chest + Vector2(0.4f, 0));
  EXPECT_EQ(HoldersOf("Tenant"), "Home");
  Slide(1, chest + Vector2(0.4f, 0), chest + Vector2(3, 0));
  EXPECT_EQ(HoldersOf("Tenant"), "air");
  EXPECT_FALSE(isMasked());
  EXPECT_FALSE(IsOpen("Home"));
  Up(1, chest + Vector2(3, 0));
  Wait(2);
  EXPECT_EQ(HoldersOf("Tenant"), "path");
}

TEST_F(CitizensTest, OfTwoDoorsInReachTheFreeOneOpensAndTakesHim) {
  Settle(BlockAt("Taken", 0, 0, "door") + CitizenAt("Tenant", 0, 0, "Taken") + BlockAt("Free", 3, 0, "door") +
         BlockAt("Far", 9, 0, "door") + BlockAt("Roof", -9, 0) + CitizenAt("Guest", -9, 3));
  // The doors of Taken and Free are three cells, or 1.08, apart. At 0.48 from the first he is 0.60
  // from the second, so the nearer door has to be passed over because somebody lives there.
  const Vector2 far = DoorOf("Far").GetPosition() + Vector2(0, 0.5f),
                between = DoorOf("Taken").GetPosition() + Vector2(0.48f, 0.5f);
  Lift(0, Chest("Guest"), far);
  EXPECT_TRUE(IsOpen("Far"));
  Slide(0, far, between);
  EXPECT_FALSE(IsOpen("Far"));
  EXPECT_TRUE(IsOpen("Free"));
  Up(0, between);
  EXPECT_EQ(HoldersOf("Guest"), "Free");
  EXPECT_EQ(HoldersOf("Tenant"), "Taken");
}

TEST_F(CitizensTest, AllRidersOfAPileLandWithIt) {
  Settle(BlockAt("Base", 0, 0) + BlockAt("Beam", 0, 3, "plank") + CitizenAt("One", 0, 4) +
         CitizenAt("Two", 2, 4));
  Lift(0, Grip(0, 0), Grip(-8, 3));
  EXPECT_EQ(HoldersOf("One") + HoldersOf("Two"), "pilepile");
  Up(0, Grip(-8, 3));
  Wait(1.5f);
  EXPECT_EQ(HoldersOf("One") + HoldersOf("Two"), "blocksblocks");
}

TEST_F(CitizensTest, WhoStepsOffALowPileDoesNotLandWithIt) {
  Settle(BlockAt("Base", 0, 0) + CitizenAt("Rider", 0, 3));
  Lift(0, Grip(0, 0), Grip(-6, 3));
  // Lowering the pile hands the rider over to the path while the pile is still held. Raising and
  // dropping it afterwards must not bring him back, so Base lands alone.
  Slide(0, Grip(-6, 3), Grip(-6, -5));
  EXPECT_EQ(HoldersOf("Rider"), "path");
  Slide(0, Grip(-6, -5), Grip(6, 1));
  Up(0, Grip(6, 1));
  Wait(1.5f);
  EXPECT_EQ(WhereIs("Base"), "(6, 0)");
  EXPECT_EQ(HoldersOf("Rider"), "path");
}

TEST_F(CitizensTest, WhoIsThrownUpLandsOnTheRoofBelowHoweverFastHeFalls) {
  Settle(BlockAt("Base", 0, 0) + CitizenAt("Rider", 1, 3));
  // Eight throws, from 1 to 2.75 units high, each made in a single Move. Chest is read anew in
  // each round, as he is picked up from wherever he landed.
  for (float way = 1; way < 3; way += 0.25f) {
    const Vector2 start(0.7f, -0.2f), end = start + Vector2(0, way);
    Lift(0, Chest("Rider"), start);
    Move(0, end);
    Up(0, end);
    Wait(4);
    EXPECT_EQ(HoldersOf("Rider"), "blocks") << way;
  }
}

TEST_F(CitizensTest, ListenersHearOfEachStepOfACitizen) {
  Settle(BlockAt("Base", 0, 0) + CitizenAt("Rider", 0, 3));
  std::string told;
  Who("Rider").OnAddedToGrid.Add([&](Citizen&) { told += "on a grid, "; });
  FindComponent<AirCitizenController>()->OnGrab.Add([&](Citizen&) { told += "caught, "; });
  // The citizen controller of a pile comes with the pile, so its listener can be added only once
  // the stack is created.
  FindComponent<Blocks::GriddableStackManager>()->OnStackCreated.Add([&](Grids::GriddableStack& pile) {
    pile.GetComponentInChildren<StackedCitizenController>()->OnRemovedCitizen.Add(
        [&](Citizen&) { told += "off the pile, "; });
  });
  const Vector2 sky(-3, 2);
  // Each step goes on from where the last one ended, so their order matters. Pulling him off the
  // blocks tells nothing, since OnGrab is for a catch in mid-air. Three frames after he is let go
  // he is still falling, which the last step needs.
  const std::tuple<const char*, std::function<void()>, const char*> steps[] = {
      {"his house is lifted", [&] { Lift(0, Grip(0, 0), Grip(-6, 3)); }, "on a grid, "},
      // First with the pile, then as one of those who stand on blocks.
      {"and lands", [&] { Up(0, Grip(-6, 3)), Wait(1); }, "off the pile, on a grid, on a grid, "},
      {"he is pulled off", [&] { Lift(0, Chest("Rider"), sky); }, ""},
      {"and let go", [&] { Up(0, sky), RunFrames(3); }, ""},
      {"and caught", [&] { Down(0, Chest("Rider")); }, "caught, "}};
  for (const auto& [what, step, expected] : steps) {
    told.clear();
    step();
    EXPECT_EQ(told, expected) << what;
  }
}

TEST_F(CitizensTest, AUniqueSetHandsOutEachLookOnceAndCountsThoseOfTheStartingTown) {
  std::string looks;
  for (const char* name : {"Red", "Green", "Blue"}) looks += CitizenAt(name, 0, 0);
  Build(
      "{Children: [{Name: Camera, Components: [Engine.Camera]}, "
      "{Name: Sounds, Children: [{Name: Press, Components: [KippoAudio.AudioSetElementCollection]}]}, "
      "{Name: Set, Components: {Quendle.Citizens.CitizenSpawnSet: {Unique: true}}, Children: [" +
      looks + "]}]}");
  auto& set = Get<CitizenSpawnSet>("Set");
  // Green is now used up, though reported under its clone name. Red and Blue are left: 1 gives
  // Blue, then Red is the only one and even 5 gives it, and after that there is nothing but null.
  set.OnManualSpawn("Green(Clone)");
  EXPECT_EQ(set.GetCitizen(1), &Get<Citizen>("Set/Blue"));
  EXPECT_EQ(set.GetCitizen(5), &Get<Citizen>("Set/Red"));
  EXPECT_EQ(set.GetCitizen(0), nullptr);
}
