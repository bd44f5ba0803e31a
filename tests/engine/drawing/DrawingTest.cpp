/*
 * Draws small scenes and checks the colours of single pixels, together with the visibility, bounds
 * and lifetime of what was drawn. The fixture sets up a screen of 40 x 20 pixels before it adds
 * the camera, so scene positions turn into pixels by simple sums. TakePicture asks for a
 * screenshot, runs one frame without passing time and gives back the colours at the chosen points.
 * Tests change the scene between pictures, so most expectations build on the steps before them.
 * Render textures, immediate drawing and camera events are tested next to the screen.
 */
#include <gmock/gmock.h>

#include "engine/assets/AssetStore.h"
#include "engine/core/DefaultLogHandler.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/DrawingSystem.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Quad.h"
#include "engine/drawing/ShaderSource.h"
#include "engine/drawing/textures/ActiveTarget.h"
#include "engine/drawing/textures/RenderTexture.h"
#include "engine/frame/World.h"
#include "engine/lines/Polyline.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/Transform.h"
#include "tests/engine/SetFields.h"

using namespace Engine;

namespace Engine {
// The channels are cast, as bytes would be printed as characters.
void PrintTo(const Color32& c, std::ostream* out) {
  *out << "(" << int{c.R} << ", " << int{c.G} << ", " << int{c.B} << ", " << int{c.A} << ")";
}
}  // namespace Engine

namespace {

constexpr Color32 Red{255, 0, 0}, Green{0, 255, 0}, Blue{0, 0, 255}, White, Black{0, 0, 0};

// A small screen that shows the scene from -2, -1 to 2, 1: ten pixels to a unit.
struct DrawingTest : testing::Test {
  World world;
  Camera* camera = nullptr;

