/*
 * Raises the bar into view, scrolls a ring of pages with a spring and keeps them wrapped around
 * the middle. UpdateMenuBar drives this each frame: height, scroll, pages, wrapping. Grabbing a
 * dispensed item enters it in m_HeldItems, whose finger movements shift m_ScrollTarget, and
 * m_Scroll then chases that target. The dispensers report through events wired in OnCreate, which
 * must therefore run before anything is dispensed.
 */
#include "playsets/quendle/menu/MenuBar.h"

#include "audio/AudioManager.h"
#include "engine/core/Random.h"
#include "playsets/quendle/audio/PlayVaried.h"

using namespace Engine;

namespace Quendle::MenuBar {

namespace {

constexpr float HidingDepth = 15;
// The x from which the dispensers fill.
constexpr float SweepStart = -7;
// A fling goes on as far as its speed would take it in so many frames.
constexpr float FlingFrames = 8;

}  // namespace

void MenuBar::Declare(ClassBuilder& c) {
  c.Field("MovementResponse", &MenuBar::m_MovementResponse);
  c.Field("AppearDelay", &MenuBar::m_AppearDelay);
  c.Field("StaggerDelay", &MenuBar::m_StaggerDelay);
  c.Field("Response", &MenuBar::m_Response);
  c.Field("Damping", &MenuBar::m_Damping);
  c.Field("WorldPageWidth", &MenuBar::m_WorldPageWidth);
  c.Field("AppearSound", &MenuBar::m_AppearSound);
  c.Field("PitchVariance", &MenuBar::m_PitchVariance);
  c.Field("DispenseSounds", &MenuBar::m_DispenseSounds);
  c.Field("RemovalSounds", &MenuBar::m_RemovalSounds);
  c.Field("ScrollingSounds", &MenuBar::m_ScrollingSounds);
  c.Field("ClickRate", &MenuBar::m_ClickRate);
}

std::vector<MenuBarItemDispenser*> MenuBar::GetDispensers() const {
  std::vector<MenuBarItemDispenser*> dispensers;
  for (MenuBarPage& page : m_Pages)
    for (MenuBarItemDispenser& dispenser : page.GetDispensers()) dispensers.push_back(&dispenser);
  return dispensers;
}

void MenuBar::OnCreate() {
  // The scene's height is read before the bar is sunk, because UpdateHeight later rises to it.
  m_RestingHeight = GetTransform().GetPosition().Y;
  SetHeight(m_RestingHeight - HidingDepth);
  for (MenuBarItemDispenser* dispenser : GetDispensers()) {
    dispenser->OnDispense.Add<&MenuBar::OnDispense>(*this);
    dispenser->OnRemove.Add<&MenuBar::OnRemove>(*this);
  }
  for (size_t i = 0; i < m_Pages.size(); ++i)
    m_Pages[i]->GetMoveable().SetLocalPosition({m_WorldPageWidth * static_cast<float>(i), 0});
}

void MenuBar::UpdateMenuBar() {
  if (m_IsAnimatingUp) UpdateHeight();
  // The scroll moves first, so that the dispensers measure a finger's lag against items already in
  // their place for this frame.
  UpdateScroll();
  for (MenuBarPage& page : m_Pages) page.UpdatePage();
  WrapPages();
}

// ---- Appearing ----

FrameTask MenuBar::Appear() {
  m_IsAppearing = true;
  co_await Seconds(m_AppearDelay);
  if (auto* audio = KippoAudio::AudioManager::GetInstance()) audio->Play(m_AppearSound.Get());
  // Target and scroll get the same value, so the spring has nothing to pull at. With three pages
  // 10 wide, a draw of 1 sets both to 10.
  m_ScrollTarget = m_WorldPageWidth * static_cast<float>(Random::Range(0, static_cast<int>(m_Pages.size())));
  SetScroll(m_ScrollTarget);
  m_IsAnimatingUp = true;
  // Meanwhile UpdateMenuBar lifts the bar and wraps the pages. The delays below depend on where
  // the dispensers stand after that.
  co_await Seconds(1);
  float longest = 0;
  for (MenuBarItemDispenser* dispenser : GetDispensers()) {
    // With a stagger of 0.05, a dispenser at x = 3 waits 10 * 0.05 = 0.5 seconds.
    const float delay = std::abs(dispenser->GetTransform().GetPosition().X - SweepStart) * m_StaggerDelay;
    StartTask(DispenseAfter(delay, dispenser));
    longest = std::max(longest, delay);
  }
  co_await Seconds(longest);
  m_IsAppearing = false;
}

FrameTask MenuBar::DispenseAfter(float delay, Ref<MenuBarItemDispenser> dispenser) {
  co_await Seconds(delay);
  dispenser->Dispense();
}

void MenuBar::SetHeight(float y) {
  const Vector3 position = GetTransform().GetPosition();
  GetTransform().SetPosition({position.X, y, position.Z});
}

void MenuBar::UpdateHeight() {
  const float y = GetTransform().GetPosition().Y;
  // Each frame covers a share of what is left: at 0.1, 15 below becomes 13.5, then 12.15. Once it
  // is within 0.001 the height is set exactly and the rise ends.
  m_IsAnimatingUp = std::abs(m_RestingHeight - y) >= 0.001f;
  SetHeight(m_IsAnimatingUp ? LerpUnclamped(y, m_RestingHeight, m_MovementResponse) : m_RestingHeight);
}

// ---- Scrolling ----

void MenuBar::UpdateScroll() {
  std::erase_if(m_HeldItems, [](const HeldItem& held) { return !held.Item; });
  // The target is rounded to a page only when no item is held. The page width must not be zero, as
  // it is the divisor.
  if (m_HeldItems.empty())
    m_ScrollTarget = m_WorldPageWidth * std::nearbyint(m_ScrollTarget / m_WorldPageWidth);
  // Each held item adds what its finger moved since the last step, so two fingers moving together
  // scroll twice as far.
  for (HeldItem& held : m_HeldItems) {
    const float x = held.Item->GetTouchPosition().X;
    m_ScrollTarget += x - std::exchange(held.TouchX, x);
  }
  // From rest at 0 with target 10, response 0.1 and damping 0.4, the velocity 1 moves the scroll
  // to 1. Then 0.6 + 0.9 = 1.5 moves it to 2.5.
  m_ScrollVelocity += (m_ScrollTarget - m_Scroll) * m_Response;
  SetScroll(m_Scroll + m_ScrollVelocity);
  m_ScrollVelocity *= 1 - m_Damping;
}

void MenuBar::SetScroll(float scroll) {
  // A bar at rest leaves its transforms, and all that is cached for them, alone.
  if (std::abs(scroll - m_Scroll) < VectorEpsilon) return;
  // The way is signed, so rocking to and fro cancels out. At a rate of 1, two steps of 0.6 make
  // 1.2 and one click, and the spare 0.2 is dropped.
  m_ClickAccumulator += scroll - std::exchange(m_Scroll, scroll);
  if (std::abs(m_ClickAccumulator) > m_ClickRate) {
    m_ClickAccumulator = 0;
    if (m_ScrollingSounds) m_ScrollingSounds->Play();
  }
  Moveable& container = m_MenuBarPageContainer->GetMoveable();
  container.SetLocalPosition({scroll, container.GetLocalPosition().Y});
}

void MenuBar::WrapPages() {
  // Three pages 10 wide make a length of 30. Scrolled by 10 they stand at 10, 20 and 30, and those
  // beyond 15 go back by 30, which gives 10, -10 and 0.
  const float length = m_WorldPageWidth * static_cast<float>(m_Pages.size());
  for (MenuBarPage& page : m_Pages) {
    Moveable& moveable = page.GetMoveable();
    const float x = GetTransform().PointFromScene(moveable.GetPosition()).X;
    // The slack keeps a page that rests right at the end from changing sides in every frame.
    if (std::abs(x) > length / 2 + 0.01f)
      moveable.SetLocalPosition(moveable.GetLocalPosition() - Vector2(Sign(x) * length, 0));
  }
}

// ---- Items ----

void MenuBar::OnDispense(MenuBarItemDispenser&, IMenuBarItem& item) {
  item.GetGrabbable()->OnGrab.Add<&MenuBar::OnGrab>(*this);
  item.GetGrabbable()->OnRelease.Add<&MenuBar::OnRelease>(*this);
  PlayAudioElement(m_DispenseSounds);
}

void MenuBar::OnRemove(MenuBarItemDispenser&, IMenuBarItem& item) {
  PlayAudioElement(m_RemovalSounds);
  item.GetGrabbable()->OnGrab.Remove<&MenuBar::OnGrab>(*this);
  item.GetGrabbable()->OnRelease.Remove<&MenuBar::OnRelease>(*this);
  // The finger still holds the item, and would go on scrolling the bar if the entry stayed.
  Forget(*item.GetGrabbable());
}

void MenuBar::OnGrab(Grabbable& item, Touch&) {
  // An item listed twice would add its finger's movement twice.
  Forget(item);
  m_HeldItems.push_back({&item, item.GetTouchPosition().X});
}

void MenuBar::OnRelease(Grabbable& item, Touch&) {
  // With pages 10 wide, a target of 3 and a velocity of 0.5 give 3 + 4 = 7, which UpdateScroll
  // rounds to 10. Without the fling it would fall back to 0.
  m_ScrollTarget += m_ScrollVelocity * FlingFrames;
  Forget(item);
}

void MenuBar::Forget(const Grabbable& item) {
  std::erase_if(m_HeldItems, [&](const HeldItem& held) { return held.Item == &item; });
}

void MenuBar::PlayAudioElement(const Sounds& sounds) const {
  Audio::PlayVaried(sounds.Get(), m_PitchVariance);
}

}  // namespace Quendle::MenuBar

ENGINE_CLASS(Quendle::MenuBar::MenuBar)
