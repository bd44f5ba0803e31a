/*
 * Checks the fade between scenes in three ways: by the veil's alpha, by pixels of the drawn
 * picture and by the volume of sounds. The fixture registers a fade template, and each scene is a
 * single background colour, so any mixture on screen can be calculated. The pixel test takes a
 * picture in every frame of a navigation, which is why even one empty frame makes it fail.
 */
#include "navigation/FadeTransition.h"

#include "engine/assets/AssetStore.h"
#include "engine/device/Device.h"
#include "engine/drawing/DrawingSystem.h"
#include "engine/scene/Transform.h"
#include "tests/audio/AudioFixture.h"
#include "tests/navigation/NavigationFixture.h"

using namespace Engine;
using namespace KippoNavigation;
using namespace KippoNavigation::Testing;
using KippoAudio::AudioManager;
using Directions = SceneTransition::Directions;

namespace {

constexpr const char* FadeIdentifier = "e351f7bdd660e4972aca465aecbb0b37";

constexpr Color32 White, Green{0, 255, 0};

// A green spot on the right of the screen, as long as the screen is covered.
class Spot final : public LoadingIndicator {
 public:
  // The spot has its own layer and a camera that sees only this layer. The camera clears depth
  // alone, so the veil already drawn stays visible around the spot. With size 1 the 20 pixels of
  // height span 2 units, 10 pixels each, so x = 1 lies at column 20 + 10 = 30, where TakePicture
  // reads the right side.
  void OnCreate() override {
    Camera& camera = SceneObject::Create("Camera", &GetSceneObject()).AddComponent<Camera>();
    camera.SetDepth(101);
    camera.SetClear(CameraClear::DepthOnly);
    camera.SetLayerMask(LayerMask::Of(2));
    camera.SetSize(1);
    SceneObject& spot = SceneObject::Create("Spot", &GetSceneObject());
    spot.SetLayer(2);
    spot.GetTransform().SetPosition({1, 0, 1});
    MeshRenderer& renderer = spot.AddComponent<MeshRenderer>();
    renderer.GetOwnMesh().SetPositions({{-0.5f, -0.5f}, {0.5f, -0.5f}, {0, 0.5f}});
    renderer.GetOwnMesh().SetIndices({0, 1, 2});
    renderer.GetOwnMaterial().SetColor(Color(Green));
  }
  void OnSceneDidTransitionOut(SceneController*, SceneTransition*) override {
    GetSceneObject().SetActive(true);
  }
  void OnSceneWillTransitionIn(SceneController*, SceneTransition*) override {
    GetSceneObject().SetActive(false);
  }
};

struct FadeTransitionTest : NavigationFixture {
  // The screen size is tied to the pixel positions in TakePicture. The map leads from the resource
  // path to the template by its identifier, and the template in turn names the white material, so
  // the three entries have to agree.
  FadeTransitionTest() {
    SetScreen(40, 20);
    Add(*builtIn, "Engine.Material", Guid('2'), "white", "", R"({"Properties": {"Color": [1, 1, 1, 1]}})");
    AddTemplate(*builtIn, FadeIdentifier, "content/fade.yaml", "Transitions/Fade",
                R"({"Name": "Fade", "Active": false,
      "Components": [{"Type": "KippoNavigation.FadeTransition", "Fields": {"Material": ")" +
                    Guid('2') + R"("}}]})");
    Add(*builtIn, "KippoCore.Resources.ResourceMap", Guid('3'), "resources", "ResourceMap",
        Format(
            R"({"Values": [{"AssetPath": "content/fade.yaml", "Guid": "{0}", "ResourcePath": "Transitions/Fade"}]})",
            FadeIdentifier));
  }
  static void SetScreen(int width, int height) {
    DeviceProfile profile;
    profile.Width = width;
    profile.Height = height;
    Device::SetProfile(profile);
  }
  // A scene in one colour. Its camera would see the veils if they lay in its sight.
  void AddScene(const std::string& name, const std::string& color) {
    // The base has a method with the same name and parameters. Without its class in front, this
    // call would go to itself for ever.
    NavigationFixture::AddScene(name, Format(R"({"Name": "{0}", "Components": [
      {"Type": "KippoNavigation.Testing.TestController"},
      {"Type": "Engine.Camera", "Fields": {"Background": "{1}"} }]})",
                                             name, color));
  }
  // The left and the right of the next picture.
  std::pair<Color32, Color32> TakePicture() {
    // The callback writes to this local variable, so the picture has to be delivered within the
    // one frame run below. Row 10 of a picture 40 wide starts at 400: the two pixels are 405 and
    // 430.
    std::pair<Color32, Color32> colors;
    DrawingSystem::Get().RequestScreenshot([&](const Texture& picture) {
      colors = {picture.GetPixels().at(10 * 40 + 5), picture.GetPixels().at(10 * 40 + 30)};
    });
    world.RunFrame(1.0 / 60);
    return colors;
  }
  static float GetAlpha(FadeTransition& fade) {
    return fade.GetVeil().GetRenderer().GetMaterial()->GetColor().A;
  }
};

