/*
 * Travels to the terminal and home again, checking when layers may register, how layer names turn
 * into numbers, and that pressing home twice does no harm.
 */
#include "app/buttons/HomeButton.h"
#include "depth/Layer.h"
#include "playsets/vimmel/ContentInfo.h"
#include "playsets/vimmel/LayerMask.h"
#include "playsets/vimmel/MainSceneController.h"
#include "tests/playsets/ParkFixture.h"

namespace Vimmel {
namespace {

using TerminalVisitTest = ParkFixture;

TEST_F(TerminalVisitTest, LayersRegisterOnlyOnceItIsShownAndASecondPressOfHomeIsDropped) {
  using KippoUtils::Depth::Layer;
  OpenTitle();
  Project().NavigateToContent(KippoApp::Project::ProjectInfo::GetInstance()->GetContentInfo<ContentInfo>(),
                              false);
  // Waits for registration to be switched off on the way, so that the check after Arrive proves it
  // was switched on again.
  RunUntil(Layer::IsLayerRegistrationDisabled);
  Arrive();
  EXPECT_FALSE(Layer::IsLayerRegistrationDisabled());
  EXPECT_EQ(LayerMask::NameToLayer("UI"), 5);
  EXPECT_EQ(LayerMask::NameToLayer("Road"), -1);

  auto& button = *Engine::FindComponent<KippoApp::HomeButton>();
  button.SetAction(nullptr);
  auto& controller = button.GetSceneObject().AddComponent<MainSceneController>();
  controller.OnSceneDidTransitionIn(&controller, nullptr);
  button.FireFromShowing();
  EXPECT_EQ(Project().GetState(), KippoApp::Project::ProjectNavigatorState::NavigateToProject);
  // The first press has already started the journey home, and this one comes in the middle of it.
  EXPECT_NO_THROW(controller.OnHomeButtonClick());
  Arrive();
  EXPECT_FALSE(Layer::IsLayerRegistrationDisabled());
}

}  // namespace
}  // namespace Vimmel
