/*
 * Tests small canvas helpers, each in a world of its own: fitting a rectangle to the safe area,
 * the bouncing spacing of a row and the pool of lists. Most results show only after frames have
 * run, so the tests change something, run frames and then look.
 */
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "tests/engine/SetFields.h"
#include "tests/ui/CanvasFixture.h"
#include "ui/CanvasExtentions.h"
#include "ui/LayoutGroupAnimationBehaviour.h"
#include "ui/ListPool.h"
#include "ui/SafeAreaCanvasResizer.h"

using namespace Engine;
using namespace KippoUI;
using testing::ElementsAre;

namespace {

struct CanvasToolsTest : CanvasFixture {};

TEST_F(CanvasToolsTest, ARectangleIsFittedToTheSafeAreaAndFoundOnTheScreen) {
  DeviceProfile phone;
  phone.Width = 2400;
  phone.Height = 1080;
  phone.SafeArea = {120, 60, 2200, 1000};
  Device::SetProfile(phone);
  auto& resizer = Add<SafeAreaCanvasResizer>({0, 0});
  RectTransform& root = *resizer.GetComponent<RectTransform>();
  resizer.SetRoot(&root);
  Camera& camera = SceneObject::Create("Camera").AddComponent<Camera>();
  camera.GetTransform().SetPosition({7, -3, -20});
  // The answer must be the same without a camera and with one. The camera stands away from the
  // origin, so a position that is not taken into account would show.
  for (Camera* target : {static_cast<Camera*>(nullptr), &camera}) {
    canvas.SetTargetCamera(target);
    Run();
    Rect rect = CanvasExtentions::GetScreenRect(canvas, root);
    // The safe area begins 60 below the top, while the result counts from the bottom: 1080 - 60 -
    // 1000 = 20.
    EXPECT_THAT((std::vector{rect.X, rect.Y, rect.Width, rect.Height}),
                testing::Pointwise(testing::FloatNear(0.05f), {120, 20, 2200, 1000}));
  }
}

TEST_F(CanvasToolsTest, TheSafeAreaNeedsACanvas) {
  SceneObject& object = SceneObject::Create("Alone");
  object.AddComponent<SafeAreaCanvasResizer>().SetRoot(&RectTransform::Of(object));
  // Two frames but one message: the complaint is not repeated.
  Run(2);
  EXPECT_THAT(logged, ElementsAre("Failed to find Canvas that was attached or attached to the parent."));
}

TEST_F(CanvasToolsTest, ARowBouncesNowAndThen) {
  auto& row = Add<LayoutGroup>();
  row.SetSpacing(20);
  Engine::Testing::SetFields(row.GetSceneObject().AddComponent<LayoutGroupAnimationBehaviour>(),
                             Json::Parse(R"({"TimeBeforeBounce": 0.5, "BounceCurve": [[0, 0], [1, 2]]})"));
  auto watch = [&](int frames) {
    std::vector<float> spacings;
    for (int i = 0; i < frames; ++i) {
      world.RunFrame(0.25);
      spacings.push_back(std::round(row.GetSpacing()));
    }
    return spacings;
  };
  // A frame lasts 0.25 seconds. The spacing stays at 20 for three frames, climbs by 5 in each of
  // the next three and falls back. The next climb begins 7 frames after the first.
  EXPECT_THAT(watch(12), ElementsAre(20, 20, 20, 25, 30, 35, 20, 20, 20, 20, 25, 30));
  row.GetSceneObject().SetActive(false);
  row.GetSceneObject().SetActive(true);
  // The row was switched off at 30, in the middle of a bounce. It starts again from 20 with the
  // full wait.
  EXPECT_THAT(watch(4), ElementsAre(20, 20, 20, 25)) << "it begins anew";
}

TEST_F(CanvasToolsTest, ListsComeBackEmptyAndAreNotLentTwice) {
  auto list = ListPool<char>::Get();
  list->assign(100, 'x');
  ListPool<char>::Put(list);
  // Given back twice on purpose: if the pool kept it twice, both calls below would get the same
  // list.
  ListPool<char>::Put(list);
  auto first = ListPool<char>::Get(), second = ListPool<char>::Get();
  EXPECT_EQ(first, list);
  EXPECT_TRUE(first->empty());
  EXPECT_NE(second, list);
}

}  // namespace
