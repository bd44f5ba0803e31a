/*
 * Runs play scripts against a small app of blocks, a seat and a camera. The fixture is both that
 * app and the guide that tells the play what can be touched and where. A play's fingers arrive
 * through Input, RunFrame turns them into moved blocks or a moved camera, and later steps of the
 * script look at the result. Run returns an empty text for success and the failure's message
 * otherwise.
 */
#include <gmock/gmock.h>

#include "engine/app/play/Monkey.h"
#include "engine/app/play/Play.h"
#include "engine/app/play/PlayFunction.h"
#include "engine/app/play/Whereabouts.h"
#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/World.h"
#include "engine/input/Input.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace TestPlay {

// A square of two metres that stands on its origin. Later ones lie in front.
class Block final : public Component {
 public:
  // Scripts read "Block.Touches" through this declaration. A name that is not declared, such as
  // Colour, makes the step fail.
  static void Declare(ClassBuilder& c) { c.Field("Touches", &Block::Touches); }
  Rect GetScreenRect() const {
    const Vector2 min = Whereabouts::GetScreenPoint(GetSceneObject(), {-1, 0});
    const Vector2 size = Whereabouts::GetScreenPoint(GetSceneObject(), {1, 2}) - min;
    return {min.X, min.Y, size.X, size.Y};
  }
  int Touches = 0;
};

}  // namespace TestPlay
ENGINE_CLASS(TestPlay::Block)

namespace {

using TestPlay::Block;

// Scripts call this by name with "check even" or "do even". An empty answer means success, any
// other text is the complaint: "one two" has two words and passes, "one" alone fails.
const PlayFunction s_Even("even", [](PlayFunction::Arguments words) -> std::string {
  return words.size() % 2 ? "they are odd" : "";
});

// A small app: fingers carry blocks, which stay on the seat when let go near it, and drag the ground.
struct PlayTest : testing::Test, IPlayGuide {
  // Members are built in this order, which matters: the World comes before the objects made in it,
  // and the room before what Add puts into it.
  World world;
  SceneObject& room = SceneObject::Create("Room");
  Camera& camera = Add("Camera", {0, 0, -10}).AddComponent<Camera>();
  // Scripts call it plain "Bear", so a name has to be found without its "(Clone)".
  SceneObject &seat = Add("Seat", {4, 1}), &bear = AddBlock("Bear(Clone)", {-3, 0});
  // For each finger, the block it holds, or null for the ground, and the point where it was last.
  std::map<int, std::pair<SceneObject*, Vector2>> grips;

  SceneObject& Add(const char* name, Vector3 position) {
    SceneObject& object = SceneObject::Create(name, &room);
    object.GetTransform().SetPosition(position);
    return object;
  }
  SceneObject& AddBlock(const char* name, Vector3 position) {
    return Add(name, position).AddComponent<Block>().GetSceneObject();
  }

  bool OpenLater(std::string_view) override { return false; }
  bool IsReady() override { return true; }
  std::vector<Target> GetTargets() override {
    std::vector<Target> targets;
    for (const Block* block : FindComponents<Block>())
      targets.push_back({&block->GetSceneObject(), block->GetScreenRect(), block->IsEnabled()});
    return targets;
  }
  std::vector<SceneObject*> FindTouched(Vector2 point) override {
    std::vector<SceneObject*> touched;
    // Each hit replaces the one before, so that of blocks that overlap only the last, which lies
    // in front, is touched.
    for (const Target& target : GetTargets())
      if (target.IsEnabled && target.OnScreen.Contains(point)) touched = {target.Object};
    return touched;
  }
  std::vector<SceneObject*> GetDestinations() override { return {&seat}; }

  // One step of the app: the World takes in the fingers, then each finger moves what it holds by
  // the way it went since the last frame.
  bool RunFrame() {
    world.RunFrame(1.0 / 60);
    for (const Finger& finger : Input::GetFingers()) {
      auto& [held, last] = grips[finger.Identifier];
      if (finger.Phase == FingerPhase::Began) {
        const std::vector<SceneObject*> touched = FindTouched(finger.Position);
        held = touched.empty() ? nullptr : touched[0];
        if (held) ++held->GetComponent<Block>()->Touches;
        last = finger.Position;
      }
      const Vector3 way = camera.ScreenToScene(finger.Position) - camera.ScreenToScene(last);
      last = finger.Position;
      Transform& moved = held ? held->GetTransform() : camera.GetTransform();
      // A held block follows the finger. The ground is dragged by moving the camera the opposite
      // way, and only sideways.
      moved.SetPosition(moved.GetPosition() + (held ? way : Vector3(-way.X, 0) * groundGrip));
      if (held && finger.Phase == FingerPhase::Ended &&
          (moved.GetPosition() - seat.GetTransform().GetPosition()).Length() < seatReach)
        held->SetParent(&seat);
    }
    return true;
  }
  // A groundGrip of 0 keeps the camera where it is. The seatReach is the distance from the seat
  // within which a block that is let go becomes the seat's child; 0.02 demands an exact drop.
  float groundGrip = 1, seatReach = 0.02f;

