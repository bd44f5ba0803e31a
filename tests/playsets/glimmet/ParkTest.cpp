/*
 * Enters the park and checks it from two sides: what a finger brings about, and whether the
 * content fits together. The touch tests tap friends and the sky and read the shown animator and
 * the new sounds. The content tests collect pieces, sockets, sensors and tunes from the running
 * scene and compare them as sets or as positions. The positions compared are relative to the
 * object Places, so that they do not depend on where the view has slid to; GetEnds gives the range
 * of views they are held against.
 */
#include <set>

#include "app/buttons/HomeButton.h"
#include "app/toys/Balloon.h"
#include "app/toys/Friend.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Renderer.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/physics/PhysicsRules.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioSource.h"
#include "playset/characters/reactions/TriggerRigReaction.h"
#include "playset/core/bounds/PanBounds.h"
#include "playset/core/grabbing/PassiveTouchSensor.h"
#include "playset/core/inventory/PieceManager.h"
#include "playset/core/inventory/PieceSKUMapping.h"
#include "playset/core/parallax/ParallaxProjector.h"
#include "playset/core/proximity/SocketProximityPoint.h"
#include "playset/core/spawning/MapPieceSpawner.h"
#include "playset/core/spawning/PieceSpawnerLists.h"
#include "playset/scene/spawning/PieceSpawner.h"
#include "playset/scene/time/TimeStateManager.h"
#include "playsets/glimmet/LayerMask.h"
#include "playsets/glimmet/MainSceneController.h"
#include "tests/playsets/ParkFixture.h"

using namespace Engine;
using namespace KippoApp::Toys;
using KippoMesh::MeshAnimator;

namespace {

struct ParkTest : ParkFixture {
  // On a 5:4 screen.
  static constexpr float HalfNarrowestView = 8 * 5 / 4.0f;

