/*
 * Checks that a text component picks the resolution of its letters from the size at which the
 * camera shows them, and that its bounds follow its content and place. Mesh, material and bounds
 * are asked for right after each change, with no frame run in between, so they have to be current
 * whenever they are read.
 */
#include "engine/text/Text.h"

#include <gmock/gmock.h>

#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace {

struct TextTest : testing::Test {
  World world;
  // Members are made in the order they are declared, so the world exists before the object is
  // created.
  Text& text = SceneObject::Create("Text").AddComponent<Text>();

  // The height of the first letter as it is drawn in the texture, in pixels.
  float GetDrawnHeight() {
    const std::vector<Vector2>& coordinates = text.GetDrawnMesh()->GetTextureCoordinates();
    const Texture& atlas = **text.GetMaterial()->GetProperties().FindTexture("Texture");
    // The first two corners of a letter's quad must lie at different heights for this to hold.
    return (coordinates[1].Y - coordinates[0].Y) * static_cast<float>(atlas.GetHeight());
  }
};

TEST_F(TextTest, DrawsItsLettersAsLargeAsTheyAreShown) {
  SceneObject& object = SceneObject::Create("Camera");
  object.SetTag("MainCamera");
  Camera& camera = object.AddComponent<Camera>();
  text.SetText("H");
  // A capital is 0.64 of a line high, and the screen shows 10 lines.
  float shown = 0.64f * static_cast<float>(Screen::GetHeight()) / 10;
  EXPECT_NEAR(GetDrawnHeight(), shown, shown / 8 + 2);
  // Half the size shows 5 lines instead of 10, so each letter is twice as high on the screen.
  camera.SetSize(2.5f);
  EXPECT_NEAR(GetDrawnHeight(), shown * 2, shown / 4 + 2);
  text.GetTransform().SetLocalScale({0.25f, 0.25f, 1});
  // Twice the height from the camera times a quarter from the scale leaves half.
  EXPECT_NEAR(GetDrawnHeight(), shown / 2, shown / 16 + 2);
}

TEST_F(TextTest, BoundsFollowTextAndPlaceAlsoWhileInactive) {
  text.GetSceneObject().SetActive(false);
  text.GetTransform().SetPosition({10, 20});
  text.SetText("MM\nMM");
  text.SetSize(2);
  text.SetAlignment(TextAlignment::Left);
  Bounds two = text.GetBounds();
  EXPECT_FLOAT_EQ(two.Min().X, 10);
  // The first line is centred on Y 20 and is 2 high, so the top is at 21.
  EXPECT_FLOAT_EQ(two.Max().Y, 21);
  EXPECT_FLOAT_EQ(two.Size().Y, 4);
  text.SetText("MMMM");
  EXPECT_NEAR(text.GetBounds().Size().X, two.Size().X * 2, 0.1f);
  EXPECT_FLOAT_EQ(text.GetBounds().Size().Y, 2);
  EXPECT_EQ(text.GetDrawnMesh()->GetIndices().size(), 4u * 6);
  text.SetText(" ");
  // A text without visible letters may have no mesh at all or one without indices.
  EXPECT_FALSE(text.GetDrawnMesh() && !text.GetDrawnMesh()->GetIndices().empty());
}

}  // namespace