  DrawingTest() {
    DeviceProfile profile;
    profile.Width = 40;
    profile.Height = 20;
    // Comes before the camera, whose view depends on the shape of the screen.
    Device::SetProfile(profile);
    camera = &AddCamera();
  }
  static Camera& AddCamera() {
    Camera& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    camera.GetTransform().SetPosition({0, 0, -10});
    camera.SetSize(1);
    camera.SetBackground(Color(0, 0, 0));
    return camera;
  }
  // A square with sides of 1 around the position.
  static MeshRenderer& AddSquare(Color32 color, Vector3 position = {}, SceneObject* parent = nullptr) {
    MeshRenderer& square = SceneObject::Create("Square", parent).AddComponent<MeshRenderer>();
    Mesh& mesh = square.GetOwnMesh();
    mesh.SetPositions({{-0.5f, -0.5f}, {0.5f, -0.5f}, {0.5f, 0.5f}, {-0.5f, 0.5f}});
    mesh.SetColors({color, color, color, color});
    // Two triangles that share the diagonal from corner 0 to corner 2.
    mesh.SetIndices({0, 1, 2, 0, 2, 3});
    square.GetTransform().SetPosition(position);
    return square;
  }
  static void Paint(Renderer& renderer, std::string_view material) {
    // Fields that the text leaves out keep their values, so a later Paint has to switch off what
    // an earlier one switched on.
    Testing::SetFields(renderer.GetOwnMaterial(), Json::Parse(material));
  }
  // The colour that the next picture has at a point of the scene.
  std::vector<Color32> TakePicture(std::vector<Vector2> points) {
    std::vector<Color32> colors;
    // The callback runs within RunFrame below, so what it captures by reference is still there,
    // and colors is filled before it is returned.
    DrawingSystem::Get().RequestScreenshot([&](const Texture& picture) {
      EXPECT_EQ(picture.GetWidth(), 40);
      EXPECT_EQ(picture.GetHeight(), 20);
      // Rows are counted from the bottom. The middle of the scene is column 20 in row 10, at index
      // 20 + 10 * 40 = 420. A point outside the picture throws.
      for (Vector2 point : points)
        colors.push_back(picture.GetPixels().at(static_cast<size_t>(point.X * 10 + 20) +
                                                static_cast<size_t>(point.Y * 10 + 10) * 40));
    });
    world.RunFrame(0);
    return colors;
  }
  Color32 TakePicture(Vector2 point) { return TakePicture(std::vector{point}).at(0); }
};

TEST_F(DrawingTest, NearerThingsCoverFartherOnesAndLaterOnesEarlierOnes) {
  SceneObject& group = SceneObject::Create("Group");
  MeshRenderer& first = AddSquare(Red, {0, 0, 0.3f}, &group);
  // Made after the group, so it comes later in the hierarchy than the red square inside it.
  AddSquare(Green, {0.1f, 0, 0.3f});
  EXPECT_EQ(TakePicture({0, 0}), Green) << "equal depth: the later object";
  first.GetTransform().SetPosition({0, 0, 0.299f});
  EXPECT_EQ(TakePicture({0, 0}), Red) << "a little nearer";
  // The same depth by another sum, which differs in its last bits.
  group.GetTransform().SetPosition({0, 0, 0.1f});
  first.GetTransform().SetLocalPosition({0, 0, 0.2f});
  // Compared bit by bit, one of the two could seem nearer, so depths this close have to count as
  // equal.
  EXPECT_EQ(TakePicture({0, 0}), Green);
  // Far more than there are siblings, which puts the group last.
  group.SetSiblingIndex(99);
  EXPECT_EQ(TakePicture({0, 0}), Red) << "moved behind its sibling in the hierarchy";
}

TEST_F(DrawingTest, SortingLayersGoBeforeSortingOrdersAndThoseBeforeDepth) {
  MeshRenderer &near = AddSquare(Red, {0, 0, -1}), &far = AddSquare(Green);
  near.SetSortingOrder(-1);
  EXPECT_EQ(TakePicture({0, 0}), Green);
  // Orders need more than 16 bits here; cut to fewer, they would change their sequence.
  near.SetSortingOrder(100000);
  EXPECT_EQ(TakePicture({0, 0}), Red);
  far.SetSortingOrder(-100000);
  far.SetSortingLayer(SortingLayer::Foreground);
  // The far square has the lowest order and the greater depth, but its layer decides first.
  EXPECT_EQ(TakePicture({0, 0}), Green);
}

TEST_F(DrawingTest, EachRendererIsCutToItsOwnMaskOnly) {
  MeshRenderer &left = AddSquare(Blue, {-1, 0}), &right = AddSquare(Blue, {1, 0});
  MeshRenderer &first = AddSquare(Red), &second = AddSquare(Green);
  // Both bands now cover the whole width, with a height from -0.25 to 0.25, so at 0.35 just the
  // masks themselves can show.
  for (MeshRenderer* wide : {&first, &second}) wide->GetTransform().SetLocalScale({4, 0.5f, 1});
  first.SetMask(&left);
  second.SetMask(&right);
  // A disabled renderer is not drawn but still serves as a mask: green appears at 1, 0, while the
  // point above it stays black.
  right.SetEnabled(false);
  const std::vector<Vector2> points{{-1, 0}, {-1, 0.35f}, {0, 0}, {1, 0}, {1, 0.35f}};
  EXPECT_THAT(TakePicture(points), testing::ElementsAre(Red, Blue, Black, Green, Black));

  left.SetMask(&right);
  right.SetMask(&left);
  // A mask is itself cut to its own mask. The two squares do not overlap, so nothing remains for
  // them or for the bands, and following the circle has to come to an end.
  EXPECT_THAT(TakePicture(points), testing::Each(Black)) << "masks in a circle, with nothing in common";
  Destroy(&right.GetSceneObject());
  EXPECT_EQ(TakePicture({0, 0}), Green) << "its mask has gone";
}

TEST_F(DrawingTest, ATurnedCameraSeesWhatLiesFarBehindItsMask) {
  MeshRenderer &mask = AddSquare(Blue), &shown = AddSquare(Red);
  shown.SetMask(&mask);
  camera->GetTransform().SetAngles({0, 45, 0});
  const Vector3 forward = camera->GetTransform().GetRotation() * Vector3(0, 0, 1);
  camera->GetTransform().SetPosition(forward * -10);
  // Lies in the line of sight through the mask, but at X = 5 * sin 45 = 3.5 it is far beside it in
  // the scene. The cut has to be made in the picture, not in scene coordinates.
  shown.GetTransform().SetPosition(forward * 5);
  mask.SetEnabled(false);
  EXPECT_EQ(TakePicture({0, 0}), Red);
}

TEST_F(DrawingTest, ARendererTellsWhenItComesIntoSightAndLeavesIt) {
  MeshRenderer &square = AddSquare(Red, {9, 0}), &other = AddSquare(Red);
  std::string told;
  square.VisibilityChanged.Add([&](Renderer& renderer) {
    told += renderer.IsVisible() ? "+" : "-";
    // Switches another renderer while the news is being told, which must not disturb the round.
    other.SetEnabled(!other.IsEnabled());
  });
  auto listen = [&] {
    // The second frame changes nothing, so it must not tell anything again.
    for (int i = 0; i < 2; ++i) world.RunFrame(0);
    return std::exchange(told, "");
  };
  EXPECT_EQ(listen(), "-") << "it counted as seen until its first frame";
  square.GetTransform().SetPosition({});
  EXPECT_EQ(listen(), "+");
  square.GetSceneObject().SetActive(false);
  EXPECT_EQ(listen(), "-");
  square.GetSceneObject().SetActive(true);
  EXPECT_EQ(listen(), "+");
}

TEST_F(DrawingTest, ABentMeshCurvesBetweenItsVerticesAndIsSeenWhereItBendsTo) {
  // A stalk of four vertices that stands beside the picture.
  MeshRenderer& stalk = AddSquare(Red, {2.3f, -0.9f});
  stalk.GetOwnMesh().SetPositions({{-0.15f, 0}, {0.15f, 0}, {0.15f, 2}, {-0.15f, 2}});
  Paint(stalk, R"({"Bend": "Arc", "Properties": {"_Bend": 0}})");
  EXPECT_TRUE(stalk.HasProperty("_Bend"));
  EXPECT_FALSE(stalk.HasProperty("_Phase"));
  world.RunFrame(0);
  EXPECT_FALSE(stalk.IsVisible());

  stalk.GetOverrides().SetFloat("_Bend", 45);
  // The height of 1 is turned by 45 degrees, and the tip lies flat.
  EXPECT_THAT(TakePicture({{1.59f, -0.19f}, {1.3f, -0.85f}}), testing::ElementsAre(Red, Black));
  // The tip has swung 2 to the left, from 2.3 to 0.3. Visibility relies on these bounds following
  // the bend.
  EXPECT_NEAR(stalk.GetBounds().Min().X, 0.3f, 0.1f);
  EXPECT_NEAR(stalk.GetBounds().Max().Y, 0, 0.1f);
}

TEST_F(DrawingTest, WavesRunThroughWaterAndThroughAFlagThatItsPoleHolds) {
  MeshRenderer& band = AddSquare(Red);
  // The ends lie half a wave or a whole one apart from each other's rest line, so the curve has to
  // come from points between the four vertices.
  band.GetOwnMesh().SetPositions({{0, -0.2f}, {2, -0.2f}, {2, 0.2f}, {0, 0.2f}});
  Paint(band, R"({"Bend": "Wave", "Properties": {"_Amplitude": 0.6, "_Wavelength": 2, "_Phase": 0}})");
  const std::vector<Vector2> points{{0.5f, 0.6f}, {1.5f, -0.6f}, {1.5f, 0.6f}};
  // With a wavelength of 2 the crest is at 0.5 and the trough at 1.5, each 0.6 from the middle
  // line.
  EXPECT_THAT(TakePicture(points), testing::ElementsAre(Red, Red, Black));
  // Moves the wave along, so that the band is high at 1.5, where the trough was.
  band.GetOverrides().SetFloat("_Phase", -2.5f);
  EXPECT_THAT(TakePicture(points), testing::ElementsAre(Black, Black, Red));

  Paint(band, R"({"Bend": "Flag", "Properties": {"_XOffset": -2}})");
  band.GetOverrides().SetFloat("_Phase", 0.25f);
  // Next to the pole, at -1.95, the flag stays at rest, while its free end swings the whole 0.6
  // down.
  EXPECT_THAT(TakePicture({{-1.95f, 0}, {-0.05f, -0.6f}, {-0.05f, 0}}),
              testing::ElementsAre(Red, Red, Black));
  // The offset moves the mesh from 0 to 2 into -2 to 0, and the bounds go with it.
  EXPECT_EQ(band.GetBounds().Center, Vector3(-1, 0));
}

TEST_F(DrawingTest, GradientsRampsAndBeamsSpanAMeshWithoutTextureCoordinates) {
  MeshRenderer& sky = AddSquare(White);
  sky.GetTransform().SetLocalScale({2, 2, 1});
  // The points are 0.05 inside the edge of a square 2 high, where a gradient is about 0.025 * 255
  // = 6 short of its end colour; hence the tolerance of 10.
  auto expectColors = [&](std::vector<Vector2> points, std::vector<Color32> expected) {
    std::vector<Color32> colors = TakePicture(points);
    for (size_t i = 0; i < expected.size(); ++i)
      for (auto part : {&Color32::R, &Color32::G, &Color32::B})
        EXPECT_NEAR(colors.at(i).*part, expected[i].*part, 10) << sky.GetMaterial()->GetShader() << " " << i;
  };
  Paint(sky, R"({"IsGradient": true, "Properties": {"_TopColor": "#ff0000", "_BottomColor": "#0000ff"}})");
  expectColors({{0, 0.95f}, {0, -0.95f}}, {Red, Blue});

  auto& ramp = AssetStore::Get().Create<Texture>();
  // The bottom row comes first. A progress of 0.75 over three columns is 0.75 * 2 = 1.5, halfway
  // between the second and third: red and blue at the top, green and black at the bottom.
  ramp.SetPixels(3, 2, {Black, Green, Black, Black, Red, Blue});
  Paint(sky, R"({"IsGradient": false, "Shader": "Ramp", "Properties": {"_Progress": 0.75}})");
  sky.GetOverrides().SetTexture("_MainTex", &ramp);
  expectColors({{0, 0.95f}, {0, -0.95f}}, {{128, 0, 128}, {0, 128, 0}});
  // The same in the corners.
  Paint(sky, R"({"IsGradient": true, "Shader": "VertexColor"})");
  expectColors({{0, 0.95f}, {0, -0.95f}}, {{128, 0, 128}, {0, 128, 0}});

  Paint(sky, R"({"IsGradient": false, "Shader": "Beacon", "Properties": {"_Scale": 0.5, "_Radians": 1.57}})");
  expectColors({{0, 0.85f}, {0, -0.85f}, {0.5f, 0}}, {{64, 64, 64}, {64, 64, 64}, Black});
}

TEST_F(DrawingTest, ParticlesAreDrawnAtTheDepthOfTheirEmitterWithTheSizeAndColourOfTheirAge) {
  AddSquare(Blue, {1.5f, 0});
  auto& emitter = SceneObject::Create("Emitter").AddComponent<ParticleEmitter>();
  Testing::SetFields(emitter, Json::Parse(R"({"Life": {"Size": [[0, 1], [0.5, 2]],
                                                       "Color": [[0, "#ffffff"], [0.5, "#00ff00"]]}})"));
  // The 50 must not matter, as particles are placed in the scene; the emitter gives them just its
  // depth, here behind the blue square.
  emitter.GetTransform().SetPosition({50, 0, 1});
  emitter.Emit({1, 0}, {1, 1, 0}, 4, 0.6f);
  const std::vector<Vector2> points{{0.85f, 0}, {0.55f, 0}, {1.15f, 0}};
  // A new particle is 0.6 wide, from 0.7 to 1.3. It shows at 0.85, misses 0.55 and is covered by
  // the blue square at 1.15.
  EXPECT_THAT(TakePicture(points), testing::ElementsAre(Color32(255, 255, 0), Black, Blue));
  // Past the last key, whose values hold on: the width is 0.6 * 2 = 1.2, from 0.4 to 1.6, and
  // yellow times green is green.
  emitter.GetParticles()[0].Age = 3;
  emitter.GetTransform().SetPosition({50, 0, -1});
  EXPECT_THAT(TakePicture(points), testing::Each(Green));
}

TEST_F(DrawingTest, ALineRunsThroughItsNewestPointsInItsSpace) {
  auto& line = SceneObject::Create("Line").AddComponent<Polyline>();
  line.GetTransform().SetPosition({1, 0});
  line.SetWidths(0.3f, 1);
  // The repeated point counts as one of the newest three, so KeepNewest drops -2.9 and the line
  // runs from -2 to 0.
  for (float x : {-2.9f, -2.0f, -2.0f, 0.0f}) line.AddPoint({x, 0});
  line.KeepNewest(3);
  const std::vector<Vector2> points{{-1.5f, 0}, {-0.9f, 0}, {-0.9f, 0.55f}, {0.9f, 0.35f}, {1.35f, 0}};
  // Moved by the object's 1, the line runs from -1 to 1 and widens from 0.3 to 1. Its ends reach
  // out by half their width, so 1.35 is still covered and -1.5 is not.
  EXPECT_THAT(TakePicture(points), testing::ElementsAre(Black, White, Black, White, White));
  Testing::SetFields(line, Json::Parse(R"({"InSceneSpace": true})"));
  // The points now count as scene positions, so the line lies from -2 to 0 whatever the object's
  // position.
  EXPECT_THAT(TakePicture(points), testing::ElementsAre(White, White, Black, Black, Black));
  line.SetPoints({{0, 0}, {0, 0}});
  // Two equal points give no direction and no length, so nothing is drawn.
  EXPECT_THAT(TakePicture(points), testing::Each(Black));
}

TEST_F(DrawingTest, ThingsExactlyOnTheEndsOfTheSightAreDrawnAndOthersBeyondAreNot) {
  struct Case {
    float Near, Far, Depth;
    bool IsSeen;
  };
  MeshRenderer& square = AddSquare(Red);
  // The camera stands at -10, so a range from 0.3 to 1000 has its ends at exactly -9.7 and 990.
  // Rounding must not cut off what lies on them.
  for (const Case& c : {Case{0.3f, 1000, -9.7f, true}, Case{0.3f, 1000, 990, true}, Case{10, 20, 0, true},
                        Case{0, 10, 0, true}, Case{10.1f, 20, 0, false}, Case{0, 9.9f, 0, false}}) {
    camera->SetNear(c.Near);
    camera->SetFar(c.Far);
    square.GetTransform().SetPosition({0, 0, c.Depth});
    EXPECT_EQ(TakePicture({0, 0}), c.IsSeen ? Red : Black) << c.Near << " to " << c.Far;
    EXPECT_EQ(square.IsVisible(), c.IsSeen) << c.Near << " to " << c.Far;
  }
}

TEST_F(DrawingTest, InPerspectiveFartherThingsAreSmallerAndNearerToTheMiddle) {
  camera->GetTransform().SetPosition({0, 0, -1});
  // At a distance of 1 this view is as large as the flat one, so there the picture and the scene
  // have the same scale.
  camera->SetFieldOfView(90);
  AddSquare(Red, {-1, 0, 0});
  // A flat camera would not see this one.
  AddSquare(Green, {3, 0, 1});
  // The red square keeps its place from -1.5 to -0.5. The green one is 2 away and shrinks by half
  // towards the middle: 2.5 to 3.5 becomes 1.25 to 1.75, and its height reaches 0.25 instead of
  // 0.5.
  EXPECT_THAT(TakePicture({{-1.4f, 0.4f}, {-1.7f, 0}, {1.6f, 0.1f}, {1.85f, 0}, {1.5f, 0.35f}}),
              testing::ElementsAre(Red, Black, Green, Black, Black));
}

TEST_F(DrawingTest, CamerasDrawTheirLayersOverEachOtherIntoTheirPartOfTheScreen) {
  AddSquare(Red);
  AddSquare(Green, {0, 0, -1}).GetSceneObject().SetLayer(3);
  // All layers but 3, so the green square stays hidden from this camera although it is nearer.
  camera->SetLayerMask({~LayerMask::Of(3).Value});
  EXPECT_EQ(TakePicture({0, 0}), Red);

  // The right half of the screen, made later but drawn first.
  Camera& other = AddCamera();
  other.SetLayerMask(LayerMask::Of(3));
  other.SetViewport({0.5f, 0, 0.5f, 1});
  other.SetBackground(Color(0, 0, 1));
  other.SetDepth(-1);
  // The first camera draws afterwards over the whole screen, and its background covers the other's
  // part.
  EXPECT_THAT(TakePicture({{0, 0}, {1, 0}, {1.9f, 0}}), testing::ElementsAre(Red, Black, Black));
  other.SetDepth(1);
  // The middle of the other camera's view is now at 1 in the picture, so the green square spans
  // 0.5 to 1.5, with blue around it.
  EXPECT_THAT(TakePicture({{-0.2f, 0}, {1, 0}, {1.9f, 0}}), testing::ElementsAre(Red, Green, Blue));
  // Keeps the colours below, so red shows again at 0.2 and black at 1.9.
  other.SetClear(CameraClear::DepthOnly);
  EXPECT_THAT(TakePicture({{-0.2f, 0}, {0.2f, 0}, {1, 0}, {1.9f, 0}}),
              testing::ElementsAre(Red, Red, Green, Black));
}

TEST_F(DrawingTest, SeeThroughColorsBlendAndThePictureStaysOpaque) {
  MeshRenderer& square = AddSquare({255, 255, 255, 128});
  square.GetOwnMaterial().SetColor({1, 0.5f, 0, 1});
  // Half of the colour over black: 255 * 128 / 255 = 128 for red, and half of that for green.
  EXPECT_EQ(TakePicture({0, 0}), Color32(128, 64, 0, 255));
  // Replaces the material's colour instead of multiplying with it. The alpha is 0.5 * 128 / 255,
  // about a quarter, which gives a blue of 64.
  square.GetOverrides().SetColor("_Color", {0, 0, 1, 0.5f});
  EXPECT_EQ(TakePicture({0, 0}), Color32(0, 0, 64, 255));
  camera->SetBackground({0, 1, 0, 0});
  // About three quarters of the green remain, 191. The background's alpha of 0 must not reach the
  // picture.
  EXPECT_EQ(TakePicture({0, 0}), Color32(0, 191, 64, 255)) << "the screen has nothing to shine through";
}

TEST_F(DrawingTest, ARenderersOwnMeshAndMaterialGoWithItUnlessACopyShowsThem) {
  MeshRenderer& square = AddSquare(Red);
  Ref<Mesh> mesh = &square.GetOwnMesh();
  Ref<Material> material = &square.GetOwnMaterial();
  // The copy goes on using the mesh but lets go of the material, so the two have different fates
  // below.
  Clone(square).SetMaterial(nullptr);
  Destroy(&square.GetSceneObject());
  // Also runs the frame after which the references are checked.
  EXPECT_EQ(TakePicture({0, 0}), Red);
  EXPECT_TRUE(mesh);
  EXPECT_FALSE(material);

  MeshRenderer& other = AddSquare(Red);
  mesh = &other.GetOwnMesh();
  // Just the component goes here and not its object, yet its mesh has to go too.
  Destroy(&other);
  TakePicture({0, 0});
  EXPECT_FALSE(mesh);
}

TEST_F(DrawingTest, ATextureThatACameraDrewIsReadBackAndShown) {
  auto& texture = AssetStore::Get().Create<RenderTexture>();
  // One pixel to a unit, so the square from 0 to 1 fills the third pixel of the upper row.
  texture.SetSize(4, 2);
  MeshRenderer& square = AddSquare({200, 100, 0, 128}, {0.5f, 0.5f});
  square.GetSceneObject().SetLayer(3);
  Camera& photographer = AddCamera();
  photographer.SetLayerMask(LayerMask::Of(3));
  photographer.SetBackground({1, 1, 1, 0});
  photographer.SetTarget(&texture);
  // Keeps it out of the frames; it draws when Render is called and at no other time.
  photographer.SetEnabled(false);
  photographer.Render();
  texture.ReadPixels();
  // Colours come back as they were drawn, not darkened by their alpha.
  const Color32 clear(0, 0, 0, 0), drawn(199, 100, 0, 128);
  EXPECT_THAT(texture.GetPixels(),
              testing::ElementsAre(clear, clear, clear, clear, clear, clear, drawn, clear));

  // Pixel for pixel on the screen.
  camera->SetLayerMask(LayerMask::Of(0));
  MeshRenderer& screen = AddSquare(White, {0.2f, 0.1f});
  // Four by two pixels on the screen, so each pixel of the texture meets exactly one and no
  // filtering blurs the result.
  screen.GetTransform().SetLocalScale({0.4f, 0.2f, 1});
  screen.GetOwnMesh().SetTextureCoordinates({{0, 0}, {1, 0}, {1, 1}, {0, 1}});
  screen.GetOwnMaterial().SetShader("Textured");
  screen.GetOwnMaterial().GetProperties().SetTexture("Texture", &texture);
  // The drawn pixel appears at half strength over black, 100 and 50, and must not be multiplied by
  // its alpha a second time.
  EXPECT_THAT(TakePicture({{0.15f, 0.15f}, {0.25f, 0.15f}, {0.25f, 0.05f}}),
              testing::ElementsAre(Black, Color32(100, 50, 0), Black));
}

// Creating it makes the name known to SetShader. Nothing is not declared, so building it fails.
const ShaderSource s_Broken("Broken", "vec4 GetColor() { return Nothing; }");

TEST_F(DrawingTest, AShaderThatCannotBeBuiltIsLoggedOnceAndDrawsPlainColours) {
  const int errors = DefaultLogHandler::Get()->GetErrorCount();
  AddSquare(Red, {-1, 0}).GetOwnMaterial().SetShader("Broken");
  AddSquare(Green, {1, 0});
  // Two frames with the same broken shader, to show that it is not built and logged anew each
  // time.
  for (int i = 0; i < 2; ++i) EXPECT_THAT(TakePicture({{-1, 0}, {1, 0}}), testing::ElementsAre(Red, Green));
  EXPECT_EQ(DefaultLogHandler::Get()->GetErrorCount(), errors + 1);
}

// Copy hands its texture over as Source, and the swizzle exchanges red and green, which shows that
// the material was used.
const ShaderSource s_Swapped("Swapped",
                             "uniform sampler2D Source;"
                             "vec4 GetColor() { return ReadTexture(Source, TextureCoordinate).grba; }");

TEST_F(DrawingTest, WhatIsDrawnAtOnceAddsUpInTheActiveTargetAndCanBeCopied) {
  for (int samples : {1, 8}) {
    SCOPED_TRACE(samples);
    auto makeTexture = [&]() -> RenderTexture& {
      auto& texture = AssetStore::Get().Create<RenderTexture>();
      texture.SetSize(2, 2);
      texture.SetSamples(samples);
      return texture;
    };
    auto drawPixel = [](Vector3 middle, Color color) {
      auto& material = AssetStore::Get().Create<Material>();
      material.SetColor(color);
      // The view spans 2 x 2 units on as many pixels, so a quad of size 1 around 0.5, 0.5 fills
      // exactly one of them.
      ActiveTarget::DrawMesh(GetQuad(), &material, Matrix4::Placement(middle, {}, Vector3::One()),
                             Matrix4::Orthographic(0, 2, 0, 2, -1, 1));
    };
    RenderTexture &drawing = makeTexture(), &copy = makeTexture();
    {
      ActiveTarget target(&drawing);
      drawPixel({0.5f, 0.5f}, Red);
      {
        // While this one lives it takes the drawing over; at the end of its scope the target
        // before it is active again.
        ActiveTarget other(&copy);
        ActiveTarget::Clear(Blue);
      }
      // A whole frame in between must leave the active target as it was.
      world.RunFrame(0);
      drawPixel({0.5f, 1.5f}, Green);
    }
    // Drawn after the scope has ended, so it must not show up in the texture.
    drawPixel({1.5f, 1.5f}, White);
    const Color32 clear(0, 0, 0, 0);
    drawing.ReadPixels();
    EXPECT_THAT(drawing.GetPixels(), testing::ElementsAre(Red, clear, Green, clear));

    auto& swapped = AssetStore::Get().Create<Material>();
    swapped.SetShader("Swapped");
    ActiveTarget target(&copy);
    ActiveTarget::Copy(drawing, &swapped);
    copy.ReadPixels();
    // The empty pixels were copied as well, or the blue of the clearing would show there.
    EXPECT_THAT(copy.GetPixels(), testing::ElementsAre(Green, clear, Red, clear));
  }
}

TEST_F(DrawingTest, ListenersHearOfEachCameraOnceWhetherTheFrameIsDrawnOrNot) {
  Camera &second = AddCamera(), &off = AddCamera();
  off.SetEnabled(false);
  std::vector<Camera*> heard;
  DrawingSystem::Get().AfterCamera.Add([&](Camera& finished) { heard.push_back(&finished); });
  // Without a screenshot request nobody needs a picture, but the listeners are told all the same.
  world.RunFrame(0);
  EXPECT_THAT(std::exchange(heard, {}), testing::ElementsAre(camera, &second));
  off.Render();
  EXPECT_THAT(std::exchange(heard, {}), testing::ElementsAre(&off));
  // Switches cameras off while the frame goes through them; the second must not be skipped.
  DrawingSystem::Get().AfterCamera.Add([&](Camera& finished) { finished.SetEnabled(false); });
  TakePicture({0, 0});
  EXPECT_THAT(heard, testing::ElementsAre(camera, &second));
}

TEST_F(DrawingTest, VisibilityNeedsNoPicture) {
  MeshRenderer& square = AddSquare(Red);
  Transform& transform = square.GetTransform();
  Camera& other = AddCamera();
  other.SetEnabled(false);
  other.GetTransform().SetPosition({100, 0, -10});
  other.GetTransform().SetAngle(90);
  other.SetLayerMask(LayerMask::Of(3));
  EXPECT_TRUE(square.IsVisible()) << "new ones count as seen";
  struct Case {
    const char* What;
    bool IsSeen;
    std::function<void()> Change;
  };
  // Each change adds to those before it, so the order of the cases matters. The second camera is
  // turned by 90 degrees and sees X from 99 to 101 and Y from -2 to 2. At 98 the changed mesh
  // spans 100 to 102 and is inside; at 94.5 it ends at 98.5, which only an unturned view would
  // reach.
  for (const Case& c : std::initializer_list<Case>{
           {"in the middle", true, [] {}},
           {"a corner reaches into the view", true, [&] { transform.SetPosition({2.4f, 1.4f}); }},
           {"beside the view", false, [&] { transform.SetPosition({2.6f, 0}); }},
           {"larger than before", true, [&] { transform.SetLocalScale({2, 1, 1}); }},
           {"moved with its mesh", false,
            [&] { square.GetOwnMesh().SetPositions({{1, 0}, {2, 0}, {2, 1}, {1, 1}}); }},
           {"above the turned camera, which is off", false, [&] { transform.SetPosition({98, 1.5f}); }},
           {"which is on, but looks at other layers", false, [&] { other.SetEnabled(true); }},
           {"and now at this one", true, [&] { square.GetSceneObject().SetLayer(3); }},
           {"beside it", false, [&] { transform.SetPosition({94.5f, 0}); }},
           {"without a mesh", false, [&] {
              transform.SetPosition({98, 1.5f});
              square.SetMesh(nullptr);
            }}}) {
    c.Change();
    world.RunFrame(0);
    EXPECT_EQ(square.IsVisible(), c.IsSeen) << c.What;
  }
  // Switching on starts afresh: the square counts as seen until the next frame finds that it has
  // no mesh.
  square.SetEnabled(false);
  square.SetEnabled(true);
  EXPECT_TRUE(square.IsVisible()) << "switched on again";
  world.RunFrame(0);
  EXPECT_FALSE(square.IsVisible());
}

}  // namespace
