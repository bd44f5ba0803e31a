/*
 * Keeps one copy of a template on show, stretches it under a finger and lets go of it once it is
 * pulled far enough. OnStart gathers the templates, Dispense clones one and announces it, and
 * UpdateDispenser scales it and tests the pull each frame. m_ActiveItem is set from Dispense until
 * PulledDispensableAway, and blocks another dispense for that time. The slot does not refill
 * itself: someone must call Dispense again after OnRemove.
 */
#include "playsets/quendle/menu/MenuBarItemDispenser.h"

#include "engine/core/Random.h"

using namespace Engine;

namespace Quendle::MenuBar {

namespace {

constexpr int MaxChecks = 20;
// An item that is pulled away rides so much higher, to be seen above the finger.
constexpr float Lift = 0.2f;
// Pushed down, an item gives way only by this share.
constexpr float SquashShare = 0.2f;
constexpr Vector2 TapImpulse{-0.04f, 0.04f};

SceneObject& ObjectOf(IMenuBarItem& item) { return As<Component>(item)->GetSceneObject(); }

}  // namespace

void MenuBarItemDispenser::Declare(ClassBuilder& c) {
  c.Field("MenuItemContainer", &MenuBarItemDispenser::m_MenuItemContainer);
  c.Field("ItemHeightOffset", &MenuBarItemDispenser::m_ItemHeightOffset);
  c.Field("BackgroundTile", &MenuBarItemDispenser::m_BackgroundTile);
  c.Field("BGOffset", &MenuBarItemDispenser::m_BGOffset);
  c.Field("SquooshResponse", &MenuBarItemDispenser::m_SquooshResponse);
  c.Field("GrowResponse", &MenuBarItemDispenser::m_GrowResponse);
  c.Field("Grabbable", &MenuBarItemDispenser::m_Grabbable);
  c.Field("PullDistanceX", &MenuBarItemDispenser::m_PullDistanceX);
  c.Field("PullDistanceY", &MenuBarItemDispenser::m_PullDistanceY);
  c.Field("VelocityThreshold", &MenuBarItemDispenser::m_VelocityThreshold);
  c.Field("BlockSoundPlayer", &MenuBarItemDispenser::m_BlockSoundPlayer);
}

void MenuBarItemDispenser::OnEnable() {
  Subscribe<&Grabbable::OnGrab, &MenuBarItemDispenser::GrabbedDispenser>(m_Grabbable);
  Subscribe<&Grabbable::OnRelease, &MenuBarItemDispenser::ReleasedDispenser>(m_Grabbable);
}

void MenuBarItemDispenser::OnStart() {
  // Templates that the scene has already switched off are found as well. They stay off, and only
  // their copies are switched on.
  for (auto* item : m_MenuItemContainer->GetComponentsInChildren<IMenuBarItem>(WithInactive)) {
    ObjectOf(*item).SetActive(false);
    m_SpawnableItems.push_back(item);
  }
  m_SpawnIndex = static_cast<size_t>(Random::Range(0, static_cast<int>(m_SpawnableItems.size())));
  if (!m_BackgroundTile) return;
  SceneObject& tile = Clone(*m_BackgroundTile, &GetSceneObject());
  tile.SetName("Tile Background");
  tile.GetTransform().SetLocalPosition({m_BGOffset, Layer::MinimumThickness});
}

IMenuBarItem* MenuBarItemDispenser::ChooseTemplate() {
  if (m_SpawnableItems.empty()) return nullptr;
  // Goes round the templates from m_SpawnIndex. Each question counts as a check on its template,
  // so with two templates either is asked up to ten times and may come due on the way.
  for (int check = 1;; ++check) {
    IMenuBarItem& candidate = *m_SpawnableItems[m_SpawnIndex];
    const bool isValid = candidate.GetMenuBarItem().IsValid(m_SpawnCount);
    // Leaves before the index moves on, so the next call begins with this same template.
    if (!isValid && check == MaxChecks) return nullptr;
    m_SpawnIndex = (m_SpawnIndex + 1) % m_SpawnableItems.size();
    if (isValid) return &candidate;
  }
}

void MenuBarItemDispenser::Dispense() {
  // No template is asked while an item is in place, since the question alone would use up one of
  // its checks.
  IMenuBarItem* original = m_ActiveItem ? nullptr : ChooseTemplate();
  if (!original) return;
  SceneObject& object = Clone(ObjectOf(*original), &GetSceneObject());
  object.SetActive(true);
  m_Layer->Add(object.GetOrAddComponent<Layer>());
  IMenuBarItem& item = Require<IMenuBarItem>(object);
  m_ActiveItem = &item;

  if (auto* block = As<Block>(item)) block->MatchStartingScale();
  Components::Scalable& scalable = *item.GetViewController().GetScalable();
  // The resting scale must be read after MatchStartingScale and before the scale is set to 0, from
  // which UpdateScale lets the item grow.
  m_MaxScale = scalable.GetCurrent().X;
  scalable.SetScale(0);
  Transform& transform = object.GetTransform();
  transform.SetLocalPosition(
      {item.GetCenterOffset() + Vector2(0, m_ItemHeightOffset), transform.GetLocalPosition().Z});

  item.GetGrabbable()->OnGrab.Add<&MenuBarItemDispenser::OnGrabItem>(*this);
  item.GetGrabbable()->OnRelease.Add<&MenuBarItemDispenser::OnReleaseItem>(*this);
  OnDispense.Raise(*this, item);
  item.GetMenuBarItem().AddedToMenuBar();
  // Raised last, so ChooseTemplate sees only earlier items: an UnlockCount of 3 first allows the
  // fourth.
  ++m_SpawnCount;
}

void MenuBarItemDispenser::UpdateDispenser() {
  if (!m_ActiveItem) return;
  // Scaling comes before the range check, which may empty m_ActiveItem.
  UpdateScale();
  if (m_ActiveItem->GetGrabbable()->IsGrabbed()) CheckRange();
}

Vector2 MenuBarItemDispenser::GetDeltaTouch() const {
  // Reads m_ActiveItem unchecked, so an item must be in place. UpdateDispenser sees to that.
  const Grabbable& item = *m_ActiveItem->GetGrabbable();
  return GetTransform()
      .DirectionToScene(item.GetTouchPosition() - item.GetPosition() - item.GetGrabOffset())
      .XY();
}

void MenuBarItemDispenser::UpdateScale() {
  Components::Scalable& scalable = *m_ActiveItem->GetViewController().GetScalable();
  if (m_ActiveItem->GetGrabbable()->IsGrabbed()) {
    // Width times height stays m_MaxScale squared. With a scale of 1 and a response of 0.5, a
    // finger 0.2 up gives height 1.1 and width about 0.91. A finger 1 down gives 1 - 0.5 * 0.2 =
    // 0.9 and about 1.11.
    const float stretch = GetDeltaTouch().Y * m_SquooshResponse;
    // However far down the finger is, the item neither vanishes nor turns over.
    const float height =
        std::max(m_MaxScale + (stretch < 0 ? stretch * SquashShare : stretch), m_MaxScale / 2);
    scalable.SetTarget({m_MaxScale * m_MaxScale / height, height});
    scalable.UpdateScalable({.Response = 1, .Damping = 1});
  } else {
    // This serves both a new item growing from 0 and a released one springing back.
    scalable.SetTarget(GetTransform().DirectionToScene({m_MaxScale, m_MaxScale}).XY());
    scalable.UpdateScalable({m_GrowResponse, scalable.GetDefaultFeel().Damping});
  }
}

void MenuBarItemDispenser::CheckRange() {
  const Vector2 delta = GetDeltaTouch();
  const float speed = m_ActiveItem->GetViewController().GetMoveable()->GetVelocity().X;
  // With the default limits, a lag of 3.5 sideways keeps the item if it moves that way at 0.1, and
  // frees it at 0.01. Upwards, more than 0.3 frees it at any speed, and downwards nothing does.
  const bool isFollowing = Sign(speed) == Sign(delta.X) && std::abs(speed) >= m_VelocityThreshold;
  if ((std::abs(delta.X) > m_PullDistanceX && !isFollowing) || delta.Y > m_PullDistanceY)
    PulledDispensableAway();
}

void MenuBarItemDispenser::PulledDispensableAway() {
  // The slot is emptied before the events go out, so a listener already finds it free to dispense
  // again.
  IMenuBarItem& item = *std::exchange(m_ActiveItem, nullptr);
  Grabbable& grabbable = *item.GetGrabbable();
  grabbable.OnGrab.Remove<&MenuBarItemDispenser::OnGrabItem>(*this);
  grabbable.OnRelease.Remove<&MenuBarItemDispenser::OnReleaseItem>(*this);
  // The item sits at the touch less the grab offset, so a smaller Y in the offset puts it higher.
  grabbable.SetGrabOffset(grabbable.GetGrabOffset() - Vector2(0, Lift));
  OnRemove.Raise(*this, item);
  item.GetMenuBarItem().RemovedFromMenuBar();
}

void MenuBarItemDispenser::OnReleaseItem(Grabbable&, Touch& touch) {
  OnRelease.Raise(touch);
  if (!touch.IsTap()) return;
  // Narrower and taller by 0.04, after which UpdateScale brings it back to rest.
  m_ActiveItem->GetViewController().GetScalable()->AddImpulse(TapImpulse);
  if (auto* block = As<Block>(m_ActiveItem); block && m_BlockSoundPlayer)
    m_BlockSoundPlayer->PlayTapSound(*block);
}

void MenuBarItemDispenser::GrabbedDispenser(Grabbable& grabbable, Touch& touch) {
  if (!m_ActiveItem || m_ActiveItem->GetGrabbable()->IsGrabbed()) return;
  // Kept apart from m_ActiveItem, because the item may be pulled away before this finger lifts and
  // must still get its release.
  m_GrabbedItem = m_ActiveItem;
  m_GrabbedItem->GetGrabbable()->Grab(grabbable.GetCamera(), touch);
}

void MenuBarItemDispenser::ReleasedDispenser(Grabbable&, Touch& touch) {
  // The exchange clears the reference, so one grab passes on one release at most.
  if (const Ref<IMenuBarItem> item = std::exchange(m_GrabbedItem, nullptr))
    item->GetGrabbable()->Release(touch);
}

}  // namespace Quendle::MenuBar

ENGINE_CLASS(Quendle::MenuBar::MenuBarItemDispenser)
