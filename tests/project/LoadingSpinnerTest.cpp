/*
 * Drives the spinner by hand through the four calls of a scene change and checks when it is
 * visible, what its text says and when it goes away. AddSpinner must run before
 * LoadingSpinner::Create, which finds the template through the resource map. The last test leaves
 * that entry out.
 */
#include "project/LoadingSpinner.h"

#include "tests/content/ContentFixture.h"

using namespace Engine;
using KippoApp::LoadingSpinner;
using KippoMesh::MeshAnimator;

namespace {

struct LoadingSpinnerTest : ContentFixture {
  void AddSpinner() {
    std::string guid = "b83dfc0a5ad994b9d9f343a791779993";
    AddTemplate(*builtIn, guid, "spinner.yaml", "spinner", R"({
      "Name": "Spinner", "Components": [{"Type": "KippoApp.LoadingSpinner"}], "Children": [
        {"Name": "Wheel", "Components": [{"Type": "KippoMesh.MeshAnimator"}]},
        {"Name": "Text", "Components": [{"Type": "Engine.Label"}]}]})");
    Add(*builtIn, "KippoCore.Resources.ResourceMap", Guid('1'), "resources", "ResourceMap",
        R"({"Values": [{"AssetPath": "spinner.yaml", "Guid": ")" + guid +
            R"(", "ResourcePath": "spinner"}]})");
  }
};

TEST_F(LoadingSpinnerTest, ShowsWhileTheScreenIsCovered) {
  AddSpinner();
  Ref<LoadingSpinner> spinner = LoadingSpinner::Create();
  ASSERT_TRUE(spinner);
  SceneObject& object = spinner->GetSceneObject();
  EXPECT_EQ(object.GetName(), "Spinner");
  // The order is that of a scene change: the spinner shows only between the end of the way out and
  // the start of the way in.
  spinner->OnSceneWillTransitionOut(nullptr, nullptr);
  EXPECT_FALSE(object.IsActive()) << "the old scene is still to be seen";
  spinner->OnSceneDidTransitionOut(nullptr, nullptr);
  EXPECT_TRUE(object.IsActive());
  spinner->OnSceneWillTransitionIn(nullptr, nullptr);
  EXPECT_FALSE(object.IsActive()) << "the new scene comes";
  spinner->OnSceneDidTransitionIn(nullptr, nullptr);
  // A frame is run before the Ref is tested, so that the removal can take effect.
  world.RunFrame(0);
  EXPECT_FALSE(spinner);
}

TEST_F(LoadingSpinnerTest, ShowsThePercentage) {
  AddSpinner();
  LoadingSpinner& spinner = *LoadingSpinner::Create();
  // It is still switched off.
  spinner.SetProgressTextEnabled(false);
  EXPECT_FALSE(spinner.GetProgressText()->IsEnabled());
  spinner.SetProgressTextEnabled(true);
  EXPECT_TRUE(spinner.IsProgressTextEnabled());
  spinner.GetSceneObject().SetActive(true);
  for (auto [progress, text] : {std::pair(42, "42%"), {-1, "-1%"}}) {
    // The progress is asked for in a frame, so the text follows on the next RunFrame; -1 is shown
    // as it is, not clamped to 0.
    spinner.UpdateProgressImpl = [progress = progress] { return progress; };
    world.RunFrame(0);
    EXPECT_EQ(spinner.GetProgressText()->GetText(), text);
  }
}

TEST_F(LoadingSpinnerTest, IsMissedWithoutACrash) {
  Add(*builtIn, "KippoCore.Resources.ResourceMap", Guid('1'), "resources", "ResourceMap", "{}");
  EXPECT_EQ(LoadingSpinner::Create(), nullptr);
  EXPECT_EQ(problems.size(), 1u);
}

}  // namespace
