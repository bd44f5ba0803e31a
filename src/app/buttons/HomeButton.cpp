#include "app/buttons/HomeButton.h"

#include <stdexcept>

#include "audio/AudioManager.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "project/ProjectInfo.h"
#include "touch/TouchAreaObserver.h"
#include "utils/motion/BounceScaleBehaviour.h"

using namespace Engine;
using KippoLayout::Artboard;
using KippoTouch::TouchArea;
using KippoTouch::TouchAreaObserver;
using KippoUtils::BounceScaleBehaviour;

namespace KippoApp {
namespace {

constexpr float ArmedSeconds = 3;
// What is left of its size after each frame of hiding.
constexpr float HidingFactor = 0.6f;

template <class T>
T& Need(T* part, std::string_view name) {
  if (!part) throw std::logic_error(Format("The home button has no {0}.", name));
  return *part;
}

KippoAudio::AudioPlayerRef Play(const AssetHandle<AudioClip>& sound) {
  auto* manager = sound ? KippoAudio::AudioManager::GetInstance() : nullptr;
  return manager ? manager->Play(sound.Get()) : nullptr;
}

}  // namespace

void HomeButton::Declare(ClassBuilder& c) {
  c.Field("StartHidden", &HomeButton::m_StartHidden);
  c.Field("AutoShow", &HomeButton::m_AutoShow);
  c.Field("AutoShowDelay", &HomeButton::m_AutoShowDelay);
  c.Field("EnableByProjectType", &HomeButton::m_EnableByProjectType);
  c.Field("EnableInCompositeProject", &HomeButton::m_EnableInCompositeProject);
  c.Field("EnableInStandaloneProject", &HomeButton::m_EnableInStandaloneProject);
  c.Field("SkipArmedPhase", &HomeButton::m_SkipArmedPhase);
  c.Field("SpazzGuardDuration", &HomeButton::m_SpazzGuardDuration);
  c.Field("ArmedDuration", &HomeButton::m_ArmedDuration);
  c.Field("ArmSound", &HomeButton::m_ArmSound);
  c.Field("FireSound", &HomeButton::m_FireSound);
}

void HomeButton::SetAction(Event<>::Listener action) {
  m_Action.Clear();
  if (action) m_Action.Add(std::move(action));
}

bool HomeButton::CanDisplayInCurrentProject() const {
  if (!m_EnableByProjectType) return true;
  const Project::ProjectInfo* project = Project::ProjectInfo::GetInstance();
  return project && project->IsCompositeProject() ? m_EnableInCompositeProject : m_EnableInStandaloneProject;
}

void HomeButton::OnCreate() {
  if (!CanDisplayInCurrentProject()) return HideImmediate();
  Require<TouchAreaObserver, SearchIn::Children, WithInactive>(*this).SetTouchUpDelegate(
      TouchAreaObserver::Delegate::Method<&HomeButton::OnTouchUp>(*this));
  GetDismissArea().SetEnabled(false);
  if (m_StartHidden) HideImmediate();
}

void HomeButton::OnStart() {
  if (m_StartHidden && m_AutoShow) ShowAfterDelay(m_AutoShowDelay);
}

void HomeButton::OnFrame() {
  if (m_State == States::Armed && GetArmedTime() > ArmedSeconds) Disarm();
  if (m_State == States::Hiding) {
    Transform& home = GetHome().GetTransform();
    home.SetLocalScale(home.GetLocalScale() * HidingFactor);
  }
}

// ---- Showing and hiding ----

void HomeButton::Show() {
  if ((m_State != States::Hidden && m_State != States::Armed) || !CanDisplayInCurrentProject()) return;
  m_TouchArea->SetEnabled(true);
  GetDismissArea().SetEnabled(false);
  ShowPicture(&GetHome());
  BounceScaleBehaviour& bounce = Require<BounceScaleBehaviour>(GetHome());
  const float amplitude = bounce.GetAmplitudeInPercent();
  // It grows out of nothing.
  if (m_State == States::Hidden) bounce.SetAmplitudeInPercent(100);
  bounce.Trigger();
  bounce.SetAmplitudeInPercent(amplitude);
  m_State = States::Showing;
}

void HomeButton::ShowAfterDelay(float delay) {
  if (CanDisplayInCurrentProject()) StartTask(ShowWhenDue(delay));
}

FrameTask HomeButton::ShowWhenDue(float delay) {
  for (float elapsed = 0; m_State == States::Hidden;) {
    elapsed += Time::GetFrameStep();
    if (elapsed > delay) Show();
    co_await NextFrame();
  }
}

void HomeButton::Hide() {
  if (m_State == States::Hidden || m_State == States::Hiding) return;
  m_TouchArea->SetEnabled(true);
  GetDismissArea().SetEnabled(false);
  ShowPicture(&GetHome());
  BounceScaleBehaviour& bounce = Require<BounceScaleBehaviour>(GetHome());
  // Or it would take the shrunken size for the true one.
  bounce.Init();
  bounce.SetEnabled(false);
  m_State = States::Hiding;
}

void HomeButton::HideImmediate() {
  ShowPicture(nullptr);
  m_TouchArea->SetEnabled(false);
  if (m_DismissArea) m_DismissArea->SetEnabled(false);
  m_State = States::Hidden;
}

void HomeButton::ShowPicture(const SceneObject* picture) {
  for (SceneObject* object : {&GetHome(), &GetConfirm()}) object->SetActive(object == picture);
}

// ---- Two taps ----

void HomeButton::OnTouchUp(TouchArea&, KippoTouch::Touch& touch) {
  if (!touch.IsTap()) return;
  if (m_State == States::Armed)
    Fire();
  else if (m_State == States::Showing && m_SkipArmedPhase)
    FireFromShowing();
  else
    Arm();
}

void HomeButton::Arm() {
  if (m_State != States::Showing) return;
  GetDismissArea().SetEnabled(true);
  ShowPicture(&GetConfirm());
  Require<BounceScaleBehaviour>(GetConfirm()).Trigger();
  Play(m_ArmSound);
  m_ArmedTimestamp = Time::GetTime();
  m_State = States::Armed;
}

void HomeButton::Disarm() {
  if (m_State != States::Armed) return;
  GetDismissArea().SetEnabled(false);
  ShowPicture(&GetHome());
  Require<BounceScaleBehaviour>(GetHome()).Trigger();
  m_State = States::Showing;
}

void HomeButton::Fire() {
  if (m_State != States::Armed) return;
  if (GetArmedTime() < m_SpazzGuardDuration) return Disarm();
  FireWith(GetConfirm());
}

void HomeButton::FireFromShowing() { FireWith(GetHome()); }

void HomeButton::FireWith(SceneObject& picture) {
  m_TouchArea->SetEnabled(false);
  GetDismissArea().SetEnabled(false);
  Require<BounceScaleBehaviour>(picture).Trigger();
  if (const KippoAudio::AudioPlayerRef player = Play(m_FireSound)) player->GetSource().SetOutlivesScene(true);
  m_State = States::Fired;
  if (m_Action.IsEmpty()) Log::Warning(this, "HomeButton fired with no Action assigned");
  m_Action.Raise();
}

float HomeButton::GetArmedTime() const { return Time::GetTime() - m_ArmedTimestamp; }

// ---- Parts ----

Artboard& HomeButton::GetArtboard() {
  if (!m_Artboard) m_Artboard = &Require<Artboard>(Need(GetSceneObject().FindChild("Artboard"), "Artboard"));
  return *m_Artboard;
}

SceneObject& HomeButton::GetPicture(Ref<SceneObject>& picture, std::string_view path) {
  if (!picture) picture = GetArtboard().GetSceneObject().FindChild(path);
  return Need(picture.Get(), path);
}

TouchArea& HomeButton::GetDismissArea() {
  if (m_DismissArea) return *m_DismissArea;
  // The button's own area is found before there is a second one.
  const int priority = m_TouchArea->GetPriority() - 1;
  SceneObject& object = GetArtboard().GetCamera().GetSceneObject();
  m_DismissArea = &object.AddComponent<TouchArea>();
  m_DismissArea->SetTouchAnywhere(true);
  m_DismissArea->SetPassTouchesThrough(true);
  m_DismissArea->SetPriority(priority);
  object.AddComponent<TouchAreaObserver>().SetTouchDownDelegate(
      TouchAreaObserver::Delegate::Method<&HomeButton::OnTouchDismissArea>(*this));
  return *m_DismissArea;
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::HomeButton)
