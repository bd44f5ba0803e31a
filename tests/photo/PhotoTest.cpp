/*
 * Takes photos with a camera on a plain blue background and finds what was drawn by looking for
 * pixels of another colour. A photo is requested first and reaches its callback in the next frame,
 * so a frame has to run before anything is checked. Presets draw over the picture in between, and
 * their places and sizes are compared in pixels counted from the lower left corner. The flash is
 * followed through screenshots, one for each frame, until it removes itself.
 */
#include <gmock/gmock.h>

#include "engine/assets/AssetLibrary.h"
#include "engine/assets/AssetStore.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/DrawingSystem.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Quad.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "photo/CameraRollPhotoPreset.h"
#include "photo/MaterialPreset.h"
#include "photo/MeshOverlayPreset.h"
#include "photo/MultiPreset.h"
#include "photo/PhotoCamera.h"
#include "photo/PhotoFlash.h"
#include "tests/RecordedLog.h"

using namespace Engine;
using namespace KippoPhoto;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr Color32 Blue{0, 0, 255}, White;

// A photo camera that sees only blue, far from the origin and askew.
struct PhotoTest : testing::Test, Referable {
  // Comes first because the cameras below are created in this world and must go before it does.
  World world;
  Camera& lens = SceneObject::Create("Camera").AddComponent<Camera>();
  PhotoCamera& camera = lens.GetSceneObject().AddComponent<PhotoCamera>();
  PhotoCamera::Complete keep = PhotoCamera::Complete::Method<&PhotoTest::OnPhoto>(*this);
  std::vector<Ref<Texture>> photos;
  Testing::RecordedLog log;

  PhotoTest() {
    // Code that mixes up world positions with those relative to the camera would miss the picture
    // from here.
    lens.GetTransform().SetPosition({70, -40, -10});
    lens.GetTransform().SetAngle(30);
    lens.SetBackground(Blue);
  }
  void OnPhoto(Texture& photo) { photos.push_back(&photo); }
  void Frame() { world.RunFrame(1.0 / 64); }

  // Runs the one frame that brings the photo, so the preset, held by reference, is still alive
  // when it is used. Should no photo come at all, at() throws.
  template <class Preset>
  const Texture& TakePhoto(Preset& preset, int width, int height) {
    camera.TakePhoto(
        width, height,
        [&](RenderTexture& texture, Transform& transform) { preset.OnPostRender(texture, transform); }, keep);
    Frame();
    return *photos.at(photos.size() - 1);
  }
  // The box around all pixels that have another colour.
  static Rect FindOther(const Texture& photo, Color32 color = Blue) {
    std::optional<Bounds> box;
    auto width = static_cast<size_t>(photo.GetWidth());
    for (size_t i = 0; i < photo.GetPixels().size(); ++i) {
      if (photo.GetPixels()[i] == color) continue;
      // Centre and half size: pixel (3, 2) becomes the box from (3, 2) to (4, 3). The result
      // therefore counts whole pixels, and a single pixel has a width of 1.
      Bounds pixel{{static_cast<float>(i % width) + 0.5f, static_cast<float>(i / width) + 0.5f},
                   {0.5f, 0.5f}};
      // Starts at the first pixel found; a box that began at zero would stretch to the corner of
      // the photo.
      if (!box) box = pixel;
      box->Encapsulate(pixel);
    }
    return box ? Rect{box->Min().X, box->Min().Y, box->Size().X, box->Size().Y} : Rect();
  }
  // For a photo of 200 x 100: a white mesh of 4 x 2 with its origin at its corner, a fifth as wide.
  static std::shared_ptr<MeshOverlayPreset> MakeOverlay() {
    Mesh& mesh = AssetStore::Get().Create<Mesh>();
    // Works on a copy, because the quad is shared.
    mesh.CopyFrom(GetQuad());
    mesh.SetPositions({{0, 0, 5}, {0, 2, 5}, {4, 2, 5}, {4, 0, 5}});
    auto overlay = std::make_shared<MeshOverlayPreset>();
    overlay->SetMesh(&mesh);
    overlay->SetMaterial(&AssetStore::Get().Create<Material>());
    // A fifth of 200 pixels is 40, and the 4 x 2 shape makes that 20 high.
    overlay->SetMeshScale(0.2f);
    overlay->SetPhotoWidth(200);
    overlay->SetPhotoHeight(100);
    return overlay;
  }
};

