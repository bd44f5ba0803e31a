/*
 * Travels from the title to the playset, then checks how layer names turn into numbers and masks,
 * and that a controller added by hand leads home.
 */
#include "app/buttons/HomeButton.h"
#include "playsets/quendle/ContentInfo.h"
#include "playsets/quendle/LayerMask.h"
#include "playsets/quendle/MainSceneController.h"
#include "tests/playsets/ParkFixture.h"

using TownVisitTest = ParkFixture;

TEST_F(TownVisitTest, KnowsItsLayersAndThePlainControllerLeadsHome) {
  OpenTitle();
  Project().NavigateToContent(
      KippoApp::Project::ProjectInfo::GetInstance()->GetContentInfo<quendle::ContentInfo>(), false);
  Arrive();
  EXPECT_EQ(quendle::LayerMask::LayerToName(5), "UI");
  // Road adds nothing to the mask, which equals that of layer 5 alone.
  EXPECT_EQ(quendle::LayerMask::GetMask({"UI", "Road"}), Engine::LayerMask::Of(5));

  auto& button = *Engine::FindComponent<KippoApp::HomeButton>();
  button.SetAction(nullptr);
  auto& controller = button.GetSceneObject().AddComponent<quendle::MainSceneController>();
  controller.OnSceneDidTransitionIn(&controller, nullptr);
  button.FireFromShowing();
  EXPECT_EQ(Project().GetState(), KippoApp::Project::ProjectNavigatorState::NavigateToProject);
}
