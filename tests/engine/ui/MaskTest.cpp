/*
 * Draws masks on a tiny screen and checks which pixels they let through. Look takes a screenshot
 * of one frame and turns a line of it into eight letters, so a test can state the expected picture
 * as a string. The same fixture checks that presses respect the cut and that groups fade masked
 * and unmasked images alike.
 */
#include "engine/ui/Mask.h"

#include <gmock/gmock.h>

#include "engine/device/Device.h"
#include "engine/drawing/DrawingSystem.h"
#include "engine/frame/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"

using namespace Engine;

namespace {

constexpr Color Red{1, 0, 0}, Green{0, 1, 0}, Blue{0, 0, 1};

// A black screen of 80 x 40 pixels.
struct MaskTest : testing::Test {
  World world;
  Canvas& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();

  MaskTest() {
    DeviceProfile profile;
    profile.Width = 80;
    profile.Height = 40;
    Device::SetProfile(profile);
    // Without a reference size one unit is one pixel, and the middle of the canvas is the pixel
    // (40, 20).
    canvas.SetReferenceSize({});
  }
  static Image& AddImage(const Component& parent, Color color, Vector2 size, Vector2 position = {}) {
    Image& image = SceneObject::Create("Image", &parent.GetSceneObject()).AddComponent<Image>();
    image.SetColor(color);
    image.GetRectTransform().SetSize(size);
    image.GetRectTransform().SetAnchorOffset(position);
    return image;
  }
  // A letter for every tenth pixel of a line: its colour, small if it is dark, or a dot for black.
  std::string Look(size_t y = 20) {
    std::string line;
    // Asked for before the frame that answers it. The callback fills the local string while
    // RunFrame is running, so the string is complete when it is returned.
    DrawingSystem::Get().RequestScreenshot([&](const Texture& picture) {
      for (size_t x = 5; x < 80; x += 10) {
        Color32 c = picture.GetPixels().at(y * 80 + x);
        line += c.R > 200 ? 'R' : c.G > 200 ? 'G' : c.B > 200 ? 'B' : c.R > 40 ? 'r' : '.';
      }
    });
    world.RunFrame(0);
    return line;
  }
};

TEST_F(MaskTest, CutsWhatLiesBelowItToItsShape) {
  Image& disc = AddImage(canvas, Red, {40, 40});
  disc.SetCornerRadius(20);
  Mask& mask = disc.GetSceneObject().AddComponent<Mask>();
  AddImage(disc, Green, {40, 40}, {20, 0});
  AddImage(canvas, Blue, {10, 40}, {-35, 0});
  // The disc covers the pixels 20 to 60 and the green image 40 to 80, of which the mask leaves 40
  // to 60. The blue image is no child of the disc and stays whole.
  EXPECT_EQ(Look(), "B.RRGG..");
  // Near the edge, about 18 pixels from the middle, the disc is less than 10 pixels wide to each
  // side, so just the letters at 35 and 45 remain.
  EXPECT_EQ(Look(2), "B..RG...") << "the corners of its rectangle are no part of it";
  mask.SetGraphicShown(false);
  EXPECT_EQ(Look(), "B...GG..");
  disc.GetRectTransform().SetSize({0, 0});
  EXPECT_EQ(Look(), "B.......") << "nothing is left of the last frame's shape";
  disc.GetRectTransform().SetSize({40, 40});
  mask.SetEnabled(false);
  EXPECT_EQ(Look(), "B.RRGGGG");
}

TEST_F(MaskTest, MasksInsideEachOtherBothCutAndNeighboursDoNot) {
  Image& outer = AddImage(canvas, Red, {40, 40}, {-20, 0});
  outer.GetSceneObject().AddComponent<Mask>();
  Image& inner = AddImage(outer, Green, {60, 40}, {30, 0});
  inner.GetSceneObject().AddComponent<Mask>();
  AddImage(inner, Blue, {200, 10});
  // Comes after the inner mask among the children of the outer one, so it must be cut by the outer
  // mask alone: it shows at the first letter, where the inner mask has nothing.
  AddImage(outer, Green, {50, 40}, {-35, 0});
  Image& neighbour = AddImage(canvas, Red, {10, 40}, {25, 0});
  neighbour.GetSceneObject().AddComponent<Mask>();
  AddImage(neighbour, Green, {200, 10});
  // The outer mask spans 0 to 40 and the inner one 20 to 80, so the blue bar is left from 20 to
  // 40. The neighbour cuts its own bar to 60 to 70.
  EXPECT_EQ(Look(), "GRBB..G.");
  EXPECT_EQ(Look(2), "GRGG..R.");
}

TEST_F(MaskTest, WhatIsCutOffTakesNoPresses) {
  Image& window = AddImage(canvas, Red, {20, 20});
  window.GetSceneObject().AddComponent<Mask>();
  Image& content = AddImage(window, Green, {80, 40});
  EXPECT_EQ(EventSystem::Get().FindGraphic({45, 20}), &content);
  // The content reaches this point, but the window ends at 50, so nothing is found.
  EXPECT_EQ(EventSystem::Get().FindGraphic({55, 20}), nullptr);
}

TEST_F(MaskTest, AGroupFadesWhatIsCutAndWhatIsNot) {
  Image& window = AddImage(canvas, Red, {40, 40});
  window.GetSceneObject().AddComponent<Mask>().SetGraphicShown(false);
  AddImage(window, Red, {40, 40}, {20, 0});
  AddImage(canvas, Red, {10, 40}, {-35, 0});
  CanvasGroup& inner = window.GetSceneObject().AddComponent<CanvasGroup>();
  // Red at 0.3 is about 77 of 255, a small letter. Under both groups it is 0.3 * 0.3 = 0.09, about
  // 23, which counts as black.
  inner.SetAlpha(0.3f);
  EXPECT_EQ(Look(), "R...rr..");
  canvas.GetSceneObject().AddComponent<CanvasGroup>().SetAlpha(0.3f);
  EXPECT_EQ(Look(), "r.......");
  inner.SetEnabled(false);
  EXPECT_EQ(Look(), "r...rr..");
}

}  // namespace