// ---- The camera ----

TEST_F(PhotoTest, APhotoShowsTheSceneAsItWasAndComesInTheNextFrame) {
  EXPECT_FALSE(lens.IsEnabled());
  auto& square = SceneObject::Create("Square", &lens.GetSceneObject()).AddComponent<MeshRenderer>();
  square.SetMesh(&GetQuad());
  square.GetTransform().SetLocalPosition({2, 3, 5});
  square.GetTransform().SetLocalScale({2, 2, 1});
  // The photo is drawn during this call and only handed over later, so hiding the square on the
  // next line comes too late to change it.
  camera.TakePhoto(20, keep);
  square.SetEnabled(false);
  camera.TakePhoto(10, keep);
  EXPECT_THAT(photos, IsEmpty());
  Frame();
  ASSERT_EQ(photos.size(), 2u);
  // The view is 10 units high, so 20 pixels give 2 per unit. The square's centre lies at 10 + 2 *
  // 2 = 14 and 10 + 3 * 2 = 16, and its 2 units cover 4 pixels, from 12 and 14 on.
  EXPECT_EQ(FindOther(*photos[0]), (Rect{12, 14, 4, 4}));
  EXPECT_EQ(FindOther(*photos[1]), Rect());
  EXPECT_EQ(photos[1]->GetWidth(), 10);
  // Once the photo is delivered, the camera holds on to neither the picture nor the callback.
  EXPECT_FALSE(camera.GetRenderTarget() || camera.GetOnCompleteAction() || lens.GetTarget());
}

TEST_F(PhotoTest, APictureThatNobodyTakesGoesAtTheNextPhotoOrWithTheCamera) {
  SceneObject::Create("Another").AddComponent<Camera>();
  int drawnOver = 0;
  // Without a callback nobody collects the picture, so the camera keeps it over the frames until
  // the next photo replaces it or the camera is destroyed.
  camera.TakePhoto(8, 8, [&](RenderTexture&, Transform&) { ++drawnOver; }, nullptr);
  Ref<RenderTexture> first = camera.GetRenderTarget();
  Frame();
  EXPECT_TRUE(first);
  camera.TakePhoto(8, nullptr);
  Ref<RenderTexture> second = camera.GetRenderTarget();
  Frame();
  EXPECT_TRUE(!first && second);
  // The drawing step belonged to the first photo only and must not run again for the second.
  EXPECT_EQ(drawnOver, 1);
  Destroy(&camera);
  Frame();
  EXPECT_FALSE(second);
}

TEST_F(PhotoTest, APhotoWithoutASizeIsAnErrorAndTheNextOneWorks) {
  // Nothing can be drawn at size 0. The error must not leave the camera stuck, so the photo after
  // it is the only one to arrive.
  camera.TakePhoto(0, keep);
  camera.TakePhoto(4, keep);
  Frame();
  EXPECT_THAT(log.Take(), ElementsAre("The photo cannot be taken. [Camera]"));
  EXPECT_EQ(photos.size(), 1u);
}

// ---- Presets ----