  // Moves the view first, because a tap reaches only what is on the screen; the six frames let the
  // picture follow.
  void EnterParkAtTheGate() {
    EnterPark();
    FindComponent<KippoPlayset::Parallax::ParallaxProjector>()->SetParallaxPosition({-3.5f, 0});
    Wait(0.1f);
  }
  static Vector2 ToScreen(Vector3 position) { return Camera::GetMain()->SceneToScreen(position).XY(); }
  // In the park, wherever the view is.
  static float GetParkX(Vector3 position) {
    // Places moves with the panning, so its own coordinates stay the same for a thing that stands
    // still in the park.
    return FindSceneObject("Places")->GetTransform().PointFromScene(position).X;
  }
  // The x of the leftmost and the rightmost view.
  static std::pair<float, float> GetEnds() {
    const auto* bounds = FindComponent<KippoPlayset::Panning::PanBounds>();
    // Margins and views have opposite signs, which also swaps the sides: margins of -20 on the
    // left and 30 on the right give views from -30 to 20.
    return {-bounds->GetMarginRight().X, -bounds->GetMarginLeft().X};
  }
  static Vector2 GetMiddle(const Component& thing) {
    return ToScreen(thing.GetComponent<Collider>()->GetBounds().Center);
  }
  static MeshAnimator& GetShown(const Component& thing) {
    return *thing.GetComponent<KippoMesh::MeshAnimatorMultiplexer>()->GetAnimator();
  }
  // The sounds that the last tap has started.
  static std::vector<std::string> GetNewSounds() {
    std::vector<std::string> names;
    // The shortest tap runs two frames, so what it started is younger than 2.5 frames. A loop that
    // has just come round would look new as well and is passed over.
    for (const AudioSource* source : FindComponents<AudioSource>())
      if (source->IsPlaying() && !source->IsLoop() && source->GetTime() < 2.5f / 60)
        names.push_back(source->GetClip()->GetName());
    return names;
  }
};

TEST_F(ParkTest, ItsTunesCanKeepStep) {
  EnterPark();
  Wait(1);
  int count = 0;
  for (const AudioSource* tune : FindComponents<AudioSource>()) {
    // Tunes that keep step have to be equally long and play at their natural speed, or they would
    // drift apart. 32 bars of three beats are 96 beats, at 112 a minute 51.43 seconds.
    if (!tune->IsInStep()) continue;
    ++count;
    // The number of bars of 3/4 at 112 beats a minute.
    EXPECT_NEAR(tune->GetClip()->GetDuration() * 112 / 60 / 3, 32, 0.001) << tune->GetClip()->GetName();
    EXPECT_EQ(tune->GetPitch(), 1) << tune->GetClip()->GetName();
  }
  EXPECT_EQ(count, 10) << "five quarters, five rides";
}

TEST_F(ParkTest, ItsSettingsAreInForceWhileTheChildIsThere) {
  const PhysicsRules2D before = Physics::GetRules2D();
  Physics::GetRules3D().Layers = LayerCollisions::None();
  EnterPark();
  EXPECT_FLOAT_EQ(Time::GetFixedStep(), 1.0f / 60);
  EXPECT_EQ(Physics::GetRules2D().Gravity.Y, -20);
  EXPECT_EQ(Physics::GetRules2D().Layers, LayerCollisions::All());
  EXPECT_EQ(Physics::GetRules3D().Layers, LayerCollisions::All());
  Project().NavigateToProject();
  Arrive();
  EXPECT_FLOAT_EQ(Time::GetFixedStep(), 0.02f);
  EXPECT_EQ(Physics::GetRules2D(), before);
}

TEST_F(ParkTest, TheParkHasItsOwnNamesForLayers) {
  EXPECT_EQ(Glimmet::LayerMask::NameToLayer("UI"), 5);
  EXPECT_EQ(Glimmet::LayerMask::LayerToName(5), "UI");
  EXPECT_EQ(Glimmet::LayerMask::GetMask({"UI", "Nothing"}), Engine::LayerMask::Of(5));
}

TEST_F(ParkTest, TapsWhileItIsUncoveredDoNotSpoilTheHomeButton) {
  OpenTitle();
  SetOffToPark();
  RunUntil([] { return FindComponent<KippoApp::HomeButton>(); });
  // A child who taps there all the time goes home as soon as that can be done.
  for (int taps = 0;
       taps < 8 && Project().GetState() != KippoApp::Project::ProjectNavigatorState::NavigateToProject;
       ++taps) {
    Tap({110, 1090});
    Wait(0.2f);
  }
  Arrive();
  EXPECT_EQ(Project().GetState(), KippoApp::Project::ProjectNavigatorState::Project);
}

TEST_F(ParkTest, EverybodyAnswersInTheirOwnWayAndComesToRest) {
  EnterParkAtTheGate();
  std::set<const KippoMesh::MeshAnimation*> tricks;
  for (const Friend* somebody : FindComponents<Friend>()) {
    SCOPED_TRACE(somebody->GetName());
    // Only those whom the view shows.
    if (std::abs(somebody->GetTransform().GetPosition().X) > 11) continue;
    const Vector3 size = somebody->GetTransform().GetLocalScale();
    Tap(GetMiddle(*somebody));
    ASSERT_EQ(GetShown(*somebody).GetName(), "Hit");
    EXPECT_TRUE(tricks.insert(GetShown(*somebody).GetAnimation()).second);
    // Unlike the tricks, the sounds need not differ from friend to friend.
    ASSERT_FALSE(GetNewSounds().empty());
    Wait(1.3f);
    EXPECT_EQ(GetShown(*somebody).GetName(), "Idle");
    EXPECT_TRUE(GetShown(*somebody).IsPlaying());
    EXPECT_EQ(somebody->GetTransform().GetLocalScale(), size);
  }
  // Friends out of view are skipped, so this makes sure that enough were tapped.
  EXPECT_GE(tricks.size(), 7u);
}

TEST_F(ParkTest, AChildWhoTapsAndTapsSeesTheWholeTrick) {
  EnterParkAtTheGate();
  const Friend& frog = *FindSceneObject("LittleFrog")->GetComponent<Friend>();
  float farthest = 0;
  for (int tap = 0; tap < 50; ++tap) {
    Tap(GetMiddle(frog));
    ASSERT_EQ(GetShown(frog).GetName(), "Hit");
    // Each tap runs two frames. If it restarted the trick, the progress would stay near its
    // beginning; over 100 frames it has to pass 0.9.
    farthest = std::max(farthest, GetShown(frog).GetProgress());
  }
  EXPECT_GT(farthest, 0.9f);
}

TEST_F(ParkTest, ABalloonBurstsOnceAndIsWholeTheNextTime) {
  EnterPark();
  // More of them than there are in the pool.
  for (int round = 0; round < 30; ++round) {
    const Vector2 sky = ToScreen({-4, 5, 0});
    Tap(sky);
    Wait(0.05f);
    const Balloon& balloon = *FindComponents<Balloon>().back();
    ASSERT_EQ(GetShown(balloon).GetName(), "Whole");
    Tap(sky);
    ASSERT_EQ(GetShown(balloon).GetName(), "Burst");
    Wait(0.4f);
  }
}

TEST_F(ParkTest, NoKindOfPieceIsOutOfReach) {
  using namespace KippoPlayset::Pieces;
  EnterPark();
  // Collects the SKU of each piece a child can get, source by source. In the end it must equal the
  // SKUs of the pieces that exist.
  std::set<std::string> had;
  // What lies about, and what the stalls bring out for a child who takes and takes.
  for (int round = 0; round < 8; ++round) {
    Wait(1);
    for (IPiece* piece : FindComponents<IPiece>()) {
      had.insert(piece->GetSKU());
      // A piece still in its spawner is stashed, as if a child had taken it, so that the next
      // round can find what comes after it. Pieces that lie elsewhere are counted and left alone.
      if (piece->GetMoveable()->GetComponentInParents<PieceSpawner>())
        PieceManager::GetInstance()->StashPiece(piece);
    }
  }
  for (const char* giver : {"CashMachine", "PrizeWheel"})
    for (PieceSKUList* list : FindSceneObject(giver)->GetComponentsInChildren<PieceSKUList>())
      had.insert(list->GetAll().begin(), list->GetAll().end());
  // The order counts: food must be in the set before a rule may use it, and what the rule makes is
  // then added for the rules after it. So what the treat machine makes can serve as food for
  // Pooping.
  for (const char* maker : {"TreatMachine", "Pooping"})
    for (const PieceSKUMapping* rule : FindSceneObject(maker)->GetComponentsInChildren<PieceSKUMapping>())
      for (const std::string& food : rule->GetInput()) {
        EXPECT_TRUE(had.contains(food)) << food;
        if (rule->HasMultipleOutput())
          had.insert(rule->GetOutputList()->GetAll().begin(), rule->GetOutputList()->GetAll().end());
        else
          had.insert(rule->GetOutputSKU());
      }
  // Of all other food.
  had.insert("Poop");

  std::set<std::string> kinds;
  // Inactive pieces count too, so that kinds which are not out at the moment are known.
  for (const IPiece* piece : FindComponents<IPiece>(WithInactive)) kinds.insert(piece->GetSKU());
  std::vector<std::string> odd;
  // Needs sorted input, which the sets give. With {A, B} to be had and {B, C} in the park, odd
  // becomes {A, C}: A is promised but does not exist, C exists but cannot be had.
  std::ranges::set_symmetric_difference(had, kinds, std::back_inserter(odd));
  EXPECT_THAT(odd, testing::IsEmpty())
      << "Nothing in the park gives these to a child, or they are not in it.";
}

TEST_F(ParkTest, TheTreatMachineTakesAllFoodOfTheStalls) {
  using namespace KippoPlayset::Pieces;
  EnterPark();
  const auto& machine = *FindSceneObject("TreatMachine")->GetComponentInChildren<MapPieceSpawner>();
  std::set<std::string> sold;
  // All that a stall has on its lists, food or not; the loop below sorts out what is edible.
  for (const PieceSpawnerLists* shelf : FindComponents<PieceSpawnerLists>())
    for (PieceSKUList* list : shelf->GetComponentsInChildren<PieceSKUList>())
      sold.insert(list->GetAll().begin(), list->GetAll().end());
  int food = 0;
  for (const IPiece* piece : FindComponents<IPiece>(WithInactive)) {
    if (!piece->IsEdible() || !sold.contains(piece->GetSKU())) continue;
    ++food;
    EXPECT_TRUE(machine.IsMapped(piece)) << piece->GetSKU();
  }
  // Counts pieces, not kinds, and keeps the test from passing on an empty park.
  EXPECT_GT(food, 30);
}

TEST_F(ParkTest, EveryAnimalPoops) {
  using namespace KippoPlayset::Pieces;
  EnterPark();
  Wait(1);
  std::set<std::string> animals;
  for (const auto* animal : FindComponents<TriggerRigReaction>())
    animals.insert(animal->GetComponentInParents<IPiece>()->GetSKU());
  // The list may name more kinds than are about, but none of the animals found may be missing.
  EXPECT_THAT(FindSceneObject("Kinds")->GetComponent<PieceSKUList>()->GetAll(),
              testing::IsSupersetOf(animals));
}

TEST_F(ParkTest, TheNarrowestViewAlwaysShowsAnAnimalAndAFreePlaceForIt) {
  using namespace KippoPlayset;
  EnterPark();
  Wait(1);
  std::vector<float> animals, seats;
  for (const auto* animal : FindComponents<Pieces::TriggerRigReaction>())
    animals.push_back(GetParkX(animal->GetTransform().GetPosition()));
  // Sockets on pieces are left out, since they move about with them; so are those in use.
  for (const auto* point :
       FindSceneObject("Places")->GetComponentsInChildren<Sockets::SocketProximityPoint>())
    if (point->GetSocket()->IsEmpty() && !point->GetComponentInParents<Pieces::IPiece>())
      seats.push_back(GetParkX(point->GetTransform().GetPosition()));
  // All of a face, and some of a place.
  constexpr float HalfFace = 0.6f, HalfPlace = 0.6f;
  const auto [left, right] = GetEnds();
  // Tries the middle of the view in steps of a quarter unit. The view reaches 8 * 5 / 4 = 10 units
  // to either side.
  for (float view = left; view <= right; view += 0.25f) {
    auto within = [view](float reach) { return [=](float x) { return std::abs(x - view) <= reach; }; };
    // An animal must be within 10 - 0.6 = 9.4, to show its whole face; a place within 10 + 0.6 =
    // 10.6, so that a part of it shows.
    ASSERT_TRUE(std::ranges::any_of(animals, within(HalfNarrowestView - HalfFace))) << view;
    ASSERT_TRUE(std::ranges::any_of(seats, within(HalfNarrowestView + HalfPlace))) << view;
  }
}

TEST_F(ParkTest, WhoeverAnswersATouchComesIntoTheNarrowestView) {
  EnterPark();
  const auto [left, right] = GetEnds();
  for (const auto* sensor :
       FindSceneObject("Places")->GetComponentsInChildren<KippoPlayset::Core::PassiveTouchSensor>()) {
    for (const Collider* part : sensor->GetComponentsInChildren<Collider>()) {
      const Bounds bounds = part->GetBounds();
      // Both edges of each collider have to lie within the outermost views: if the leftmost view
      // is at -30, nothing may begin left of -40.
      EXPECT_GE(GetParkX(bounds.Min()), left - HalfNarrowestView) << sensor->GetName();
      EXPECT_LE(GetParkX(bounds.Max()), right + HalfNarrowestView) << sensor->GetName();
    }
  }
}

TEST_F(ParkTest, NightDarkensTheRidesButNeitherLampsNorPieces) {
  using namespace KippoPlayset::Time;
  EnterPark();
  Wait(1);
  auto find = [](const char* name, const char* part) -> const Renderer& {
    for (const Renderer* renderer : FindSceneObject(name)->GetComponentsInChildren<Renderer>())
      if (renderer->GetName() == part) return *renderer;
    throw std::runtime_error(part);
  };
  auto getTint = [](const Renderer& renderer) {
    // No override means that nothing tints the drawing; that counts as the plain Color().
    const Color* tint = renderer.GetOverrides().FindColor("Color");
    return tint ? *tint : Color();
  };
  const Renderer &frame = find("Carousel", "Frame"), &lamps = find("Carousel", "Shine");
  const Renderer &owl = find("Owl", "Body"),
                 &fruit = *FindSceneObject("Strawberry")->GetComponentInChildren<Renderer>();
  TimeStateManager::GetInstance()->SetTime(TimeState::Night);
  Wait(4);
  EXPECT_LT(getTint(frame).R, 0.9f);
  EXPECT_TRUE(lamps.IsEnabled());
  for (const Renderer* bright : {&lamps, &owl, &fruit}) EXPECT_EQ(getTint(*bright), Color());
  TimeStateManager::GetInstance()->SetTime(TimeState::Day);
  Wait(4);
  EXPECT_EQ(getTint(frame), Color());
  EXPECT_FALSE(lamps.IsEnabled());
}

TEST_F(ParkTest, ASceneWithoutPiecesLeadsHomeToo) {
  EnterPark();
  auto& button = *FindComponent<KippoApp::HomeButton>();
  // The old action is taken away, so going home proves that the new controller has given the
  // button one.
  button.SetAction(nullptr);
  auto& controller = button.GetSceneObject().AddComponent<Glimmet::MainSceneController>();
  controller.OnSceneDidTransitionIn(&controller, nullptr);
  button.FireFromShowing();
  EXPECT_EQ(Project().GetState(), KippoApp::Project::ProjectNavigatorState::NavigateToProject);
}

}  // namespace
