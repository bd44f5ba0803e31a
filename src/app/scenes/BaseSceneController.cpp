/*
 * Carries what the app's scenes share: frame rate, back key, touch registration, navigation and
 * master volume. The touch setters store a new value and, if it differs, call
 * SyncWithTouchDispatcher, which turns the settings and the enabled state into a registration or
 * its removal. The short NavigateToScene copies the templates and passes them to the long one,
 * which asks the SceneNavigator.
 */
#include "app/scenes/BaseSceneController.h"

#include "app/buttons/BackButtonController.h"
#include "audio/AudioManager.h"
#include "engine/frame/Clock.h"
#include "navigation/SceneNavigator.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using namespace KippoNavigation;
using KippoAudio::AudioManager;
using KippoTouch::TouchDispatcher;

namespace KippoApp {
namespace {

bool CanNavigateToScene(const BaseSceneController::SceneReference& scene) {
  const SceneNavigator* navigator = SceneNavigator::GetInstance();
  return navigator && navigator->CanNavigateToScene(scene);
}

// An unset template gives null, which stands for no transition or no indicator.
template <class T>
T* CopyOf(const AssetHandle<T>& source) {
  return source ? &Clone(*source) : nullptr;
}

}  // namespace

void BaseSceneController::Declare(ClassBuilder& c) {
  c.Field("TargetFrameRate", &BaseSceneController::TargetFrameRate);
  c.Field("ReceiveTouches", &BaseSceneController::m_ReceiveTouches);
  c.Field("PassTouchesThrough", &BaseSceneController::m_PassTouchesThrough);
  c.Field("TouchPriority", &BaseSceneController::m_TouchPriority);
  c.Field("NextScene", &BaseSceneController::NextScene);
  c.Field("NextSceneName", &BaseSceneController::NextSceneName);
  c.Field("ShouldPreloadNextScene", &BaseSceneController::ShouldPreloadNextScene);
  c.Field("CustomLoader", &BaseSceneController::m_CustomLoader);
  c.Field("CustomTransition", &BaseSceneController::m_CustomTransition);
}

void BaseSceneController::OnCreate() {
  SceneController::OnCreate();
  Time::SetTargetFrameRate(TargetFrameRate);
  if (auto* backButton = BackButtonController::GetInstance()) backButton->SetShouldEnable(true);
}

void BaseSceneController::OnWillBeDestroyed() {
  // Done while the controller is still whole, before the base class begins its own clean-up.
  RemoveFromTouchDispatcher();
  SceneController::OnWillBeDestroyed();
}

// ---- Touches ----

void BaseSceneController::OnEnable() {
  if (m_ReceiveTouches) SyncWithTouchDispatcher();
}

void BaseSceneController::SetReceiveTouches(bool receiveTouches) {
  // The exchange stores the new value first, because SyncWithTouchDispatcher reads the member.
  // Setting the same value again leaves the registration alone.
  if (std::exchange(m_ReceiveTouches, receiveTouches) != receiveTouches) SyncWithTouchDispatcher();
}

void BaseSceneController::SetPassTouchesThrough(bool passTouchesThrough) {
  if (std::exchange(m_PassTouchesThrough, passTouchesThrough) != passTouchesThrough)
    SyncWithTouchDispatcher();
}

void BaseSceneController::SetTouchPriority(int priority) {
  if (std::exchange(m_TouchPriority, priority) != priority) SyncWithTouchDispatcher();
}

// Safe to call in any state: a setting changed while the scene is disabled is only stored, and
// takes effect when OnEnable comes here again.
void BaseSceneController::SyncWithTouchDispatcher() {
  // A scene that waits, switched off, must not take the touches of the one on screen.
  if (!m_ReceiveTouches || !IsActiveAndEnabled()) return RemoveFromTouchDispatcher();
  // The last argument says whether touches are kept from what lies below, hence the negation.
  RegisterWith(TouchDispatcher::GetInstance(), m_TouchPriority, !m_PassTouchesThrough);
}

void BaseSceneController::RemoveFromTouchDispatcher() { UnregisterFrom(TouchDispatcher::GetInstance()); }

// ---- The next scene ----

SceneObject* BaseSceneController::GetCustomLoader() const {
  return m_CustomLoader ? &m_CustomLoader->GetSceneObject() : nullptr;
}

void BaseSceneController::SetCustomLoader(SceneObject* source) {
  // An object without a LoadingIndicator clears the loader, just as null does.
  m_CustomLoader = source ? source->GetComponent<LoadingIndicator>() : nullptr;
}

SceneObject* BaseSceneController::GetCustomTransition() const {
  return m_CustomTransition ? &m_CustomTransition->GetSceneObject() : nullptr;
}

void BaseSceneController::SetCustomTransition(SceneObject* source) {
  m_CustomTransition = source ? source->GetComponent<SceneTransition>() : nullptr;
}

void BaseSceneController::PreloadNextScene() {
  if (!ShouldPreloadNextScene) return;
  // This only loads the scene; going there still takes a call to NavigateToScene.
  if (SceneNavigator* navigator = SceneNavigator::GetInstance()) navigator->LoadScene(NextScene);
}

bool BaseSceneController::NavigateToScene(const SceneReference& scene) {
  // Asked before anything is cloned, so that a refusal here leaves no unused copies in the scene.
  if (!CanNavigateToScene(scene)) return false;
  // The way out and the way in each get a copy of their own, since both come from the same
  // template.
  SceneTransition* transitionOut = CopyOf(m_CustomTransition);
  SceneTransition* transitionIn = CopyOf(m_CustomTransition);
  return NavigateToScene(scene, transitionOut, transitionIn, CopyOf(m_CustomLoader), true);
}

bool BaseSceneController::NavigateToScene(const SceneReference& scene, SceneTransition* transitionOut,
                                          SceneTransition* transitionIn, LoadingIndicator* progressIndicator,
                                          bool unloadCurrentScene) {
  SceneNavigator* navigator = SceneNavigator::GetInstance();
  // Without a navigator the answer is false, as when the navigator itself refuses.
  return navigator && navigator->TryNavigateToScene(scene, transitionOut, transitionIn, progressIndicator,
                                                    unloadCurrentScene, true);
}

// ---- Sound ----

void BaseSceneController::FadeMasterVolumeIn(float duration) {
  // Starts at 0 whatever the volume is now, so sounds already playing drop to silence first.
  if (AudioManager* manager = AudioManager::GetInstance()) manager->FadeVolume(0, 1, duration);
}

void BaseSceneController::FadeMasterVolumeOut(float duration) {
  // The -1 stands in for a start volume: the fade begins at the present one.
  if (AudioManager* manager = AudioManager::GetInstance()) manager->FadeVolume(-1, 0, duration);
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::BaseSceneController)