TEST_F(PhotoTest, TheLogoStandsInTheLowerRightCornerWhereverTheCameraIs) {
  CameraRollPhotoPreset preset(PhotoPresetResolution::Low);
  const Texture& photo = TakePhoto(preset, 512, 512);
  Rect logo = FindOther(photo);
  // On 512 pixels the logo is about 148 wide, ends near 486 on the right and begins about 26 above
  // the lower edge.
  EXPECT_NEAR(logo.Width, 0.29 * 512, 2);
  EXPECT_NEAR(logo.Right(), 0.95 * 512, 1);
  EXPECT_NEAR(logo.Y, 0.05 * 512, 1);
  EXPECT_LT(Vector2::Distance(logo.Center(), preset.GetLogoPosition(0.29f).XY()), 1);
  EXPECT_THAT(log.Take(), IsEmpty());
}

TEST_F(PhotoTest, AnOverlayKeepsItsPaddingFromTheEdgesOfItsAnchor) {
  // Anchors run from left to right, upper row first, with y counted upwards. The mesh is 40 x 20
  // and the padding 10, so the right column starts at 200 - 10 - 40 = 150 and the upper row at 100
  // - 10 - 20 = 70.
  const Vector2 corners[] = {{10, 70},  {80, 70}, {150, 70}, {10, 40}, {80, 40},
                             {150, 40}, {10, 10}, {80, 10},  {150, 10}};
  auto overlay = MakeOverlay();
  for (int anchor = 0; anchor < 9; ++anchor) {
    overlay->SetMeshAlignment(static_cast<PhotoAnchor>(anchor));
    EXPECT_EQ(FindOther(TakePhoto(*overlay, 200, 100)), (Rect{corners[anchor].X, corners[anchor].Y, 40, 20}))
        << anchor;
  }
  // One past the last anchor: no place is defined for it, and the result is the zero vector.
  overlay->SetMeshAlignment(static_cast<PhotoAnchor>(9));
  EXPECT_EQ(overlay->GetMeshPosition(1), Vector3());
}

TEST_F(PhotoTest, ACroppedOverlayFillsAPhotoOfItsOwnSize) {
  auto overlay = MakeOverlay();
  overlay->SetCropToMesh(true);
  overlay->SetPhotoWidth(1024);
  overlay->SetMeshScale(0.5f);
  // Cropping makes the mesh the whole photo: half of 1024 is 512, and the 4 x 2 shape gives 256
  // for the height. No background may show at any edge.
  ASSERT_EQ(overlay->GetPhotoWidth(), 512);
  ASSERT_EQ(overlay->GetPhotoHeight(), 256);
  EXPECT_EQ(FindOther(TakePhoto(*overlay, 512, 256), White), Rect());
}

TEST_F(PhotoTest, SeveralPresetsDrawInTurnInTheSizeOfTheWhole) {
  auto overlay = MakeOverlay();
  auto tint = std::make_shared<MaterialPreset>();
  tint->SetMaterial(&AssetStore::Get().Create<Material>());
  tint->GetMaterial()->SetShader("Textured");
  // Multiplies the picture by red: the white overlay turns red and the blue background black. The
  // tint must come second, or the overlay would be drawn over it and stay white.
  tint->GetMaterial()->SetColor({1, 0, 0});
  MultiPreset all;
  all.SetPhotoWidth(100);
  all.SetPhotoHeight(50);
  all.GetPresets() = {overlay, tint};
  size_t assetCount = AssetStore::Get().GetCount();
  const Texture& photo = TakePhoto(all, 100, 50);
  // Drawn for the whole's 100 x 50 and not the overlay's own 200 x 100: a fifth is 20 pixels wide,
  // centred at (100 - 20) / 2 = 40.
  EXPECT_EQ(FindOther(photo, {0, 0, 0}), (Rect{40, 20, 20, 10}));
  // Row 25, column 50, in the middle of the overlay.
  EXPECT_EQ(photo.GetPixels()[25 * 100 + 50], Color32(255, 0, 0));
  EXPECT_THAT(log.Take(), IsEmpty());
  EXPECT_EQ(AssetStore::Get().GetCount(), assetCount + 1) << "only the photo is left";
}

