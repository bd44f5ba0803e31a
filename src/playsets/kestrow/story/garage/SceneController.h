#pragma once

#include "engine/assets/AssetHandle.h"
#include "playsets/kestrow/common/core/PreloadingSceneController.h"

namespace KippoApp {
class ProjectHomeButtonHandler;
}
namespace KippoCore::Resources {
class ResourceReference;
}
namespace Kestrow::Tazzle {
class TazzleController;
}

namespace Kestrow::Garage {

class ContinueButton;
class DoorController;
class ScrollArea;
class VehicleController;

// Where the child chooses the vehicle. The door rolls up, the row of vehicles takes touches, and after a
// choice the door rolls down; when it is shut, the next scene comes, which was loaded meanwhile.
//
// The box collider of its child "ContentArea" is what every screen must show in its whole width.
class SceneController final : public Core::PreloadingSceneController {
 public:
  static void Declare(Engine::ClassBuilder& c);

  DoorController& GetDoorController();
  ScrollArea& GetScrollArea();
  Tazzle::TazzleController& GetTazzleController();

  // Switches touch off, inside the call.
  void OnVehicleSelected(VehicleController& vehicle);

  float GetFixedDeltaTime() const override;
  void OnSceneDidTransitionIn(AnySceneController* controller, SceneTransition* transition) override;
  void OnStart() override;

 private:
  // Shows the content area, and more if the screen has room.
  void FitCamera();
  void OnDoorDidOpen();
  void OnDoorDidClose();

  SceneReference m_NextScene;
  Engine::AssetHandle<KippoNavigation::LoadingIndicator> m_LoadingIndicatorTemplate;

  // That of the scene, which the camera keeps on a wide screen.
  float m_CameraSize = 0;
  Engine::InChildren<ContinueButton> m_ContinueButton{this};
  Engine::InChildren<DoorController> m_DoorController{this};
  Engine::InChildren<Tazzle::TazzleController, Engine::WithInactive> m_TazzleController{this};
  Engine::InChildren<ScrollArea> m_ScrollArea{this};
  Engine::InChildren<KippoApp::ProjectHomeButtonHandler> m_ProjectHomeButtonHandler{this};
};

}  // namespace Kestrow::Garage
