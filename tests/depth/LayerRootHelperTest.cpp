/*
 * A scene with four layers is navigated to, left and brought back, while the test watches when its
 * layers register. During a navigation registration is held back, so the child counts stand still,
 * and once the scene has come the tree is ranked as a whole. The ranks and the static registration
 * flag show whether that happened.
 */
#include "depth/LayerRootHelper.h"

#include "depth/Layer.h"
#include "tests/navigation/NavigationFixture.h"

using namespace Engine;
using namespace KippoNavigation::Testing;
using KippoUtils::Depth::Layer;

namespace {

struct LayerRootHelperTest : NavigationFixture {
  LayerRootHelperTest() {
    // Late starts inactive, so the first ranks are Layers 0, Back 1 and Front 2. Once Late is on,
    // it lies between the two and Front gets 3.
    AddScene("Park", R"({"Name": "Park",
      "Components": [{"Type": "KippoNavigation.Testing.TestController"}, {"Type": "KippoUtils.Depth.LayerRootHelper"}],
      "Children": [{"Name": "Layers", "Components": [{"Type": "KippoUtils.Depth.Layer"}], "Children": [
        {"Name": "Back", "Components": [{"Type": "KippoUtils.Depth.Layer"}]},
        {"Name": "Late", "Active": false, "Components": [{"Type": "KippoUtils.Depth.Layer"}]},
        {"Name": "Front", "Components": [{"Type": "KippoUtils.Depth.Layer"}]}]}]})");
    AddScene("Missing", "");
    Start();
  }
  static Layer& Find(const std::string& path) {
    return *NavigationFixture::Find("Park")->GetContent().FindChild(path)->GetComponent<Layer>();
  }
  void NavigateTo(const char* name) {
    Navigator().NavigateToScene(SceneReference(name), nullptr, nullptr, nullptr, true, true);
    RunUntilReady();
  }
};

TEST_F(LayerRootHelperTest, LayersTakeTheirPlacesTogetherWhenTheirSceneComes) {
  int placed = -1;
  Navigator().OnWillNavigateToScene.Add([&](auto*) { placed = Find("Layers").GetChildCount(); });
  NavigateTo("Park");
  EXPECT_EQ(placed, 0);
  EXPECT_FALSE(Layer::IsLayerRegistrationDisabled());
  EXPECT_EQ(Find("Layers/Front").GetRank(), 2);

  // The scene leaves, a layer is switched on meanwhile, and the scene comes back as the other one is missing.
  Navigator().OnSceneDidTransitionOut.Add([&](auto*, auto*) {
    // Late does not register yet, so the count stays at 2 until the scene is back.
    Find("Layers/Late").GetSceneObject().SetActive(true);
    placed = Find("Layers").GetChildCount();
  });
  NavigateTo("Missing");
  EXPECT_EQ(placed, 2);
  EXPECT_FALSE(Layer::IsLayerRegistrationDisabled());
  EXPECT_EQ(Find("Layers/Front").GetRank(), 3);

  // It stays behind other scenes, whose comings and goings are not its business.
  for (const SceneReference& scene : {B, C}) {
    Navigator().NavigateToScene(scene, nullptr, nullptr, nullptr, false, true);
    RunUntilReady();
    EXPECT_EQ(Layer::IsLayerRegistrationDisabled(), scene == B);
    // The first pass leaves the flag set as Park goes. Clearing it here lets the second pass show
    // that a navigation between other scenes does not touch it.
    Layer::SetLayerRegistrationDisabled(false);
    Navigator().OnSceneDidTransitionOut.Add(
        [](auto*, auto*) { EXPECT_FALSE(Layer::IsLayerRegistrationDisabled()); });
  }
}

}  // namespace
