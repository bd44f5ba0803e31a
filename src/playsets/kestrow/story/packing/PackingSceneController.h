#pragma once

#include "playsets/kestrow/common/core/SceneController.h"
#include "playsets/kestrow/story/tazzle/TazzleController.h"

namespace KippoApp {
class ProjectHomeButtonHandler;
}

namespace Kestrow::Packing {

class Clothesline;
class PackingExitButton;
class Suitcase;
class SuitcaseLid;

// Where the child packs the suitcase. The scene ends when the lid is shut, when the button is tapped, or when
// something is packed and nothing has happened for a while. Until then Tazzle's eyes tell what to touch.
class PackingSceneController final : public Core::SceneController {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // A weak reference, set from its creation on. Null when there is none.
  static PackingSceneController* GetCurrent();
  // The child is busy: the idle time of the current one starts anew.
  static void KeepAlive();

  PackingExitButton& GetContinueButton();
  void ShowHomeButton();

  bool IsNavigating() const { return m_IsNavigating; }
  // The lid shuts, Tazzle is glad and leaves, and the next scene comes. False when that has begun already.
  bool Navigate();

  bool IsTazzleIn();
  // Only while it is idle, and without forceRefocus only while it looks at nothing.
  void TazzleLookAt(Engine::Transform& target, bool forceRefocus);
  void TazzleStopLookingAt(Engine::Transform& target);

  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnStart() override;
  void OnFrame() override;

 private:
  // Null asks whether it looks at nothing.
  bool IsTazzleLookingAt(const Engine::Transform* target);
  void MoveIdleGaze();
  void OnTazzleGone();

  SceneReference m_NextScene;
  // With so many items packed, so many idle seconds end the scene.
  int m_MinimumItemsForAutoExit = 1;
  float m_AutoExitTime = 3;

  Engine::InChildren<Suitcase> m_Suitcase{this};
  Engine::InChildren<SuitcaseLid> m_SuitcaseLid{this};
  Engine::InChildren<Clothesline> m_Clothesline{this};
  Engine::InChildren<Tazzle::TazzleController> m_Tazzle{this};
  Engine::InChildren<PackingExitButton> m_ContinueButton{this};
  Engine::InChildren<KippoApp::ProjectHomeButtonHandler> m_ProjectHomeButtonHandler{this};

  float m_LastActivityTime = 0, m_LastIdleAnimationTime = 0;
  bool m_IsNavigating = false;
};

}  // namespace Kestrow::Packing