TEST_F(FadeTransitionTest, TheVeilFadesInRealTimeButNeverJumps) {
  // It is never run, and its alpha must stay 1 while the others fade. With a shared material it
  // would change along with them.
  FadeTransition& other = *FadeTransition::Create();
  struct Case {
    Directions Direction;
    float Duration, Step;
    std::vector<float> Alphas;
  };
  // The curve is a half cosine: a quarter of the way gives (1 - cos 45°) / 2 = 0.146447. Frames of
  // 2 s yield the same values as frames of 0.1 s, so a long frame counts as no more than 0.1 s and
  // the fade cannot jump. Without a duration the end is reached in the first step.
  for (const Case& c : {
           Case{Directions::In, 0.4f, 0.1f, {1, 0.853553f, 0.5f, 0.146447f, 0}},
           Case{Directions::Out, 0.4f, 0.1f, {0, 0.146447f, 0.5f, 0.853553f, 1}},
           Case{Directions::Out, 0.4f, 2, {0, 0.146447f, 0.5f, 0.853553f, 1}},
           Case{Directions::Out, 0, 0.1f, {0, 1}},
       }) {
    SCOPED_TRACE(testing::Message() << c.Duration << " in steps of " << c.Step);
    FadeTransition& fade = *FadeTransition::Create();
    fade.SetDirection(c.Direction);
    fade.SetDuration(c.Duration);
    // Game time stands still from here on, so a fade that counted it would never end.
    Time::SetTimeScale(0);
    std::vector<float> alphas = {GetAlpha(fade)};
    // Makes c.Step the length of the current frame before the fade starts, because Run takes its
    // first step as soon as it is started.
    world.RunFrame(c.Step);
    // An alpha is noted only while the task runs. The final value is among those expected, so the
    // fade has to hold it for a frame before it ends.
    for (TaskHandle run = Navigator().StartTask(fade.Run()); run.IsRunning(); world.RunFrame(c.Step))
      alphas.push_back(GetAlpha(fade));
    EXPECT_THAT(alphas, testing::Pointwise(testing::FloatNear(1e-5f), c.Alphas));
    EXPECT_EQ(GetAlpha(other), 1) << "each fade has its own";
  }
}

TEST_F(FadeTransitionTest, TheVeilFadesBetweenAnyTwoValues) {
  // Progress outside 0 to 1 is held at the ends, and halfway gives the middle, 0.4.
  EXPECT_FLOAT_EQ(FadeTransitionVeil::SinEaseInOut(-1, 0.2f, 0.6f), 0.2f);
  EXPECT_FLOAT_EQ(FadeTransitionVeil::SinEaseInOut(0.5f, 0.2f, 0.6f), 0.4f);
  EXPECT_FLOAT_EQ(FadeTransitionVeil::SinEaseInOut(2, 0.2f, 0.6f), 0.6f);
}

TEST_F(FadeTransitionTest, TheVeilCoversScreensOfAnyShape) {
  // The scale is the larger of 2 and width / height: 30 / 20 = 1.5 still gives 2, while 50 / 20
  // gives 2.5.
  for (auto [width, scale] : {std::pair(10, 2.0f), std::pair(30, 2.0f), std::pair(50, 2.5f)}) {
    // Has to come before the fade is created, as the scale is checked without running a frame.
    SetScreen(width, 20);
    FadeTransition& fade = *FadeTransition::Create();
    EXPECT_EQ(fade.GetVeil().GetTransform().GetScale(), Vector3(scale, scale, scale));
  }
}

TEST_F(FadeTransitionTest, TransitionsAreMadeFromTemplates) {
  SceneTransition* fade = SceneTransition::Create("Transitions/Fade");
  ASSERT_TRUE(Cast<FadeTransition>(fade));
  EXPECT_EQ(fade->GetName(), "Fade");
  EXPECT_FALSE(fade->GetSceneObject().IsActive());
  // An unknown path gives null and no exception.
  EXPECT_EQ(SceneTransition::Create("Transitions/Curtain"), nullptr);
}

