/*
 * Drives the debug console's statistics windows, graphs and text renderer the way a user would,
 * with taps, drags and frames. Windows are switched on through the console's clients, and results
 * are read from the components themselves, from the asset count or from pixels of a screenshot. A
 * screenshot arrives only with the next frame, so the order of touches, frames and checks matters.
 */
#include "devui/stats/FrameRateStatsWindow.h"
#include "devui/stats/Graph.h"
#include "devui/stats/MemoryStatsWindow.h"
#include "devui/text/TextRenderer.h"
#include "engine/assets/AssetStore.h"
#include "engine/drawing/DrawingSystem.h"
#include "tests/devui/ConsoleFixture.h"

using namespace Engine;
using namespace KippoDebug;

namespace {

struct StatsTest : ConsoleFixture {
  void Switch(std::string_view name, bool isOn) {
    // A name that no client has changes nothing here, so a misspelt one shows only in the checks
    // that follow.
    for (const auto& client : console.GetClients())
      if (client->Name == name) client->SetEnabled(isOn);
    RunFrames(3);
  }
  // The next frame's, at a place from the top left.
  Color32 GetPixel(size_t x, size_t y) {
    Color32 pixel;
    // Rows are stored from the bottom up on a screen of 1000 x 600, so place (986, 60) is read at
    // (599 - 60) * 1000 + 986. The callback writes to a local, so the frame has to run before this
    // method returns.
    DrawingSystem::Get().RequestScreenshot(
        [&](const Texture& picture) { pixel = picture.GetPixels()[(599 - y) * 1000 + x]; });
    RunFrames();
    return pixel;
  }
};

TEST_F(StatsTest, BytesAreWrittenForPeople) {
  // The unit is chosen before rounding: 1048575 bytes are 1023.999 KB and become 1024 KB, not 1
  // MB.
  const std::pair<uint64_t, std::string> cases[] = {
      {0, "0 B"},           {1023, "1023 B"},  {1280, "1.2 KB"},     {1536, "1.5 KB"},
      {1048575, "1024 KB"}, {1048576, "1 MB"}, {UINT64_MAX, "16 EB"}};
  for (const auto& [bytes, text] : cases) EXPECT_EQ(MemoryStatsWindow::ByteFormat(bytes), text);
}

TEST_F(StatsTest, TheFrameRateIsSampledInRealTimeAfterAWarmUp) {
  using enum FrameRateStatsWindow::SamplingState;
  auto& window = *console.GetComponent<FrameRateStatsWindow>();
  // With scaled time stopped, only real time can bring the window through its warm-up.
  Time::SetTimeScale(0);
  Switch("Frame Rate Stats", true);
  window.StartSampling();
  // This slow frame falls into the warm-up. If it counted, the minimum could not stay above 59.8.
  world.RunFrame(1);
  RunFrames(100);
  EXPECT_EQ(window.GetState(), WarmingUp);
  RunFrames();
  EXPECT_EQ(window.GetState(), Sampling);
  EXPECT_GT(window.GetMinFPS(), 59.8f);
  // This one is sampled. Alone it would be 1 FPS, yet the minimum only drops to about 58.7.
  world.RunFrame(1);
  RunFrames(300);
  EXPECT_NEAR(window.GetMinFPS(), 58.7f, 0.1f);
  EXPECT_NEAR(window.GetAvgFPS(), 60, 0.01f);
  Switch("Frame Rate Stats", false);
  EXPECT_EQ(window.GetState(), Done);
}

TEST_F(StatsTest, AWindowStaysOnTheScreenAndKeepsItsTouchesUntilItIsClosed) {
  auto& window = *console.GetComponent<FrameRateStatsWindow>();
  Switch("Frame Rate Stats", true);
  // The finger ends on the screen's left edge, and X has to stop at 0 instead of going negative.
  Drag({750, 510}, {0, 310});
  EXPECT_EQ(window.GetWindowRect(), (Rect{0, 300, 300, 100}));
  // The first tap closes the window and must not reach the app. The second, at the same place,
  // finds no window and does.
  Tap({290, 310});
  EXPECT_EQ(app.Touches, 0);
  Tap({290, 310});
  EXPECT_EQ(app.Touches, 1);
  // Wider than the screen.
  for (float x : {-30.0f, 0.0f}) EXPECT_EQ(StatsWindow::ClampToScreen({x, 0, 300, 100}, 4).X, 0);
}

TEST_F(StatsTest, TestMemoryIsFreedOnceItIsReleased) {
  Switch("Memory Stats", true);
  const float bottom = console.GetComponent<MemoryStatsWindow>()->GetWindowRect().Height;
  const Vector2 allocate{40, bottom - 20}, release{130, bottom - 20}, unload{150, bottom - 96};
  // Clears out what is already unused, so that the count taken next changes only through the taps
  // below.
  Tap(unload);
  const size_t before = AssetStore::Get().GetCount();
  Tap(allocate);
  Tap(unload);
  EXPECT_EQ(AssetStore::Get().GetCount(), before + 1);
  Tap(release);
  Tap(unload);
  EXPECT_EQ(AssetStore::Get().GetCount(), before);
}

TEST_F(StatsTest, AGraphFitsItsNewestSamples) {
  Graph& graph = SceneObject::Create("Speed").AddComponent<Graph>();
  float value = 0;
  // Gives -1 to -500, then 7. The 50 visible samples are all 7 by the end, and the range still
  // reaches down to 0.
  graph.AddSeries("Falling", [&] { return value++ < 500 ? -value : 7; });
  RunFrames(600);
  EXPECT_EQ(graph.FindSeries(0)->Data.size(), 501u);
  EXPECT_EQ(graph.GetLayout(300).VisibleSamples, 50u);
  EXPECT_EQ(graph.GetLayout(300).Range, (GraphFormatParams::Range{0, 7}));
  graph.SetYAxisRange(-5, -2);
  EXPECT_EQ(graph.GetLayout(300).Range, (GraphFormatParams::Range{-5, 0}));

  Graph& endless = SceneObject::Create("Endless").AddComponent<Graph>();
  endless.Init("", "", "", 0);
  for (int i = 0; i < 2; ++i) endless.AddSeries("Bars", {}, GraphStyle::Bar);
  endless.AddPoint(2, 1.0f);
  EXPECT_EQ(endless.GetLayout(300).PixelsPerPoint, 18);
  EXPECT_EQ(endless.GetLayout(300).BarWidth, 6);
}

TEST_F(StatsTest, TheGraphThatWasTouchedLastIsInFront) {
  constexpr Color32 Red{255, 0, 0}, Blue{0, 0, 255};
  for (Color32 color : {Red, Blue}) {
    Graph& graph = SceneObject::Create("Graph").AddComponent<Graph>();
    graph.AddPoint(graph.AddSeries("", {}, GraphStyle::Bar, color), 1.0f);
  }
  // Pulls the second graph, the blue one, over the first. The later tap at the top touches the red
  // one, which then covers the same pixel.
  Drag({500, 150}, {500, 70});
  EXPECT_EQ(GetPixel(986, 60), Blue);
  Tap({500, 10});
  EXPECT_EQ(GetPixel(986, 60), Red);
}

TEST_F(StatsTest, DebugTextsLastOneFrameAndSurviveAFullTexture) {
  TextRenderer text(100, "No Such Font");
  const Mesh& mesh = *FindComponent<MeshRenderer>()->GetMesh();
  text.Draw("A中A", {10, 0, 0}, {}, 2);
  // Four corners for each "A" and none for the character between them. The indices below rely on
  // this count.
  ASSERT_EQ(mesh.GetPositions().size(), 8u);
  EXPECT_NEAR(mesh.GetPositions()[0].X, 10, 0.1f);
  EXPECT_NEAR(mesh.GetPositions()[4].X - mesh.GetPositions()[0].X, 1.03f, 0.02f);
  const Vector2 before = mesh.GetTextureCoordinates()[1];
  // These 25 letters and the two from before make 27. Halved coordinates mean that the texture
  // doubled its sides and that the text already drawn was adapted to it.
  text.Draw("BCDEFGHIJKLMNOPQRSTUVWXYZ", {}, {}, 1);
  EXPECT_EQ(mesh.GetPositions().size(), 27 * 4u);
  EXPECT_EQ(mesh.GetTextureCoordinates()[1], before / 2);
  RunFrames();
  EXPECT_TRUE(mesh.GetPositions().empty());
}

}  // namespace
