/*
 * Checks the life of the drawing surface's textures: what they show on the screen and in a saved
 * copy, how a drawing outlasts a pause or a new screen shape, and when the textures are destroyed.
 * A pause makes the surface keep a temporary copy, and the first frame after it brings the drawing
 * back. Clearing the surface during the pause stands for a device that loses its textures.
 */
#include "engine/assets/AssetStore.h"
#include "engine/drawing/DrawingSystem.h"
#include "tests/RecordedLog.h"
#include "tests/drawing/DrawingFixture.h"

using namespace Engine;
using namespace KippoDrawing;

namespace {

using DrawingSurfaceTest = KippoDrawing::Testing::DrawingFixture;

TEST_F(DrawingSurfaceTest, AClearSurfaceShowsThePaintUnderTheFingerAndTheSceneAroundIt) {
  Surface.GetRenderer()->GetOwnMaterial().SetShader("Kippo/Drawing Surface");
  Surface.SetColor({1, 1, 1, 0});
  Camera.SetBackground({0, 0, 1});
  Stroke({{480, 30}, {480, 30}});
  std::vector<Color32> screen;
  DrawingSystem::Get().RequestScreenshot([&](const Texture& picture) { screen = picture.GetPixels(); });
  Frame();
  EXPECT_EQ(screen.at(30 * Width + 480), Black);
  // 15 pixels beside the middle is outside the dot, whose radius is 10, so the camera's blue shows
  // through. The saved copy has white there, because it holds the surface without the scene behind
  // it.
  EXPECT_EQ(screen.at(30 * Width + 465), Color32(0, 0, 255));

  const Texture& copy = *Surface.SaveToTexture2D();
  EXPECT_EQ(copy.GetPixels().at(30 * Width + 480), Black);
  EXPECT_EQ(copy.GetPixels().at(30 * Width + 465), White);
}

TEST_F(DrawingSurfaceTest, TheDrawingComesBackAfterAPauseThatLostIt) {
  Surface.SetColor({1, 1, 1, 0});
  Tool.SetColor({0.9f, 0.5f, 0.2f});
  Stroke({{50, 50}, {200, 120}, {300, 300}});
  // A copy by value, since Read refers to pixels that the next reading replaces.
  std::vector<Color32> before = Read();
  size_t assetCount = AssetStore::Get().GetCount();
  World.SetPaused(true);
  Surface.Clear();
  World.SetPaused(false);
  Frame();
  EXPECT_TRUE(Read() == before);
  EXPECT_EQ(AssetStore::Get().GetCount(), assetCount) << "the copy is dropped";

  // What is drawn in the first frame is not lost under the copy, and a surface that is off needs no frame.
  World.SetPaused(true);
  // No frame runs between the return and the stroke, so the dot is made in the very frame that
  // restores the copy.
  World.SetPaused(false);
  Stroke({{400, 50}, {400, 50}});
  EXPECT_EQ(Read(400, 50).A, 255);
  Root.SetActive(false);
  World.SetPaused(true);
  World.SetPaused(false);
  EXPECT_FALSE(Surface.GetTemporaryTexture());
}

TEST_F(DrawingSurfaceTest, OnAnotherShapeOfScreenTheDrawingStaysInPlaceAndTheNewSidesTakePaint) {
  Surface.GetRenderer()->GetOwnMaterial().SetShader("Kippo/Drawing Surface");
  Stroke({{100, 30}, {100, 30}});
  auto expectDots = [&](std::vector<Vector2> positions) {
    std::vector<Color32> screen;
    DrawingSystem::Get().RequestScreenshot([&](const Texture& picture) { screen = picture.GetPixels(); });
    Frame();
    for (Vector2 position : positions) {
      // Uses the current width of the screen, not the fixture's, because the shape changes during
      // the test.
      size_t middle = static_cast<size_t>(position.Y * static_cast<float>(Screen::GetWidth()) + position.X);
      EXPECT_EQ(screen.at(middle), Black) << position.X;
      EXPECT_EQ(screen.at(middle - 15), White) << position.X;
      EXPECT_EQ(screen.at(middle + 15), White) << position.X;
    }
  };
  // The screen becomes 800 x 400. The dot was 150 pixels left of the middle, 250 - 100, and still
  // is: 400 - 150 = 250. Place 780 lies outside the former surface.
  Device::Reshape(2);
  Frame();
  Stroke({{780, 30}, {780, 30}});
  expectDots({{250, 30}, {780, 30}});
  // Back to the 500 x 400 of the profile, where the first dot is at 100 again.
  Device::Reshape(0);
  expectDots({{100, 30}});

  // While the app is paused.
  World.SetPaused(true);
  Surface.Clear();
  Device::Reshape(2);
  World.SetPaused(false);
  expectDots({{250, 30}});
}

TEST_F(DrawingSurfaceTest, WithoutACameraItStaysEmptyAndTouchesDoNoHarm) {
  Engine::Testing::RecordedLog log;
  Surface.SetCamera(nullptr);
  Stroke({{50, 50}, {200, 120}, {300, 300}});
  World.SetPaused(true);
  World.SetPaused(false);
  Surface.Clear();
  EXPECT_FALSE(Surface.SaveToTexture2D());
  Surface.InitializeSurface();
  // Exactly one message may come from all the calls above, so the strokes, the pause and the
  // clearing have to stay silent.
  EXPECT_THAT(log.Take(),
              testing::ElementsAre("Cannot initialize DrawingSurface without a camera [Surface]"));
}

TEST_F(DrawingSurfaceTest, ItsTexturesGoWhenTheyAreReplacedAndWithIt) {
  Frame();
  Ref<RenderTexture> first = Surface.GetRenderTexture();
  Surface.CreateRenderTexture();
  Surface.SaveToTemporaryTexture();
  Ref<Texture> second = Surface.GetRenderTexture(), copy = Surface.GetTemporaryTexture();
  // Destroyed objects are gone only after a frame. The references then read as empty, which is how
  // the test sees that the replaced texture went.
  Frame();
  EXPECT_TRUE(!first && second && copy);
  Destroy(&Root);
  Frame();
  EXPECT_FALSE(second || copy);
}

}  // namespace
