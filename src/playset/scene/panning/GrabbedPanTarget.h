#pragma once

#include "playset/core/grabbing/Grabbable.h"
#include "playset/scene/panning/PanTargetTracker.h"

namespace KippoPlayset::Panning {

// Makes a piece a target of the PanTargetTracker above it for as long as it is held.
class GrabbedPanTarget final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnEnable() override;
  // A piece that is put away under the finger must not pull for ever.
  void OnDisable() override { OnRelease(); }

 private:
  void OnGrab();
  void OnRelease();

  Engine::InParents<Core::Grabbable> m_Grabbable{this};
  Engine::InParents<Core::Moveable> m_Moveable{this};
  Engine::InParents<PanTargetTracker> m_Tracker{this};
};

}  // namespace KippoPlayset::Panning
