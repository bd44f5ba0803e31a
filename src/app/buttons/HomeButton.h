#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/core/Event.h"
#include "engine/scene/Lookup.h"
#include "engine/sound/AudioClip.h"
#include "layout/Artboard.h"
#include "touch/TouchArea.h"

namespace KippoApp {

// Leads a child out of a playset, but not by a stray touch: the first tap only arms it, and it shows another
// picture. A second tap fires it. It is disarmed by a second tap that comes too soon, by three seconds
// without one, and by a touch anywhere else, which still reaches the scene.
//
// Put templates/home-button.yaml into the scene. The scene's controller, or a ProjectHomeButtonHandler, says
// what it does. The button needs a child "Artboard" with the pictures "Meshes/Home" and "Meshes/Confirm"
// below it, each with a BounceScaleBehaviour, and a touch area with its observer that does not pass touches
// through.
class HomeButton final : public Engine::Component {
 public:
  enum class States { Showing = 0, Hiding = 1, Hidden = 2, Armed = 3, Fired = 4 };

  static void Declare(Engine::ClassBuilder& c);

  // What firing does. Add to it, or replace all of it with SetAction.
  Engine::Event<>& GetAction() { return m_Action; }
  void SetAction(Engine::Event<>::Listener action);

  States GetState() const { return m_State; }
  void SetState(States state) { m_State = state; }
  // Game time.
  float GetArmedTimestamp() const { return m_ArmedTimestamp; }
  void SetArmedTimestamp(float time) { m_ArmedTimestamp = time; }
  // Both count when the button is created.
  void SetStartHidden(bool startHidden) { m_StartHidden = startHidden; }
  void SetAutoShow(bool autoShow) { m_AutoShow = autoShow; }

  // A button may be meant only for an app with one playset, or with several. Elsewhere it stays hidden.
  bool CanDisplayInCurrentProject() const;

  // Only for a button that is hidden or armed.
  void Show();
  // Shows it when it has stayed hidden for so many seconds.
  void ShowAfterDelay(float delay);
  // It shrinks away. It cannot be shown again before HideImmediate.
  void Hide();
  void HideImmediate();

  // What taps do. A button that has fired takes no more of them.
  void Arm();
  void Disarm();
  void Fire();
  void FireFromShowing();
  void OnTouchUp(KippoTouch::TouchArea& touchArea, KippoTouch::Touch& touch);
  void OnTouchDismissArea(KippoTouch::TouchArea&, KippoTouch::Touch&) { Disarm(); }

  void OnCreate() override;
  void OnStart() override;
  void OnFrame() override;

 private:
  Engine::FrameTask ShowWhenDue(float delay);
  void FireWith(Engine::SceneObject& picture);
  // Null shows neither.
  void ShowPicture(const Engine::SceneObject* picture);
  float GetArmedTime() const;

  // They throw when the part is missing.
  KippoLayout::Artboard& GetArtboard();
  Engine::SceneObject& GetHome() { return GetPicture(m_Home, "Meshes/Home"); }
  Engine::SceneObject& GetConfirm() { return GetPicture(m_Confirm, "Meshes/Confirm"); }
  Engine::SceneObject& GetPicture(Engine::Ref<Engine::SceneObject>& picture, std::string_view path);
  // The whole screen, just below the button. Made on first use.
  KippoTouch::TouchArea& GetDismissArea();

  bool m_StartHidden = false;
  bool m_AutoShow = false;
  float m_AutoShowDelay = 0;
  bool m_EnableByProjectType = false;
  bool m_EnableInCompositeProject = false, m_EnableInStandaloneProject = false;
  // One tap is enough.
  bool m_SkipArmedPhase = false;
  // The least time between the two taps, in seconds.
  float m_SpazzGuardDuration = 0.2f;
  // Has no effect: the time for the second tap is the same in every playset.
  float m_ArmedDuration = 0;
  Engine::AssetHandle<Engine::AudioClip> m_ArmSound, m_FireSound;

  Engine::Event<> m_Action;
  States m_State = States::Showing;
  float m_ArmedTimestamp = 0;
  Engine::Ref<KippoLayout::Artboard> m_Artboard;
  Engine::Ref<Engine::SceneObject> m_Home, m_Confirm;
  Engine::InChildren<KippoTouch::TouchArea, Engine::WithInactive> m_TouchArea{this};
  Engine::Ref<KippoTouch::TouchArea> m_DismissArea;
};

}  // namespace KippoApp
