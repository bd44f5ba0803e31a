#pragma once

#include "playset/characters/rigs/Docks.h"

namespace KippoPlayset::Rigs {

// Base of those that copy something of a PartDock's transform whenever it is updated.
class DockFollower : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void SetDock(PartDock* dock);
  void OnEnable() override;

 private:
  virtual void Follow(IDock& dock) = 0;

  Engine::Ref<PartDock> m_Dock;
};

// Turns as its dock does.
class AlignWithDock final : public DockFollower {
  void Follow(IDock& dock) override { GetTransform().SetRotation(dock.GetDockTransform().GetRotation()); }
};

// Has the local scale of its dock.
class ScaleWithDock final : public DockFollower {
  void Follow(IDock& dock) override { GetTransform().SetLocalScale(dock.GetDockTransform().GetLocalScale()); }
};

}  // namespace KippoPlayset::Rigs
