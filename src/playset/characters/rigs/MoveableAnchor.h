#pragma once

#include "engine/scene/Lookup.h"
#include "playset/characters/rigs/Docks.h"
#include "playset/characters/rigs/IAnchor.h"
#include "playset/core/motion/Moveable.h"

namespace KippoPlayset::Rigs {

// Keeps the moveable on its object where it was on a dock when the anchor was enabled. Each tracking is a
// share: of the gap that an update closes, and of the dock's turn and growth since then that it takes over.
class MoveableAnchor final : public Engine::Component, public virtual IAnchor {
 public:
  static void Declare(Engine::ClassBuilder& c);

  IDock* GetDock() const override { return m_Dock.Get(); }
  // Anything but a MoveableDock switches the anchor off.
  void SetDock(IDock* dock);
  Engine::Event<IAnchor&>& OnDidApplyAnchor() override { return m_OnDidApplyAnchor; }

  void ApplyAnchor();
  // From now on it keeps the place that it has.
  void ResetAnchor();

  void OnEnable() override;

 private:
  Engine::Ref<MoveableDock> m_Dock;
  Engine::OnSelf<Core::Moveable> m_Moveable{this};
  float m_PositionTracking = 1;
  float m_RotationTracking = 0;
  float m_ScaleTracking = 0;
  Engine::Event<IAnchor&> m_OnDidApplyAnchor;
  // As they were at the reset. The point is in the dock's space, the angles are in the scene.
  Engine::Vector2 m_AnchorPoint, m_AnchorScale{1, 1}, m_DockScale{1, 1};
  float m_AnchorRotation = 0, m_DockRotation = 0;
};

}  // namespace KippoPlayset::Rigs
