/*
 * Sends the app towards the park with a bundle adaptor that fails and reads what the error scene
 * says. Each pass sets a fault, waits for the Back button and checks the label. Then it goes back
 * to the project, from where the next pass starts.
 */
#include "content/bundles/adaptors/AssetBundleAdaptorError.h"
#include "content/bundles/adaptors/LowDiskSpaceAssetBundleAdaptor.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "localization/LocaleProvider.h"
#include "tests/content/TestAdaptor.h"
#include "tests/playsets/ParkFixture.h"

using namespace Engine;
using namespace KippoCore::AssetBundles;
using KippoApp::Project::ProjectNavigatorState;

namespace {

struct ErrorSceneTest : ParkFixture {};

TEST_F(ErrorSceneTest, SaysWhatWentWrongAndLeadsBackOnceItIsShown) {
  // The last fault is not a known one and gets the general text.
  const std::pair<std::string, std::string> cases[] = {
      {AssetBundleAdaptorError::NoInternet, "Oops. No internet connection!"},
      {LowDiskSpaceAssetBundleAdaptor::LowDiskSpaceError, "No space left. Try clearing some unused apps!"},
      {"It is broken.", "Something went wrong. Please try again!"}};
  KippoLocalization::LocaleProvider::WriteToStoredPrefs("en-US", {"en"});
  OpenTitle();
  for (const auto& [error, text] : cases) {
    // The closure keeps its own copy of the error, so it stays usable after this pass of the loop.
    AssetBundleReference::SetCreateAdaptor(
        [error = error](const std::string& name) { return std::make_shared<TestAdaptor>(name, error); });
    SetOffToPark();
    RunUntil([] { return FindSceneObject("Back"); });
    const Ref<Button> back = FindSceneObject("Back")->GetComponent<Button>();
    Wait(0.1f);
    // While the scene is uncovered. That must not use up the button.
    back->OnClick.Raise();
    Arrive();
    ASSERT_EQ(Project().GetState(), ProjectNavigatorState::Error);
    EXPECT_EQ(FindComponent<Label>()->GetText(), text);
    back->OnClick.Raise();
    Arrive();
    ASSERT_EQ(Project().GetState(), ProjectNavigatorState::Project);
  }
}

}  // namespace