// From red over white to blue: no picture is empty, and none shows anything else.
TEST_F(FadeTransitionTest, OneSceneFadesIntoTheNextWithoutAnEmptyPicture) {
  AddScene("Red", "#ff0000");
  AddScene("Blue", "#0000ff");
  Start();
  SceneReference red("Red"), blue("Blue");
  Navigator().NavigateToScene(red, nullptr, nullptr, nullptr, true, true);
  RunUntilReady();
  ASSERT_EQ(TakePicture().first, Color32(255, 0, 0));

  // Only the next controller to be created gets this, the blue one. It says yes when asked for the
  // sixth time, which keeps the screen covered long enough for the spot to be seen.
  TestController::s_OnCreated = [](TestController& next) {
    next.Ready = [n = 0]() mutable { return ++n > 5; };
  };
  Navigator().NavigateToScene(blue, FadeTransition::Create(), FadeTransition::Create(), Make<Spot>("Spot"),
                              true, true);
  int last = 0, covered = 0;
  while (Navigator().IsBusy()) {
    auto [left, right] = TakePicture();
    // White over red gives (255, g, g) and white over blue (g, g, 255). Full white has R = 255 too
    // and counts as red. An empty black picture would fail the comparison, as blue is expected to
    // be 255.
    bool isRed = left.R == 255;
    EXPECT_EQ(left, isRed ? Color32(255, left.G, left.G) : Color32(left.G, left.G, 255));
    // Joins both halves into one scale from 0, pure red, over 255, white, to 510, pure blue. A
    // blue picture with G = 200 is at 310. It may stand still but never go back.
    int progress = isRed ? left.G : 510 - left.G;
    EXPECT_GE(progress, last);
    last = progress;
    // The spot may appear only over full white; in any other picture both sides have to be alike.
    if (left == White && right == Green)
      ++covered;
    else
      EXPECT_EQ(right, left);
  }
  EXPECT_GE(covered, 5);
  EXPECT_EQ(TakePicture(), std::pair(Color32(0, 0, 255), Color32(0, 0, 255)));
  // Both transitions and the indicator have to be gone once the navigation is over.
  EXPECT_EQ(Navigator().GetSceneObject().GetChildCount(), 0u);
}

TEST_F(FadeTransitionTest, ASceneTakesItsSoundsAlongButNotThatOfTheButtonThatLeadsAway) {
  AddScene("Red", "#ff0000");
  AddScene("Blue", "#0000ff");
  Start();
  Navigator().NavigateToScene(SceneReference("Red"), nullptr, nullptr, nullptr, true, true);
  RunUntilReady();
  AudioManager& audio = *AudioManager::GetInstance();
  audio.SetVolume(0.5f);
  AudioClip& clip = KippoAudio::Testing::AudioFixture::MakeClip(600);
  // Those of the manager would sound on after their scene.
  const Ref<AudioSource> button = &audio.Play(&clip)->GetSource(), voice = &audio.Play(&clip)->GetSource();
  // The only difference between the two sounds, so it alone decides which of them fades.
  button->SetOutlivesScene(true);

  Navigator().NavigateToScene(SceneReference("Blue"), FadeTransition::Create(), FadeTransition::Create(),
                              nullptr, true, true);
  float last = 0.5f;
  // The voice may only grow quieter, by less than 0.05 a frame, so neither a jump nor a sudden cut
  // passes. The button keeps the manager's full 0.5 all the while.
  while (voice->IsPlaying()) {
    EXPECT_GT(voice->GetHeardVolume(), last - 0.05f);
    EXPECT_LE(voice->GetHeardVolume(), last);
    EXPECT_EQ(button->GetHeardVolume(), 0.5f);
    last = voice->GetHeardVolume();
    world.RunFrame(1.0 / 60);
  }
  // It was almost silent before it stopped, and it stopped while the navigation was still going
  // on.
  EXPECT_LT(last, 0.01f);
  EXPECT_TRUE(Navigator().IsBusy());
  EXPECT_TRUE(button->IsPlaying());
  // The fade acts on the sounds of the leaving scene and not on the manager's volume, so a new
  // sound starts at the full 0.5.
  EXPECT_EQ(audio.Play(&clip)->GetSource().GetHeardVolume(), 0.5f) << "for the spinner and the next scene";
}

}  // namespace
