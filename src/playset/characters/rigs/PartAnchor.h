#pragma once

#include "engine/scene/Lookup.h"
#include "playset/characters/rigs/IAnchor.h"
#include "playset/core/motion/IMoveable.h"

namespace KippoPlayset::Rigs {

// Keeps the moveable on its object exactly where it was on a dock when the anchor was enabled. It neither
// turns nor scales it.
class PartAnchor final : public Engine::Component, public virtual IAnchor, public virtual Core::IMoveable {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Core::Moveable* GetMoveable() const override { return m_Moveable.Get(); }
  IDock* GetDock() const override { return m_Dock.Get(); }
  void SetDock(IDock* dock);
  Engine::Event<IAnchor&>& OnDidApplyAnchor() override { return m_OnDidApplyAnchor; }

  void ApplyAnchor();
  void RefreshAnchorPoint();

  void OnEnable() override;

 private:
  Engine::Ref<IDock> m_Dock;
  Engine::OnSelf<Core::Moveable> m_Moveable{this};
  Engine::Event<IAnchor&> m_OnDidApplyAnchor;
  // In the dock's space.
  Engine::Vector2 m_AnchorPoint;
};

}  // namespace KippoPlayset::Rigs