TEST_F(PhotoTest, PresetsThatLackSomethingSaySoAndLeaveThePhotoAlone) {
  // An empty archive, so the logo preset cannot find what it needs.
  AssetLibrary::Get().SetBuiltIn(std::make_shared<AssetArchive>());
  MultiPreset all(PhotoPresetResolution::Low);
  all.GetPresets() = {std::make_shared<CameraRollPhotoPreset>(), std::make_shared<MeshOverlayPreset>(),
                      std::make_shared<MaterialPreset>()};
  EXPECT_EQ(FindOther(TakePhoto(all, 512, 8)), Rect());
  const char* size = "Render textures width or height does not match the preset.";
  // The size is reported once by the whole and once by each of its three presets, each time
  // followed by what that preset lacks. No message stops the ones after it.
  EXPECT_THAT(log.Take(), ElementsAre(size, size, "Mesh or material couldn't be found.", size,
                                      "Mesh or material hasn't been set.", size,
                                      "Material hasn't been set on the MaterialPreset!"));
}

// ---- The flash ----

TEST_F(PhotoTest, TheFlashCoversItsOwnCamerasViewFadesSlowlyAtFirstAndGoes) {
  DeviceProfile profile;
  profile.Width = 60;
  profile.Height = 20;
  Device::SetProfile(profile);
  Camera& main = SceneObject::Create("Main").AddComponent<Camera>();
  main.GetSceneObject().SetTag("MainCamera");
  main.SetSize(1);
  // Puts this camera below the lens in the drawing order, so the flash has to cover a picture that
  // is already there.
  main.SetDepth(-1);
  lens.SetEnabled(true);
  lens.SetLayerMask(LayerMask::Of(4));
  // The flash has to fill the screen even when its camera's object is stretched unevenly.
  lens.GetTransform().SetLocalScale({0.5f, 0.25f, 1});

  int completed = 0;
  Ref<PhotoFlash> flash = &PhotoFlash::Create(lens, 1, [&] { ++completed; });
  std::vector<int> whiteness;
  std::vector<PhotoFlashState> states;
  // The limit ends the loop if the flash never removes itself.
  while (flash && whiteness.size() < 100) {
    states.push_back(flash->GetState());
    DrawingSystem::Get().RequestScreenshot([&](const Texture& picture) {
      // Every pixel must match the first, so the flash leaves no edge free and the first pixel's
      // red can stand for the whole screen.
      EXPECT_EQ(FindOther(picture, picture.GetPixels()[0]), Rect());
      whiteness.push_back(picture.GetPixels()[0].R);
    });
    Frame();
  }
  // 0.05 seconds end in the fifth frame, and half a second has 32 more.
  ASSERT_EQ(whiteness.size(), 37u);
  EXPECT_EQ(whiteness[4], 255);
  // 16 of the 32 fading frames have passed. What is left is 1 - 0.5 * 0.5 * 0.5 = 7/8, about 223,
  // where an even fade would be down to half.
  EXPECT_NEAR(whiteness[20], 255 * 7 / 8, 1);
  EXPECT_LT(whiteness[35], 30);
  EXPECT_EQ(whiteness[36], 0);
  // Joins equal neighbours, so only the changes of state remain and a return to an earlier one
  // would show up.
  states.erase(std::unique(states.begin(), states.end()), states.end());
  EXPECT_THAT(states, ElementsAre(PhotoFlashState::Unknown, PhotoFlashState::White, PhotoFlashState::Fade));
  EXPECT_EQ(completed, 1);
}

TEST_F(PhotoTest, AFlashThatIsSwitchedOffLeavesNoWhiteScreenForLater) {
  PhotoFlash::Create(lens, 1, nullptr);
  Frame();
  // The flash hangs below the camera's object and cannot go on fading once that is off, so it has
  // to remove itself at this point.
  lens.GetSceneObject().SetActive(false);
  Frame();
  EXPECT_EQ(lens.GetSceneObject().GetChildCount(), 0u);
}

}  // namespace
