/*
 * Plays fingers and a mouse against a button on a canvas and checks its clicks, its pressed state,
 * its scale and which graphic a press finds. The tests hand events to the input system, let the
 * world run frames so that they take effect, and then compare the click counter that the fixture's
 * listener raises. Points are in screen pixels.
 */
#include "engine/ui/Button.h"

#include <gmock/gmock.h>

#include "engine/device/Device.h"
#include "engine/frame/World.h"
#include "engine/input/InputSystem.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/GraphicRaycaster.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"

using namespace Engine;

namespace {

// A screen of 1920 x 1200 with a button of 400 x 200 pixels in its middle.
struct ButtonTest : testing::Test {
  // Members are made in the order of their declaration, and here it matters: the image needs the
  // canvas as its parent, and the button needs the image's object.
  World world;
  InputSystem& input = InputSystem::Get();
  Canvas& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
  Image& image = AddImage("Button", &canvas.GetSceneObject(), {400, 200});
  Button& button = image.GetSceneObject().AddComponent<Button>();
  int clicks = 0;
  const Vector2 middle{960, 600};

  ButtonTest() {
    button.OnClick.Add([this] { ++clicks; });
  }
  static Image& AddImage(const char* name, SceneObject* parent, Vector2 size) {
    Image& added = SceneObject::Create(name, parent).AddComponent<Image>();
    added.GetRectTransform().SetSizeDelta(size);
    return added;
  }
  void Run(int frames = 1) {
    for (int i = 0; i < frames; ++i) world.RunFrame(1.0 / 60);
  }
  // Both events come before any frame, so this is the shortest press possible. Tests that look at
  // the pressed state send the events one by one with a frame between them.
  void Tap(Vector2 point) {
    input.FingerDown(1, point);
    input.FingerUp(1, point);
    Run(2);
  }
};

TEST_F(ButtonTest, ClicksForTheFingerThatIsLiftedOnIt) {
  struct Case {
    const char* Name;
    Vector2 Down, Up;
    int Clicks;
  };
  // The button reaches 200 pixels to each side of the middle and 100 up and down. So (195, -95) is
  // 5 pixels inside its edges, 220 is 20 pixels outside, which a release forgives, and 400 is too
  // far. A press that begins 10 pixels above the button counts for nothing.
  const Case cases[] = {
      {"tap", middle, middle, 1},
      {"near its edge", middle + Vector2(195, -95), middle, 1},
      {"slipped off a little", middle, middle + Vector2(220, 0), 1},
      {"dragged out", middle, middle + Vector2(400, 0), 0},
      {"dragged in", middle + Vector2(400, 0), middle, 0},
      {"beside it", middle + Vector2(0, 110), middle + Vector2(0, 110), 0},
  };
  // A second event system keeps out of it.
  SceneObject::Create("EventSystem").AddComponent<EventSystem>();
  for (const Case& c : cases) {
    clicks = 0;
    input.FingerDown(1, c.Down);
    Run();
    // The click belongs to the release, so nothing may be counted while the finger is still down.
    EXPECT_EQ(clicks, 0) << c.Name;
    input.FingerMove(1, c.Up);
    Run();
    input.FingerUp(1, c.Up);
    Run();
    EXPECT_EQ(clicks, c.Clicks) << c.Name;
    EXPECT_FALSE(button.IsPressed()) << c.Name;
  }
  // The mouse does the same.
  clicks = 0;
  input.MouseMove(middle);
  input.MouseButton(true);
  Run();
  EXPECT_TRUE(button.IsPressed());
  input.MouseButton(false);
  Run();
  EXPECT_EQ(clicks, 1);
}

TEST_F(ButtonTest, ShrinksUnderTheFingerAndRestsAsItWas) {
  Transform& transform = button.GetTransform();
  // A scale other than 1 shows that shrinking multiplies what is there: 2 becomes 2 * 0.9 = 1.8.
  transform.SetLocalScale({2, 2, 1});
  input.FingerDown(1, middle);
  Run();
  EXPECT_LT(transform.GetLocalScale().X, 2);
  Run(60);
  EXPECT_NEAR(transform.GetLocalScale().X, 1.8f, 0.001f);
  // Whoever scales it meanwhile is heard.
  transform.SetLocalScale({1, 1, 1});
  Run(5);
  input.FingerUp(1, middle);
  Run(60);
  // Compared exactly: the button returns to the 1 that was set during the press, not to the 2 it
  // had when the press began, and no rounding error may remain.
  EXPECT_EQ(transform.GetLocalScale(), Vector3::One());

  // The shortest tap is seen as well.
  Tap(middle);
  // The finger is up before the first frame, so the shrinking has to play afterwards. The lowest
  // scale of 60 frames shows that it went visibly towards 0.9.
  float smallest = 1;
  for (int i = 0; i < 60; ++i) {
    Run();
    smallest = std::min(smallest, transform.GetLocalScale().X);
  }
  EXPECT_LT(smallest, 0.96f);
  EXPECT_EQ(transform.GetLocalScale(), Vector3::One());
}

TEST_F(ButtonTest, NothingLeavesItStuck) {
  struct Case {
    const char* Name;
    // A plain function pointer, so the lambdas can capture nothing and get the fixture as an
    // argument.
    void (*Interrupt)(ButtonTest&);
  };
  const Case cases[] = {
      {"cancelled finger", [](ButtonTest& t) { t.input.FingerCancel(1); }},
      {"button off and on",
       [](ButtonTest& t) {
         t.button.SetEnabled(false);
         t.button.SetEnabled(true);
       }},
      {"canvas off and on",
       [](ButtonTest& t) {
         t.canvas.GetSceneObject().SetActive(false);
         t.canvas.GetSceneObject().SetActive(true);
       }},
      {"app hidden",
       [](ButtonTest& t) {
         t.world.SetPaused(true);
         t.world.SetPaused(false);
       }},
  };
  for (const Case& c : cases) {
    clicks = 0;
    input.FingerDown(1, middle);
    Run(30);
    // Ends the test if there is no press, as an interruption would then prove nothing.
    ASSERT_TRUE(button.IsPressed()) << c.Name;
    c.Interrupt(*this);
    Run();
    EXPECT_FALSE(button.IsPressed()) << c.Name;
    // The finger lifts only after the interruption. This late release must neither click nor keep
    // the button small, and the tap further down shows that the button still works.
    input.FingerUp(1, middle);
    Run(60);
    EXPECT_EQ(clicks, 0) << c.Name;
    EXPECT_EQ(button.GetTransform().GetLocalScale(), Vector3::One()) << c.Name;
    Tap(middle);
    EXPECT_EQ(clicks, 1) << c.Name;
  }
}

// The second finger lands 50 pixels beside the first, still on the button. Its release clicks, and
// the release of the first finger, which has lost the press, adds nothing.
TEST_F(ButtonTest, ANewFingerTakesOverFromARestingOne) {
  input.FingerDown(1, middle);
  Run();
  input.FingerDown(2, middle + Vector2(50, 0));
  Run();
  input.FingerUp(2, middle + Vector2(50, 0));
  Run();
  EXPECT_EQ(clicks, 1);
  input.FingerUp(1, middle);
  Run();
  EXPECT_EQ(clicks, 1);
}

TEST_F(ButtonTest, AGroupKeepsItFromAnswering) {
  CanvasGroup& group = canvas.GetSceneObject().AddComponent<CanvasGroup>();
  input.FingerDown(1, middle);
  Run();
  // Switched off in the middle of a press, which must end it without a click. The next press
  // begins while the group is off and is lifted after it is on again, and that doesn't count
  // either.
  group.SetInteractable(false);
  input.FingerUp(1, middle);
  Run();
  input.FingerDown(1, middle);
  Run();
  EXPECT_FALSE(button.IsPressed());
  // The button doesn't answer, but it still covers what lies behind it.
  EXPECT_TRUE(EventSystem::Get().IsOverUI(middle));
  group.SetInteractable(true);
  input.FingerUp(1, middle);
  Run();
  EXPECT_EQ(clicks, 0);
  Tap(middle);
  EXPECT_EQ(clicks, 1);
}

// A canvas on the button's own object takes the button out of the outer canvas's reach, so the
// first tap finds nothing until the raycaster is added.
TEST_F(ButtonTest, AnInnerCanvasTakesPressesOnlyWithARaycaster) {
  button.GetSceneObject().AddComponent<Canvas>();
  Tap(middle);
  EXPECT_EQ(clicks, 0);
  button.GetSceneObject().AddComponent<GraphicRaycaster>();
  Tap(middle);
  EXPECT_EQ(clicks, 1);
}

// The counter isn't reset here: a step where the button is reached raises it by one, and a step
// where it is covered leaves it as it was.
TEST_F(ButtonTest, APressGoesToTheForemostGraphic) {
  EventSystem& events = EventSystem::Get();
  EXPECT_EQ(events.FindGraphic(middle), &image);
  EXPECT_FALSE(events.IsOverUI({10, 10}));

  // A child belongs to its button, wherever it lies.
  Image& badge = AddImage("Badge", &button.GetSceneObject(), {50, 50});
  // The badge lies from 175 to 225 above the middle, wholly outside the button, which ends at 100.
  // A tap there clicks just because the badge is the button's child.
  badge.GetRectTransform().SetAnchorOffset({0, 200});
  Run();
  Tap(middle + Vector2(0, 200));
  EXPECT_EQ(clicks, 1);

  // A later sibling covers it, unless it lies behind, lets presses through or is off.
  Image& cover = AddImage("Cover", &canvas.GetSceneObject(), {1000, 1000});
  Tap(middle);
  EXPECT_EQ(clicks, 1);
  cover.SetTouchTarget(false);
  Tap(middle);
  EXPECT_EQ(clicks, 2);
  cover.SetTouchTarget(true);
  // A larger z lies farther away, so at 1 the cover is behind the button although it comes later
  // among the siblings.
  cover.GetTransform().SetLocalPosition({0, 0, 1});
  Tap(middle);
  EXPECT_EQ(clicks, 3);
  cover.GetTransform().SetLocalPosition({0, 0, 0});
  cover.SetEnabled(false);
  Tap(middle);
  EXPECT_EQ(clicks, 4);

  // A canvas of a higher order lies in front of all of the others.
  Canvas& front = SceneObject::Create("Front").AddComponent<Canvas>();
  AddImage("Cover", &front.GetSceneObject(), {1000, 1000});
  front.SetOrder(1);
  Tap(middle);
  EXPECT_EQ(clicks, 4);
  front.SetOrder(-1);
  Tap(middle);
  EXPECT_EQ(clicks, 5);
}

}  // namespace