  std::string Run(std::string_view text) {
    try {
      return Play("a.play", text).Run(*this, [&] { return RunFrame(); });
    } catch (const PlayFailure& failure) {
      return failure.what();
    }
  }
};

TEST_F(PlayTest, FingersFindWhatTheyAreToTouch) {
  AddBlock("Hat", {-3.4f, 0.2f});
  AddBlock("Far", {40, 0});
  // The hat spans -4.4 to -2.4 across and 0.2 to 2.2 up, so it hides the middle of the bear and
  // leaves a strip at the right and one below. Revealing Far shifts the view, which is why the Hat
  // must be revealed in its turn. The last line fits the Hat alone: it was dragged once and tapped
  // once, while Bear had two taps and a drag, and Far one tap.
  EXPECT_EQ(Run(R"(
    always check even one two
    repeat 2
      tap Bear             # at the rim that the hat leaves free
    end
    expect it Block.Touches = 2
    expect Hat Block.Touches = 0
    expect not Bear in Seat
    drag Bear onto Seat
    expect Seat/:Block count = 1
    note Before Hat y
    drag Hat by 0,-2
    wait Hat still
    expect Hat y = Before - 2
    for Thing in Far Hat
      expect not $Thing on-screen
      reveal $Thing
      tap $Thing
    end
    expect :Block[2] Block.Touches = 2
  )"),
            "");
}

TEST_F(PlayTest, AnIfSkipsAllOfItsStepsAndNoMore) {
  // With 0 the bear is tapped three times. With 5 the count of 3 does not match, so the inner loop
  // and the inner condition are skipped with their own "end" lines. With 3 it matches again, which
  // makes 6 in all. There is no Frog, so its tap must never run.
  EXPECT_EQ(Run(R"(
    for Count in 0 5 3
      if Bear Block.Touches = $Count
        repeat 3
          tap Bear
        end
        if Frog
          tap Frog
        end
      end
    end
  )"),
            "");
  EXPECT_EQ(bear.GetComponent<Block>()->Touches, 6);
}

TEST_F(PlayTest, AFailureNamesTheStepAndWhatWasThereInstead) {
  // It stands exactly where the bear does and was added later, so no part of the bear is free to
  // touch.
  AddBlock("Lid", {-3, 0});
  AddBlock("Ghost", {0, 0}).SetActive(false);
  AddBlock("Far", {40, 0});
  groundGrip = 0;
  std::string nested;
  for (int i = 0; i < 100000; ++i) nested += "repeat 1\n";
  for (auto [text, problem] : {
           std::pair{"tap Frog", "a.play:1: tap Frog: after 10 seconds, there is no Frog"},
           {"tap Bear", "on the screen at 0.31 0.50) is covered by Room/Lid"},
           {"tap Far", "is not on the screen"},
           {"reveal Far", "does not bring it into view"},
           {"\nwait Ghost within 1",
            "a.play:2: wait Ghost within 1: after 1 seconds, there is Room/Ghost (switched off"},
           {"expect Lid in Seat", "there is Room/Lid (at -3.00 0.00"},
           {"expect Lid x >= 1", "Lid x is -3 against 1"},
           {"expect Lid Block.Colour = 1", "no declared field"},
           {"expect sound hop", "the sounds that play are: none"},
           {"do even one", "they are odd"},
           {"always Lid y < 1\ndrag Lid by 0,2\nwait 1",
            "a.play:2: drag Lid by 0,2: \"always Lid y < 1\" holds no longer"},
           {"release", "finger 1 is not down"},
           {"tickle Lid", "a play cannot \"tickle\""},
           {"tap Lid twice", "\"twice\" is too much"},
           {"expect check odd", "there is no PlayFunction \"odd\""},
           {"repeat 2\ntap Lid", "a.play:1: its \"end\" is missing"},
           {nested.c_str(), "a.play:21: more than 20 loops or conditions lie in each other"},
       })
    EXPECT_THAT(Run(text), testing::HasSubstr(problem));
}

TEST_F(PlayTest, TheMonkeyCarriesThingsToTheirPlacesAndLeavesAloneWhatItShould) {
  AddBlock("Door", {-6, -4}).SetSiblingIndex(0);
  // The camera stays put, so no drag on the ground can carry the bear or the seat out of view, and
  // the wider reach accepts a drop that is a little off.
  groundGrip = 0;
  seatReach = 0.3f;
  EXPECT_EQ(Run("monkey 60 avoiding Door\nexpect Bear in Seat\nexpect Door Block.Touches = 0"), "");
  // The monkey must lift its fingers when its time is over, or they would still be down for the
  // next step.
  EXPECT_TRUE(Input::GetFingers().empty());
}

}  // namespace
