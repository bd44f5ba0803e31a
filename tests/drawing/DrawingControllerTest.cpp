/*
 * Checks how the drawing controller turns touches into calls on its tool and into its own began
 * and ended events. A tool that only notes its calls takes the place of a real one, and the
 * controller's events go into the same list, so one comparison covers the order of both. Fingers
 * are set through the input, and a frame delivers them and hands back what was noted.
 */
#include "tests/drawing/DrawingFixture.h"

using namespace Engine;
using namespace KippoDrawing;
using namespace KippoTouch;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct NotingTool final : Referable, IDrawingTool {
  explicit NotingTool(std::vector<std::string>& calls) : Calls(calls) {}
  void OnRender(DrawingSurface&) override { ++RenderCount; }
  // Accepts every touch: the comma operator drops the result of the note and returns true.
  bool OnTouchBegan(DrawingSurface&, Touch& touch) override { return Note("began", touch), true; }
  void OnTouchMoved(DrawingSurface&, Touch& touch) override { Note("moved", touch); }
  void OnTouchEnded(DrawingSurface&, Touch& touch) override { Note("ended", touch); }
  void OnTouchCancelled(DrawingSurface&, Touch& touch) override { Note("cancelled", touch); }
  void Note(const char* call, const Touch& touch) {
    Calls.push_back(Format("{0} {1}", call, touch.GetIdentifier()));
  }

  std::vector<std::string>& Calls;
  int RenderCount = 0;
};

struct DrawingControllerTest : KippoDrawing::Testing::DrawingFixture {
  NotingTool tool{Calls};

  DrawingControllerTest() {
    Surface.SetStartupMode(DrawingSurface::StartMode::None);
    Controller.SetTool(&tool);
    Controller.DrawingBegan.Add({[this](DrawingController&) { Calls.push_back("DrawingBegan"); }, &tool});
    Controller.DrawingEnded.Add({[this](DrawingController&) { Calls.push_back("DrawingEnded"); }, &tool});
  }
};

TEST_F(DrawingControllerTest, DrawingLastsFromTheFirstFingerToTheLast) {
  Input.FingerDown(0, {10, 10});
  EXPECT_THAT(Frame(), ElementsAre("DrawingBegan", "began 0"));
  Input.FingerDown(1, {20, 20});
  // A finger that rests is still reported as moved in each frame, which is why "moved" appears
  // here without a FingerMove.
  EXPECT_THAT(Frame(), ElementsAre("moved 0", "began 1"));
  Input.FingerUp(0, {10, 10});
  EXPECT_THAT(Frame(), ElementsAre("ended 0", "moved 1"));
  // The tool hears of a cancelled finger as "ended", so what was drawn up to then is finished, not
  // taken back.
  Input.FingerCancel(1);
  EXPECT_THAT(Frame(), ElementsAre("ended 1", "DrawingEnded"));
}

TEST_F(DrawingControllerTest, ARefusedTouchIsKeptFromOthersAndMayStartLater) {
  KippoTouch::Testing::TouchRecorder behind("behind", Calls);
  TouchDispatcher::GetInstance()->Add(&behind, -1, true);
  Controller.IsAllowedToDrawWithTouch = [](Touch& touch) { return touch.GetPosition().X > 100; };
  Input.FingerDown(0, {10, 10});
  Input.FingerDown(1, {20, 10});
  EXPECT_THAT(Frame(), IsEmpty());
  // Finger 1 was refused, yet lifting it raises DrawingEnded with no DrawingBegan before it.
  // Listeners have to cope with an end that has no beginning.
  Input.FingerUp(1, {20, 10});
  EXPECT_THAT(Frame(), ElementsAre("DrawingEnded"));
  Input.FingerMove(0, {200, 10});
  EXPECT_THAT(Frame(), ElementsAre("DrawingBegan", "began 0"));
  Input.FingerMove(0, {10, 10});
  EXPECT_THAT(Frame(), ElementsAre("moved 0")) << "it is not asked again";

  // Set switches the controller off and on again, which also ends the stroke of finger 0. Hence
  // the check below looks for one call among others.
  Set(Controller, R"({"SwallowTouches": false})");
  Input.FingerDown(1, {20, 10});
  EXPECT_THAT(Frame(), testing::Contains("behind began 1"));
}

TEST_F(DrawingControllerTest, SwitchingOffEndsAllStrokesAlsoFromInsideAnEvent) {
  Input.FingerDown(0, {10, 10});
  Input.FingerDown(1, {20, 20});
  Frame();
  Calls.clear();
  Controller.SetEnabled(false);
  // The calls are there before any frame runs. The fingers are still down afterwards, but give no
  // more calls.
  EXPECT_THAT(Calls, ElementsAre("ended 0", "ended 1", "DrawingEnded"));
  EXPECT_THAT(Frame(), IsEmpty());

  Controller.SetEnabled(true);
  // The event comes before the tool is told of the touch, so the tool gets "ended 2" without
  // "began 2".
  Controller.DrawingBegan.Add([](DrawingController& controller) { controller.SetEnabled(false); });
  Input.FingerDown(2, {30, 30});
  EXPECT_THAT(Frame(), ElementsAre("DrawingBegan", "ended 2", "DrawingEnded"));
}

TEST_F(DrawingControllerTest, ItRendersWhenItsModeSaysAndWhileItIsOn) {
  // With two cameras, AfterSceneRender renders twice in a frame and LateFrame once.
  SceneObject::Create("Second").AddComponent<Engine::Camera>();
  for (auto [mode, count] : {std::pair("AfterSceneRender", 2), {"LateFrame", 1}, {"Manual", 0}}) {
    Set(Controller, std::string(R"({"RenderMode": ")") + mode + "\"}");
    tool.RenderCount = 0;
    // Only this frame may count. The next one runs with the controller off, and Set switches it on
    // again for the next mode.
    Frame();
    Controller.SetEnabled(false);
    Frame();
    EXPECT_EQ(tool.RenderCount, count) << mode;
  }
}

}  // namespace
