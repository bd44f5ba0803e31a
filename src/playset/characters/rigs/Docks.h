#pragma once

#include "engine/scene/Component.h"
#include "playset/characters/rigs/IDock.h"

namespace KippoPlayset::Rigs {

// Base of the docks that are nothing but their object's transform. A driver updates them.
class TransformDock : public Engine::Component, public virtual IDock {
 public:
  void UpdateDock() override { m_OnDidUpdate.Raise(*this); }
  Engine::Transform& GetDockTransform() const override { return GetTransform(); }
  Engine::Event<IDock&>& OnDidUpdate() override { return m_OnDidUpdate; }

 private:
  Engine::Event<IDock&> m_OnDidUpdate;
};

// What a MoveableAnchor follows.
class MoveableDock final : public TransformDock {};
// What AlignWithDock and ScaleWithDock follow. A PartAnchor follows either.
class PartDock final : public TransformDock {};

}  // namespace KippoPlayset::Rigs
